/*
 * Sends states through the bus to a group, which passes them on to a view that shows nodes by
 * index and one that asks a mark on each node. The visible nodes are compared as strings of
 * digits, one per node. A last check covers the component that clears a view on load.
 */
import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import type { SceneNode } from '../engine';
import { objectMgr } from '../framework';
import {
  AStateMark,
  ClearStateOnLoad,
  IStateModel,
  IStateView,
  IStateViewBus,
  MarkableStateView,
  StateView,
  StateViewGroup,
} from '.';

const visible = (nodes: SceneNode[]) => nodes.map(node => Number(node.active)).join('');

beforeEach(emptyScene);

test('a state view shows only the nodes of the current state', () => {
  class Mark extends AStateMark {
    for: number[] = [];
    isSupport(state: number): boolean {
      return this.for.includes(state);
    }
  }
  const states = ['0', '1', '2'].map(n => child(n));
  const marked = [[0, 1], [1], [-1]].map((list, i) => add(child(`m${i}`), Mark, { for: list }).node);
  const group = add(child('Group'), StateViewGroup, {
    views: [
      add(child('Indexed'), StateView, { states }),
      add(child('Marked'), MarkableStateView, { states: marked }),
    ],
  });
  // The class serves as a registry key of its own, so `SetState` reaches just the group registered
  // under it.
  abstract class IPart extends IStateView {}
  objectMgr.AddToNewed(IPart, group);
  // State 1 shows the second indexed node and the first two marked ones. 3 and 1.5 equal no index
  // and are in no list, so everything hides. -1 hides all indexed nodes too, but a mark may list
  // it, as the third does.
  const seen = [1, 3, 1.5, -1].map(state => {
    objectMgr.Single(IStateViewBus).SetState(IPart, { state });
    return `${visible(states)} ${visible(marked)}`;
  });
  expect(seen).toEqual(['010 110', '000 000', '000 000', '000 001']);
  expect(IStateModel.Invailid.state).toBe(-1);

  const cleared = add(child('Cleared'), StateView, { states: [child('state')] });
  cleared.node.add(ClearStateOnLoad);
  expect(visible(cleared.states)).toBe('0');
});
