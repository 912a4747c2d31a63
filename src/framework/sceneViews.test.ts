/*
 * Runs a small scene through its life to check how views are found, registered and dropped. On
 * start, each active seat joins the list for `ISeatView` and makes itself the target of the
 * `IFocusView` proxy. Destroying a seat must remove it from both, and so must loading another
 * scene for the list.
 */
import { expect, test } from 'vitest';
import { Component, part, prefab, ref, type SceneNode, stage } from '../engine';
import {
  AutoBind,
  ComponentProxy,
  FromChildCollectionView,
  joinIn,
  objectMgr,
  PropertyComponent,
  ProxyHelper,
  refChild,
} from '.';

abstract class ISeatView {
  abstract show(name: string): void;
}
abstract class IFocusView {
  abstract show(name: string): void;
}

class SeatView extends Component {
  shown = '';
  show(name: string): void {
    this.shown = name;
  }
  start(): void {
    ProxyHelper.AddTo(IFocusView, this);
  }
}

class SeatJoin extends joinIn(ISeatView, SeatView) {}

AutoBind(IFocusView)(
  class extends ComponentProxy<IFocusView> implements IFocusView {
    show(name: string): void {
      this.v?.show(name);
    }
  },
);

class Seats extends FromChildCollectionView<SeatView> {
  protected getItemViewType = () => SeatView;
}

class Panel extends PropertyComponent {
  @refChild('title')
  title?: SceneNode;
  @refChild('seat', SeatView)
  seat?: SeatView;
  /**
   * The initial value shows that a failed lookup overwrites the field: no `title` node has a
   * SeatView.
   */
  @refChild('title', SeatView)
  missing? = new SeatView();
}

const seat = (name: string, active = true) => ({ name, active, with: [part(SeatView), part(SeatJoin)] });

test('scene components stay registered until they are destroyed', () => {
  // `hidden` is inactive and `viewless` has no SeatView, so neither may appear in the lists below.
  const room = prefab({
    name: 'room',
    with: [part(Panel), part(Seats, { parentNode: ref('.') })],
    children: [
      { name: 'a', children: [{ name: 'title' }, seat('seat')] },
      { name: 'b', children: [seat('seat')] },
      { name: 'title' },
      { name: 'c', children: [seat('hidden', false)] },
      { name: 'viewless', with: [part(SeatJoin)] },
    ],
  });
  stage.scenes({ room: prefab({ name: '', children: [room] }), empty: prefab({ name: '' }) });
  stage.load('room');
  stage.frame(0);

  const panel = stage.find('room')!.get(Panel)!;
  const seats = stage.find('room')!.get(Seats)!;
  const [first, second] = [
    stage.find('room/a/seat')!.get(SeatView)!,
    stage.find('room/b/seat')!.get(SeatView)!,
  ];
  expect(panel.title).toBe(stage.find('room/title'));
  // Two nodes are named `seat`, and the later one in the tree is expected.
  expect(panel.seat).toBe(second);
  expect(panel.missing).toBeUndefined();
  expect(seats.array).toEqual([first, second]);

  const registered = objectMgr.GetNewedObjects(ISeatView);
  expect(registered).toEqual([first, second]);
  objectMgr.Single(IFocusView).show('Ann');
  // The second seat started last, so it replaced the first as the proxy's target.
  expect([first.shown, second.shown]).toEqual(['', 'Ann']);

  second.node.destroy();
  // With its target destroyed, the proxy drops the call instead of falling back to the first seat.
  objectMgr.Single(IFocusView).show('Bob');
  expect(second.shown).toBe('Ann');
  expect(registered).toEqual([first]);
  // The collection still counts the destroyed view until `Clear` drops it.
  expect(seats.Length).toBe(2);
  seats.Clear();
  expect(seats.Length).toBe(1);

  stage.load('empty');
  stage.frame(0);
  expect(registered).toEqual([]);
});
