/*
 * Boots a small scene with one list and sends it a daily reward through the items bus. The bare
 * import of `rewardList` is needed for its side effects. The test then reads the names, counts,
 * images and scales back from the child nodes.
 */
import { expect, test } from 'vitest';
import { part, prefab, ref, Sprite } from '../../../engine';
import { boot, find, run, text } from '../../../engine/drive';
import { objectMgr } from '../../../framework';
import { FinishItemView, ItemView } from '../../../scenes/spare/rewardItems';
import { IItemsBus, ItemsType, RewardType } from '../interfaces';
import '../rewardList';
import { ItemsView } from './items';

test('a list shows only as many rewards as fit', async () => {
  const list = prefab({
    name: 'List',
    with: [part(ItemsView, { type: ItemsType.Daily, parentNode: ref('.') })],
    children: [ItemView, FinishItemView],
  });
  await boot({ gift: prefab({ children: [list] }) }, 'gift');
  await run(0.05);
  // Three rewards meet two item views, so `CardHole` is not shown. The cash count is displayed
  // halved, 3 as `x1.5`, while the ingots keep `x3`.
  const array = [RewardType.RedEnvelope, RewardType.Lngots, RewardType.CardHole].map(id => ({
    id,
    count: 3,
  }));
  objectMgr.Single(IItemsBus).Process({ id: ItemsType.Daily, array });
  await run(0.05);
  const shows = find('List').children.map(item => {
    const image = item.find('View/Image')!;
    return [
      text(item.find('View/Name')!),
      text(item.find('View/Count')!),
      image.get(Sprite)?.picture?.path,
      image.scale.x,
    ];
  });
  expect(shows).toEqual([
    ['增加至余额', 'x1.5', 'gain/dailyItem/item1', 1.62],
    ['元宝', 'x3', 'gain/itemSprite/item2', 1],
  ]);
});
