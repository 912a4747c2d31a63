/*
 * Runs the log recorder through one long scenario: console calls, a script error, a full buffer
 * and an upload. The order matters, because later counts include the lines written earlier.
 * Console methods, globals and timers are put back afterwards, since `init` replaces the console
 * methods for the whole process.
 */
import { afterEach, expect, test, vi } from 'vitest';

const original = { ...console };
afterEach(() => {
  Object.assign(console, original);
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('console output and script errors are recorded, and the log is uploaded', async () => {
  const written: string[] = [];
  for (const writer of ['log', 'warn', 'error'] as const) {
    vi.spyOn(console, writer).mockImplementation(line => void written.push(`${writer} ${line}`));
  }
  // Imported only now because the module keeps the console methods it finds while loading; with a
  // static import it would keep the real ones and `written` would stay empty.
  const { LogcatManager } = await import('./consoleCapture');
  const { device, stage, store } = await import('../../engine/index');
  vi.useFakeTimers({ now: new Date(2023, 0, 2, 3, 4, 5, 6) });
  // Must be set before `init`, which hooks `stage.onError` only on a native device.
  device.native = true;
  store.set('log.txt_bak', 'old');
  const manager = LogcatManager.instance;
  const onLine = vi.fn();
  manager.registerLogCallback(onLine);
  manager.init();

  const loop: { self?: unknown } = {};
  loop.self = loop;
  console.log('a', 1, true, { b: 2 }, undefined, loop, () => {});
  console.warn('w');
  expect(written).toEqual([
    'log 01-02 03:04:05 6[DEBUG]:a1true{"b":2}undefinedobjectfunction',
    'warn 01-02 03:04:05 6[WARN]:w',
  ]);
  expect(manager.logInfos.at(-1)).toEqual({ logLevel: 1, log: '03:04:05 w' });

  const fault = Object.assign(new Error('x'), { stack: 'Error: x\n    at f (game.js:12:3)' });
  stage.onError(fault, 'start');
  // The same first stack line is logged once only, so this call adds nothing.
  stage.onError(fault, 'start');
  // Skips the two console lines and cuts the nine characters of "03:04:05 ". The 12 is the line
  // number taken from the stack.
  expect(manager.logInfos.slice(2).map(i => i.log.slice(9))).toEqual([
    '12',
    'Error: x',
    '    at f (game.js:12:3)',
  ]);

  for (let i = 0; i < 2000; i++) console.info(i);
  expect([manager.logInfos.length, manager.logInfos[0]!.log]).toEqual([2000, '03:04:05 0']);
  // The 2 console lines, 3 error lines and 2000 numbers make 2005 calls, though the buffer has
  // dropped the first five lines.
  expect(onLine).toHaveBeenCalledTimes(2005);

  const sent = vi.fn(async () => new Response());
  vi.stubGlobal('fetch', sent);
  manager.uploadUrl = 'http://log';
  manager.uploadLog();
  // `init` removed the old backup and nothing was stored under `log.txt`, so only the four line
  // breaks between the two are sent.
  expect(sent).toHaveBeenCalledWith(
    'http://log',
    expect.objectContaining({ body: '{"log":"\\r\\n\\r\\n\\r\\n\\r\\n"}' }),
  );
  expect([manager.objStringFy({}), manager.objStringFy({ b: 1, a: 2 })]).toEqual(['', '{"a":2,"b":1}']);
  // Only the first run of M is replaced, so "MM" stays as it is.
  expect(manager.formatDateYMD(Date.now(), 'yy M MM q S')).toBe('23 1 MM 1 6');
});
