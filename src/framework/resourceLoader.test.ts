/*
 * Checks which picture a sprite ends up with when downloads finish out of order or fail, and that
 * an image in memory is handed over at once. Mocks replace the engine's download call, so each
 * test decides how its requests settle. Each sprite is new, so it has no earlier request on
 * record.
 */
import { expect, test, vi } from 'vitest';
import { assets, type Picture, picture, SceneNode, Sprite } from '../engine';
import { IResLoader, objectMgr } from '.';

test('a sprite shows the image that was requested last, even if an older download finishes later', async () => {
  const finish: Record<string, (picture: Picture) => void> = {};
  vi.spyOn(assets, 'loadRemotePicture').mockImplementation(url => new Promise(done => (finish[url] = done)));
  const loader = objectMgr.Single(IResLoader);
  const sprite = new SceneNode().add(Sprite);
  const [older, newer] = [100, 294].map(size => ({ width: size, height: size }) as Picture);

  loader.downLoadSprite(sprite, 'older');
  loader.downLoadSprite(sprite, 'newer');
  finish.newer?.(newer!);
  finish.older?.(older!);
  // The loader's handlers are already queued as microtasks, so they run before this await resumes.
  await Promise.resolve();
  expect(sprite.picture).toBe(newer);
  // The default target is 147, so the newer picture gives 147 / 294 = 0.5; the older would give
  // 1.47.
  expect(sprite.node.scale).toEqual({ x: 0.5, y: 0.5 });
});

test('after a failed download, a sprite keeps its image, and an empty sprite shows its fallback', async () => {
  vi.spyOn(assets, 'loadRemotePicture').mockRejectedValue(new TypeError('refused by the other host'));
  const [shown, fallback] = [picture('shown'), picture('fallback')];
  const sprites = [shown, undefined].map(picture =>
    Object.assign(new SceneNode().add(Sprite), { picture, fallback }),
  );
  for (const sprite of sprites) objectMgr.Single(IResLoader).downLoadSprite(sprite, 'avatar');
  await Promise.resolve();
  expect(sprites.map(({ picture }) => picture)).toEqual([shown, fallback]);
});

test('an image that is already in memory is available immediately', () => {
  const card = picture('card');
  // `image` is mocked on the prototype, so the loader's own lookup sees it too.
  vi.spyOn(Object.getPrototypeOf(card), 'image', 'get').mockReturnValue({});
  const show = vi.fn();
  objectMgr.Single(IResLoader).LoadSpriteFrame('card', show);
  expect(show).toHaveBeenCalledWith(card);
});
