// Unused: a list of rewards with images and names.

import { type Class, Component, type Label, type Point, type Sprite } from '../../../engine';
import { FromChildCollectionView, IResLoader, objectMgr } from '../../../framework';
import { IItemsView, type IItemView, ItemsType } from '../interfaces';

/**
 * The setters that a list uses to fill one entry. `ItemsView` asks for this base class, so an
 * entry can be a single `ItemView` or a whole `ItemViewGroup`.
 */
export abstract class AItemView extends Component implements IItemView {
  abstract set itemName(v: string);
  abstract set count(v: string);
  abstract set picName(v: string);
  abstract scaleIcon(scale: Point): void;
}

/**
 * The labels are optional, so a prefab may leave out the name or the count. The sprite is
 * required.
 */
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

  /**
   * The picture is set in the loader's callback, so the sprite keeps its previous image until
   * then.
   */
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

  /**
   * Searched on first use and then cached, so views added later are not included. The group is
   * itself an `AItemView` and must be filtered out, or each setter would call itself endlessly.
   */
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

  /**
   * Registers the list under `IItemsView`, with `id` telling which `ItemsType` it displays.
   */
  start(): void {
    objectMgr.AddToNewed(IItemsView, this);
  }
}
