/*
 * Checks that random numbers from across the range reach every configured server.
 */
import { expect, test, vi } from 'vitest';
import { WinNetConfig } from './servers';
import { settings } from './settings';

test('each client chooses one of the configured servers at random', () => {
  settings.servers = ['ws://a', 'ws://b', 'ws://c'].map(ip => ({ ip, port: 86 }));
  // Multiplied by three servers, these give 0, 1.5 and 2.997, rounded down to the indexes 0, 1 and
  // 2.
  const chosen = [0, 0.5, 0.999].map(random => {
    vi.spyOn(Math, 'random').mockReturnValueOnce(random);
    const servers = new WinNetConfig();
    servers.Init();
    return servers.GetAddress();
  });
  expect(chosen).toEqual(settings.servers);
});
