/*
 * Fills lists of rewards. The list bus looks for the views with the list's id, the list's view bus
 * pairs each reward with the place at the same index, and the item bus sets amount, name and
 * image.
 */
import type { Class } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import {
  type IItem,
  IItemsBus,
  type IItemsModel,
  IItemsView,
  IItemsViewBus,
  type IItemView,
  IItemViewBus,
  RewardType,
} from './interfaces';

/**
 * Indexed by `RewardType`, like `pictures`, so the order of both must follow the enum. `Extract`
 * (5) has no entry and gets an empty name and image.
 */
const names = ['', '增加至余额', '元宝', '记牌器', '看底牌开始'];

const pictures = [
  '',
  'gain/dailyItem/item1',
  'gain/itemSprite/item2',
  'gain/itemSprite/item3',
  'gain/itemSprite/item4',
];

@AutoBind(IItemViewBus)
export class ItemBus implements IItemViewBus {
  Process({ id, count }: IItem, view: IItemView): void {
    const isCash = id === RewardType.RedEnvelope;
    if (isCash) view.scaleIcon({ x: 1.62, y: 1.5 });
    // Six yuan are shown as "x3", but six ingots as "x6".
    view.count = `x${isCash ? count / 2 : count}`; // each image stands for two yuan
    view.itemName = names[id] ?? '';
    view.picName = pictures[id] ?? '';
  }
}

@AutoBind(IItemsBus)
export class ItemsBus implements IItemsBus {
  Process(list: IItemsModel): void {
    objectMgr.Single(IForeacher).Model(IItemsView, IIdFilter, IItemsViewBus, list);
  }
}

/** Shows only as many rewards as the view has places for. */
@AutoBind(IItemsViewBus)
export class ItemsViewBus implements IItemsViewBus {
  Process({ array }: IItemsModel, view: IItemsView): void {
    const bus = objectMgr.Single(this.getBusType());
    for (const [i, item] of array.slice(0, view.Length).entries()) bus.Process(item, view.Get(i)!);
  }

  /**
   * A subclass can override this to fill the places with another item bus.
   */
  protected getBusType(): Class<IItemViewBus> {
    return IItemViewBus;
  }
}
