import { Component, type Kind, type Label, type Point, type Sprite } from '../../../engine';
import { FromChildCollectionView, IResLoader, objectMgr } from '../../../framework';
import { IItemsView, type IItemView, ItemsType } from '../interfaces';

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

/** One reward in several looks: hands everything on to the views below it. */
export class ItemViewGroup extends AItemView {
  private members?: AItemView[];

  private get views(): AItemView[] {
    this.members ??= this.node.below(AItemView).filter(view => view !== this);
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

  protected getItemViewType(): Kind<AItemView> {
    return AItemView;
  }

  start(): void {
    objectMgr.AddToNewed(IItemsView, this);
  }
}
