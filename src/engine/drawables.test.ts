import { expect, test } from 'vitest';
import { assets, type Picture, picture, SceneNode, Sprite } from '.';

test('a node is as large as the image of its sprite', async () => {
  assets.mount({ 'cards/红': { atlas: 's.webp', frame: [0, 0, 10, 10], size: [44, 40] } });
  const sprite = new SceneNode().add(Sprite);
  sprite.picture = await assets.load<Picture>('cards/红/spriteFrame');
  expect([sprite.node.width, sprite.node.height]).toEqual([44, 40]);
});

test('a destroyed sprite ignores new images', () => {
  const sprite = new SceneNode().add(Sprite);
  sprite.node.destroy();
  sprite.picture = picture('late');
  expect(sprite.picture).toBeUndefined();
});
