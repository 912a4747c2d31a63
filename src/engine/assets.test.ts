import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { assets } from '.';

afterEach(() => vi.unstubAllGlobals());

test('equal loads are one, and a failed one can be tried again', async () => {
  const fetch = vi.fn(async () => new Response('{"a":1}'));
  vi.stubGlobal('fetch', fetch);
  fetch.mockRejectedValueOnce(new Error('offline'));
  assets.mount({ 'update/data': 'data.json' });
  await expect(
    Promise.allSettled([assets.load('update/data'), assets.load('update/data')]),
  ).resolves.toMatchObject([{ status: 'rejected' }, { status: 'rejected' }]);
  expect(fetch).toHaveBeenCalledTimes(1);
  expect(await Promise.all([assets.load('update/data'), assets.load('update/data')])).toEqual([
    { a: 1 },
    { a: 1 },
  ]);
  expect(fetch).toHaveBeenCalledTimes(2);
});

test.each<[string, (Response | TypeError)[], string]>([
  ['lost twice', [new TypeError(), new TypeError(), new Response('{}')], 'fulfilled'],
  [
    'cut off',
    [new Response(new ReadableStream({ pull: sink => sink.error(new TypeError()) })), new Response('{}')],
    'fulfilled',
  ],
  ['lost for long', [new TypeError(), new TypeError(), new TypeError()], 'rejected'],
  ['not there', [new Response('', { status: 404 })], 'rejected'],
])('a file is asked for again only when the line fails: %s', async (path, answers, status) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const left = [...answers];
  vi.stubGlobal('fetch', async () => {
    const answer = left.shift();
    if (answer instanceof Response) return answer;
    throw answer;
  });
  assets.mount({ [path]: `${path}.json` });
  const load = Promise.allSettled([assets.load(path)]);
  await vi.runAllTimersAsync();
  expect(await load).toMatchObject([{ status }]);
  expect(left).toEqual([]);
});
