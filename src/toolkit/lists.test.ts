/*
 * Runs a `ListViewBus` against a booted scene with two lists, to check what happens to old items
 * on a refill and on a failed refill. `Rows` registers itself under `IRowsView` when it loads.
 * `RowsBus` then finds the view and the item bus through their abstract classes, and the item bus
 * writes each string into a label. The static counters in `Row` show how many rows and row timers
 * are still alive.
 */
import { beforeEach, expect, test } from 'vitest';
import { Button, Component, Label, part, prefab, ref, type SceneNode, stage } from '../engine';
import { boot, run } from '../engine/drive';
import { type ICollection, ICollectionView, objectMgr } from '../framework';
import { type IItemViewBus_Internal, ListView, ListViewBus } from '.';

class Row extends Component {
  label!: Label;
  static alive = 0;
  static ticks = 0;

  onLoad(): void {
    Row.alive++;
    this.every(0.05, () => Row.ticks++);
  }

  onDestroy(): void {
    Row.alive--;
  }
}

abstract class IRowsView extends ICollectionView<Row> {
  abstract New(): Row;
  abstract Add(item: Row): void;
}

class Rows extends ListView<Row> implements IRowsView {
  onLoad(): void {
    objectMgr.AddToNewed(IRowsView, this);
  }

  protected getItemViewComponent(node: SceneNode): Row {
    return node.get(Row)!;
  }
}

abstract class IRowBus {
  abstract Process(model: string, view: Row): void;
}

objectMgr.BindInterfaceImpl(
  IRowBus,
  class implements IRowBus {
    Process(model: string, view: Row): void {
      view.label.text = model;
    }
  },
);

class RowsBus extends ListViewBus<string, Row> {
  /**
   * Looked up again on each `Process` call, so a test can swap the contract between two fills.
   */
  itemBus: abstract new () => IItemViewBus_Internal = IRowBus;

  protected getItemViewBusType() {
    return this.itemBus;
  }

  protected getListViewInterfaceType() {
    return IRowsView;
  }
}

const row = prefab({ name: 'Row', with: [part(Label), part(Button), part(Row, { label: ref('.', Label) })] });
const list = (name: string) => ({
  name,
  with: [part(Rows, { itemPrefab: row, itemParent: ref(name) })],
});
const texts = (of: SceneNode) => of.children.map(node => node.get(Label)!.text);
const collection = (...array: string[]): ICollection<string> => ({ array });

beforeEach(() => boot({ scene: prefab({ children: [list('One'), list('Two')] }) }, 'scene'));

test('refilling a list destroys the old items and their timers', async () => {
  const bus = new RowsBus();
  const names = Array.from({ length: 100 }, (_, i) => `${i}`);
  for (let pass = 0; pass < 100; pass++) bus.Process(collection(...names));
  const [one, two] = [stage.find('One')!, stage.find('Two')!];
  expect(texts(one)).toEqual(names);
  // Both lists are registered under `IRowsView`, but the bus fills just the first one.
  expect(two.children.length).toBe(0);
  expect(Row.alive).toBe(100);
  // 0.075 s covers one 0.05 s period but not two, so 100 live rows give 100 ticks. Timers left
  // over from earlier passes would raise the count.
  await run(0.075);
  expect(Row.ticks).toBe(100);
  bus.Process(collection());
  expect([one.children.length, Row.alive]).toEqual([0, 0]);
  await run(0.2);
  expect(Row.ticks).toBe(100);
});

test('a list keeps its items if the new items cannot be rendered', () => {
  const bus = new RowsBus();
  bus.Process(collection('a', 'b'));
  const view = objectMgr.GetNewedObjects(IRowsView)[0]!;
  const old = view.array;
  // Nothing is bound to this class, so `Single` throws before the view is cleared.
  abstract class IUnbound extends IRowBus {}
  bus.itemBus = IUnbound;
  expect(() => bus.Process(collection('c'))).toThrow('IUnbound creator not found');
  expect([view.Length, view.Get(1)?.label.text, view.Get(2)]).toEqual([2, 'b', undefined]);
  bus.itemBus = IRowBus;
  bus.Process(collection('d'));
  // `Clear` assigns new arrays instead of emptying the old ones, so `old` still holds "a" and "b".
  expect([old.length, view.array.length]).toEqual([2, 1]);
});
