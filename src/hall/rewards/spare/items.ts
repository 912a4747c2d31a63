// Unused: a list of rewards with images and names.

import { type Class, Component, type Label, type Point, type Sprite } from '../../../engine';
import {
  AutoBind,
  FromChildCollectionView,
  IForeacher,
  IIdFilter,
  IResLoader,
  objectMgr,
} from '../../../framework';
import { RewardType } from '../interfaces';
import {
  type IItem,
  IItemsBus,
  type IItemsModel,
  IItemsView,
  IItemsViewBus,
  type IItemView,
  IItemViewBus,
  ItemsType,
} from './interfaces';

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

  protected getBusType(): Class<IItemViewBus> {
    return IItemViewBus;
  }
}

export abstract class AItemView extends Component implements IItemView {
  abstract set itemName(v: string);
  abstract set count(v: string);
  abstract set picName(v: string);
  abstract scaleIcon(scale: Point): void;
}

export class ItemView extends AItemView {
  nameTxt?: Label;
  countTxt?: Label;
  itemSp!: Sprite;

  set itemName(v: string) {
    if (this.nameTxt) this.nameTxt.text = v;
  }

  set count(v: string) {
    if (this.countTxt) this.countTxt.text = v;
  }

  set picName(v: string) {
    objectMgr.Single(IResLoader).LoadSpriteFrame(v, frame => {
      this.itemSp.picture = frame;
    });
  }

  scaleIcon(scale: Point): void {
    this.itemSp.node.scale = scale;
  }
}

/** Shows one reward in several views. Forwards every property to all item views in the subtree. */
export class ItemViewGroup extends AItemView {
  private members?: AItemView[];

  private get views(): AItemView[] {
    this.members ??= this.node.getAllBelow(AItemView).filter(view => view !== this);
    return this.members;
  }

  set itemName(v: string) {
    for (const view of this.views) view.itemName = v;
  }

  set count(v: string) {
    for (const view of this.views) view.count = v;
  }

  set picName(v: string) {
    for (const view of this.views) view.picName = v;
  }

  scaleIcon(scale: Point): void {
    for (const view of this.views) view.scaleIcon(scale);
  }
}

export class ItemsView extends FromChildCollectionView<AItemView> implements IItemsView {
  type = ItemsType.None;

  get id(): number {
    return this.type;
  }

  protected getItemViewType(): Class<AItemView> {
    return AItemView;
  }

  start(): void {
    objectMgr.AddToNewed(IItemsView, this);
  }
}
