/*
 * Checks how `stage` changes and preloads scenes. The first test records lifecycle calls in the
 * shared `log` to pin down their order, and then checks which nodes survive a change. The other
 * two watch `load` and the progress callback of pictures, to show which images a scene waits for
 * and that a failed image doesn't block it.
 */
import { expect, test, vi } from 'vitest';
import { Component, type Prefab, part, picture, prefab, SceneNode, Sprite, stage } from '.';
import { boot, find, run } from './drive';

/**
 * `note` looks up this variable on each call, so a test can assign a new array to drop earlier
 * entries.
 */
let log: string[] = [];

class Logged extends Component {
  heard = '';
  private note(what: string): void {
    log.push(`${this.node.name}.${what}`);
  }
  onLoad(): void {
    this.note('load');
  }
  onEnable(): void {
    this.note('enable');
  }
  start(): void {
    this.note('start');
  }
  onDestroy(): void {
    this.note('destroy');
  }
}

class Keeper extends Component {
  start(): void {
    stage.keep(this.node);
  }
}

const logged = (name: string) => ({ name, with: [part(Logged)] });
const scenes = {
  first: prefab({ children: [{ ...logged('over'), with: [part(Logged), part(Keeper)] }, logged('old')] }),
  second: prefab({ children: [logged('a'), logged('b')] }),
};

test('a scene change replaces all nodes except persistent ones', async () => {
  await boot(scenes, 'first');
  const over = find('over');
  log = [];
  const launched = () => {
    log.push(`launched ${stage.sceneName}`);
    find('b').get(Logged)!.heard = 'hello';
  };
  // Two requests for the same scene lead to one change, but both callbacks run.
  stage.load('second', launched);
  stage.load('second', launched);
  log.push('requested');
  await run(0.1);
  // The change happens after `load` has returned, hence 'requested' comes first. Old nodes are
  // destroyed before new ones load. The callbacks run between `enable` and `start`, so they can
  // pass data, such as `heard`, that is already there when `start` runs.
  expect(log).toEqual([
    'requested',
    'old.destroy',
    ...['a.load', 'b.load', 'a.enable', 'b.enable'],
    ...['launched second', 'launched second', 'a.start', 'b.start'],
  ]);
  expect(find('b').get(Logged)!.heard).toBe('hello');
  // The kept node moves behind the nodes of the new scene, from index 0 to 2.
  expect([find('a').index, find('b').index, over.index, over.shown]).toEqual([0, 1, 2, true]);

  const lasting = new SceneNode('lasting');
  const child = new SceneNode('child');
  find('a').addChild(child);
  stage.keep(lasting);
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // `child` has a parent other than the scene root, so `keep` warns and the node is destroyed
  // together with 'a'.
  stage.keep(child);
  expect(warn).toHaveBeenCalledOnce();
  stage.load('first');
  await run(0.1);
  expect([lasting.shown, child.alive, stage.find('a'), stage.find('lasting')]).toEqual([
    true,
    false,
    undefined,
    lasting,
  ]);
});

test('a scene is preloaded and started even if one of its images is missing', async () => {
  const pictures = [picture('ui/one'), picture('ui/two')];
  // This prefab is never built. Its picture is reachable only through the `item` field of `List`,
  // so preloading has to search the fields of components too.
  const item = prefab({ with: [part(Sprite, { picture: pictures[0] })] });
  class List extends Component {
    item?: Prefab;
  }
  const shop = prefab({
    children: [{ name: 'list', with: [part(List, { item }), part(Sprite, { picture: pictures[1] })] }],
  });
  await boot({ ...scenes, shop }, 'first');
  vi.spyOn(pictures[0]!, 'load').mockRejectedValue(new Error('404'));
  const progress = vi.fn();
  const done = vi.fn();
  stage.preload('shop', { progress }).then(done);
  // Guards against a promise that resolves before the images have been tried.
  expect(done).not.toHaveBeenCalled();
  await run(0.1);
  // The failed image counts as done, so progress still reaches 2 of 2.
  expect([progress.mock.calls, done.mock.calls.length]).toEqual([
    [
      [1, 2],
      [2, 2],
    ],
    1,
  ]);
  stage.load('shop');
  await run(0.1);
  expect(find('list').shown).toBe(true);
});

test('a scene starts without waiting for images that are needed later', async () => {
  const [first, later] = [picture('ui/first'), picture('ui/later')];
  const requested = vi.spyOn(later, 'load');
  const firstView = prefab({ with: [part(Sprite, { picture: first })] });
  const hall = prefab({ children: [firstView, { name: 'hall', with: [part(Sprite, { picture: later })] }] });
  await boot(scenes, 'first');
  // The second argument names the parts of the scene whose images are needed at the start. Here
  // that is `firstView`, so preloading reports 1 of 1 and leaves `later` alone.
  stage.scenes({ hall }, { hall: [firstView] });
  const progress = vi.fn();
  stage.preload('hall', { progress });
  stage.load('hall');
  await run(0.1);
  expect([progress.mock.calls, find('hall').shown, requested.mock.calls.length]).toEqual([[[1, 1]], true, 0]);
  // The remaining image is requested some time after the scene has started, so the test polls for
  // it.
  await expect.poll(() => requested).toHaveBeenCalled();
  // With `all`, the images needed later count as well, which raises the total from 1 to 2.
  stage.preload('hall', { progress, all: true });
  await run(0.1);
  expect(progress).toHaveBeenLastCalledWith(2, 2);
});
