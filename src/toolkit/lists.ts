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

/** A list whose items are instances of a prefab. */
export abstract class ListView<TView>
  extends Component
  implements ICollectionView<TView>, INewable<TView>, IClearable
{
  itemPrefab!: Prefab;
  itemParent!: SceneNode;
  items: TView[] = [];
  /** The root nodes of the items. */
  nodes: SceneNode[] = [];

  /** Returns the view component of the item with this root node. */
  protected abstract getItemViewComponent(node: SceneNode): TView;

  protected AsItemViewComponent(item: TView): Component {
    if (item instanceof Component) return item;
    throw new Error('a list item has to be a component');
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

  /** Creates an item. The caller fills the item with data and then adds it to the list with `Add`. */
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

/** Fills a registered list view from a collection. */
export abstract class ListViewBus<TModel, TView> implements IListBus<TModel> {
  /** The contract of the class that renders the items. */
  protected abstract getItemViewBusType(): Class<IItemViewBus_Internal>;
  /** The contract of the list view. */
  protected abstract getListViewInterfaceType(): Class<FillableList<TView>>;

  Process(model: ICollection<TModel>): void {
    const [view] = objectMgr.GetNewedObjects(this.getListViewInterfaceType());
    if (view) this.ProcessInternal(model, view);
    else log('list-getListViewInterfaceType-没有执行');
  }

  ProcessInternal(model: ICollection<TModel>, view: FillableList<TView>): void {
    const itemBus = objectMgr.Single(this.getItemViewBusType());
    this.tryClear(view);
    for (const itemModel of model.array) {
      const item = view.New();
      itemBus.Process(itemModel, item);
      view.Add(item);
    }
  }

  tryClear(view: FillableList<TView>): void {
    TypeHelper.TryClear(view);
  }
}
