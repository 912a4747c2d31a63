import { afterEach, expect, test, vi } from 'vitest';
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
