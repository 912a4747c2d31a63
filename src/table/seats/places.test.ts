/*
 * Builds a chain of three nodes to check which seat a node is assigned to, and which ids count as
 * the player's own.
 */
import { expect, test } from 'vitest';
import { SceneNode } from '../../engine';
import { objectMgr } from '../../framework';
import { IOwnTokenBus, ITokenViewBus } from './interfaces';
import { TokenView } from './places';

test('a node belongs to the seat of its closest ancestor with a `TokenView`', () => {
  const bus = objectMgr.Single(ITokenViewBus);
  const [top, middle, low] = [new SceneNode('top'), new SceneNode('middle'), new SceneNode('low')];
  top.addChild(middle);
  middle.addChild(low);
  expect(() => bus.getToken(middle)).toThrow(/'TokenView' component .* game object = middle$/);
  low.add(TokenView).id = 2;
  // Without a `TokenView` on the node or above it, the first one below it counts.
  expect(bus.getToken(top)).toBe(2);
  top.add(TokenView).id = 1;
  // The new component on `top` now applies to `middle` as well, while `low` keeps its own.
  expect([top, middle, low].map(node => bus.getToken(node))).toEqual([1, 1, 2]);
  const isOwn = (id?: number) => objectMgr.Single(IOwnTokenBus).Test({ id });
  expect([0, 1, 2, 3, 4, -1, undefined].filter(isOwn)).toEqual([0]);
});
