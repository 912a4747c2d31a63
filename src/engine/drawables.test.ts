/*
 * Checks how content sets a node's size, and that a `drawn` field drops values once its component
 * is no longer alive.
 */
import { expect, test } from 'vitest';
import { assets, Label, type Picture, picture, SceneNode, Sprite } from '.';

test('a node is as large as the image of its sprite', async () => {
  // The frame is 10 by 10, yet the node must take `size`, 44 by 40.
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

test('text that exceeds its maximum width gets a smaller font', () => {
  const label = new SceneNode().add(Label);
  Object.assign(label, { fontSize: 40, maxWidth: 100 });
  // Four characters measure 80 and fit; eight would measure 160, so the font shrinks to 40 * 100 /
  // 160 = 25.
  const widths = ['1234', '12345678'].map(text => {
    label.text = text;
    return label.node.width;
  });
  expect(widths).toEqual([80, 100]);
});
