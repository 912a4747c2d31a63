import { afterEach, expect, test, vi } from 'vitest';
import { assets, type Picture, picture, SceneNode, Sprite } from '.';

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

test('a sprite takes the size of its picture, and none once it is destroyed', async () => {
  assets.mount({ 'cards/红': { sheet: 's.webp', frame: [0, 0, 10, 10], size: [44, 40] } });
  const sprite = new SceneNode().add(Sprite);
  sprite.picture = await assets.load<Picture>('cards/红/spriteFrame');
  expect([sprite.node.width, sprite.node.height]).toEqual([44, 40]);
  sprite.node.destroy();
  sprite.picture = await assets.loadRemotePicture('http://head/1');
  expect(sprite.picture).toBe(picture('cards/红'));
});
