/*
 * Checks the queries and the retries of `Locator` on the tree canvas/a/b/x/c, where `c` starts
 * inactive. Fake timers let the five seconds of the timeout pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { build, CanvasRoot, part, prefab, type SceneNode } from '../../engine';
import { Locator } from './nodePaths';

let root: SceneNode;

beforeEach(() => {
  vi.useFakeTimers();
  const tree = {
    name: 'a',
    children: [{ name: 'b', children: [{ name: 'x', children: [{ name: 'c', active: false }] }] }],
  };
  root = build(
    prefab({ name: 'root', children: [{ name: 'canvas', with: [part(CanvasRoot)], children: [tree] }] }),
  );
});
afterEach(() => vi.useRealTimers());

// The first name is sought at any depth, "/" looks at direct children only, and "," and "#" stay
// on the node found so far. So "a/c" finds nothing, and " b , x " ends at `b`.
test.each([
  ['a/b>c', 'canvas/a/b/x/c'],
  [' b , x ', 'canvas/a/b'],
  ['c.parent#x', 'canvas/a/b/x'],
  ['canvas', 'canvas'],
  ['a/c', undefined],
])('the query "%s" finds the node %s', (locator, path) => {
  const node = Locator.locateNode(root, locator);
  expect(node && Locator.getNodeFullPath(node)).toBe(path);
});

test('a search waits until the node is active or the timeout has passed', () => {
  expect(() => Locator.parse('')).toThrow('locator string is null');
  const found = vi.fn();
  const node = Locator.locateNode(root, 'c', found);
  vi.advanceTimersByTime(4990);
  expect(found).not.toHaveBeenCalled();
  node!.active = true;
  vi.advanceTimersByTime(10);
  expect(found.mock.calls).toEqual([[undefined, node]]);

  Locator.locateNode(root, 'd', found);
  vi.advanceTimersByTime(5000);
  expect(found).toHaveBeenCalledOnce();
  // The limit must be exceeded, not just reached, so the failure comes with the retry at 5010 ms.
  vi.advanceTimersByTime(10);
  expect(found).toHaveBeenLastCalledWith({ error: 'timeout', locator: 'd' });
});
