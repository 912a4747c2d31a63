/*
 * Tests that a late answer to an earlier request does not replace the picture of a later one.
 */
import { expect, test, vi } from 'vitest';
import { assets, type Picture, SceneNode, Sprite } from '../engine';
import { IResLoader, objectMgr } from '.';

test('a sprite shows the picture it was asked for last', async () => {
  const answers: Record<string, (picture: Picture) => void> = {};
  // Each promise stays pending until the test calls its resolver, which lets the answers arrive in
  // the reverse order of the requests.
  vi.spyOn(assets, 'loadRemotePicture').mockImplementation(url => new Promise(done => (answers[url] = done)));
  const loader = objectMgr.Single(IResLoader);
  const sprite = new SceneNode().add(Sprite);
  const [old, young] = [100, 294].map(size => ({ width: size, height: size }) as Picture);

  loader.downLoadSprite(sprite, 'old');
  loader.downLoadSprite(sprite, 'young');
  answers.young?.(young!);
  answers.old?.(old!);
  await Promise.resolve();
  expect(sprite.picture).toBe(young);
  expect(sprite.node.scale).toEqual({ x: 0.5, y: 0.5 });
});
