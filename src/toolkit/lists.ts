import { build, type Class, Component, log, type Prefab, type SceneNode } from '../engine';
import {
  type IClearable,
  type ICollection,
  type ICollectionView,
  type INewable,
  objectMgr,
  TypeHelper,
} from '../framework';
import type { FillableList, IItemViewBus_Internal, IListBus } from './interfaces';

/** Items made from a prefab under one parent. Subclasses register themselves when they load. */
export abstract class ListView<TView>
  extends Component
  implements ICollectionView<TView>, INewable<TView>, IClearable
{
  itemPrefab!: Prefab;
  itemParent!: SceneNode;
  items: TView[] = [];
  /** The root node of each item. */
  nodes: SceneNode[] = [];

  /** The item view on a new item's root node. */
  protected abstract getItemViewComponent(node: SceneNode): TView;

  /** The component that an item view is. */
  protected AsItemViewComponent(item: TView): Component {
    if (item instanceof Component) return item;
    throw new Error('an item of a list is no component');
  }

  get array(): TView[] {
    return this.items;
  }

  get Length(): number {
    return this.items.length;
  }

  Get(id: number): TView | undefined {
    return this.items[id];
  }

  /** A new item outside the scene, to be painted before `Add` places it. */
  New(): TView {
    return this.getItemViewComponent(build(this.itemPrefab));
  }

  Add(item: TView): void {
    const { node } = this.AsItemViewComponent(item);
    this.nodes.push(node);
    this.items.push(item);
    this.itemParent.addChild(node);
  }

  Clear(): void {
    for (const node of this.nodes) node.destroy();
    this.nodes = [];
    this.items = [];
  }
}

/** Fills the registered list view of one kind from a collection. */
export abstract class ListViewBus<TModel, TView> implements IListBus<TModel> {
  /** What the item painter is bound to. */
  protected abstract getItemViewBusType(): Class<IItemViewBus_Internal>;
  /** What the list view registers under. */
  protected abstract getListViewInterfaceType(): Class<FillableList<TView>>;

  Process(model: ICollection<TModel>): void {
    const [view] = objectMgr.GetNewedObjects(this.getListViewInterfaceType());
    if (view) this.ProcessInternal(model, view);
    else log('list-getListViewInterfaceType-没有执行');
  }

  ProcessInternal(model: ICollection<TModel>, view: FillableList<TView>): void {
    const painter = objectMgr.Single(this.getItemViewBusType());
    this.tryClear(view);
    for (const itemModel of model.array) {
      const item = view.New();
      painter.Process(itemModel, item);
      view.Add(item);
    }
  }

  tryClear(view: FillableList<TView>): void {
    TypeHelper.TryClear(view);
  }
}
