/*
 * Checks that a report is posted once even if the log server answers with status 500. `doPost`
 * turns the bad status into a thrown error, so `reportError` ends in its error handler, which only
 * logs to the console.
 */
import { expect, test, vi } from 'vitest';
import { enterHall, pass } from '../../../tests/world';
import { settings } from '../../connection';
import { objectMgr } from '../../framework';
import { IErrorReport } from './interfaces';

test('a report rejected by the log server is not sent again', async () => {
  await enterHall();
  vi.spyOn(console, 'error').mockReturnValue();
  const post = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('', { status: 500 }));
  objectMgr.Single(IErrorReport).reportError('慢');
  await pass(0.1);
  expect(post).toHaveBeenCalledTimes(1);
  expect(console.error).toHaveBeenCalledWith(
    '请求服务端',
    settings.logUrl,
    '报错了!!!',
    'sendData ==>',
    '慢',
    'error ==>',
    expect.any(Error),
  );
});
