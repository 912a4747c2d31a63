/*
 * Checks how the game copes with a weak or absent Android host. One test plays until the hand
 * holds cards while almost every host method throws; the other loads the host module without
 * `androidHost`.
 */
import { expect, test, vi } from 'vitest';
import { enterByWechat, host } from '../../tests/phone';
import { look, start } from '../../tests/player';
import { until } from '../../tests/world';

test('a player can log in and play even if most methods of the host application fail', async () => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  const call = host.callStatic.bind(host);
  host.callStatic = (type, method, ...rest) => {
    if (['initOtherSDK', 'requestHSDid', 'wxLogin'].includes(method)) return call(type, method, ...rest);
    throw new Error('the service is not available');
  };
  await enterByWechat();
  await start();
  await until(() => look().hand.length);
});

test('the game does not expect a host application in the browser of an Android phone', async () => {
  // `hostCalls` sets `device` while it loads, so the module cache must be emptied before the
  // import below.
  vi.resetModules();
  vi.stubGlobal('androidHost', undefined);
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 (Linux; Android 14) Chrome/143.0.0.0 Mobile' });
  await import('./hostCalls');
  const { device } = await import('../engine');
  expect(device).toEqual({ os: 'other', native: false });
});
