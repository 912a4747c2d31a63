// Unused: an item in a list of rewards.

import { hex, Label, type NodeData, part, prefab, ref, Sprite } from '../../engine';
import { ItemView as Item } from '../../hall/rewards/spare/items';
import { image } from '../shared';
import { brown, red } from '../textStyles';

const item = (name: string, count: NodeData) =>
  prefab({
    name,
    size: [220, 260],
    with: [
      part(Item, {
        nameTxt: ref('View/Name', Label),
        countTxt: ref('View/Count', Label),
        itemSp: ref('View/Image', Sprite),
      }),
    ],
    children: [
      {
        name: 'View',
        children: [
          image('gain/itemSprite/item2', { name: 'Image', pos: [0, 40] }),
          { name: 'Name', pos: [0, 112], with: [part(Label, { text: '元宝', fontSize: 30, color: brown })] },
          { name: 'Count', pos: [0, -100], ...count },
        ],
      },
    ],
  });

/** The name, image and amount of a reward. */
export const ItemView = item('ItemView', {
  with: [part(Label, { text: 'x1', fontSize: 34, bold: true, color: red })],
});

/** An `ItemView` with light text, for the dark background of the settlement window. */
export const FinishItemView = item('FinishItemView', {
  with: [part(Label, { text: 'X5元', fontSize: 40, outline: { color: hex('#7a1a0e'), width: 4 } })],
});
