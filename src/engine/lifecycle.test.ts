/*
 * Records the callbacks of small component trees as text and compares their exact order while the
 * trees are attached, shown, moved, detached and destroyed. Components write to a shared `log`,
 * and `takeLog` empties it, so each expectation covers only what happened since the previous one.
 * Every test starts from a fresh scene with two empty nodes, A and B, that serve as parents. The
 * last test measures heap growth instead of order.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { beforeEach, expect, test, vi } from 'vitest';
import { animate, build, Component, part, prefab, SceneNode, stage } from '.';
import { boot, find, frame } from './drive';

let log: string[] = [];
/** Returns the callbacks that were logged since the previous `takeLog()`, and clears the log. */
const takeLog = () => log.splice(0).join(' ');

class Logged extends Component {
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
  onDisable(): void {
    this.note('disable');
  }
  onDestroy(): void {
    this.note('destroy');
  }
}

/** Hides its child in `onLoad`, so that the child is never enabled. */
class HidesChild extends Logged {
  /**
   * The tree is still loading here, so the change only takes effect after the last `onLoad`. The
   * child is therefore loaded but not enabled.
   */
  onLoad(): void {
    super.onLoad();
    this.node.children[0]!.active = false;
  }
}

/** When enabled, shows a sibling and adds a child. */
class ShowsSibling extends Logged {
  /**
   * Runs while the engine is still enabling the tree. `late` and `guest` are enabled at once, and
   * the outer loop must not enable them again when it reaches them. The check for `guest` prevents
   * a second one when the host is enabled again.
   */
  onEnable(): void {
    super.onEnable();
    this.node.parent!.find('late')!.active = true;
    if (!this.node.find('guest')) this.node.addChild(build(prefab({ name: 'guest', with: [part(Logged)] })));
  }
}

const logged = (name: string, active = true) => ({ name, active, with: [part(Logged)] });
const tree = prefab({
  name: 'tree',
  with: [part(Logged)],
  children: [
    { name: 'shy', with: [part(HidesChild)], children: [logged('child')] },
    { ...logged('hidden', false), children: [logged('deep')] },
    { name: 'host', with: [part(ShowsSibling)] },
    logged('late', false),
  ],
});

// Clearing the log after `boot` keeps callbacks that run during the boot out of the first
// expectation.
beforeEach(async () => {
  await boot({ empty: prefab({ children: [{ name: 'A' }, { name: 'B' }] }) }, 'empty');
  log = [];
});

test('the callbacks of components run in tree order, once for each change of state', () => {
  const root = build(tree);
  expect(takeLog()).toBe('');
  find('A').addChild(root);
  // Inactive nodes are loaded too, but not enabled, hence `hidden.load` and `deep.load` without a
  // matching enable.
  expect(takeLog()).toBe(
    'tree.load shy.load child.load hidden.load deep.load host.load late.load ' +
      'tree.enable shy.enable host.enable late.enable guest.load guest.enable',
  );
  frame();
  expect(takeLog()).toBe('tree.start shy.start host.start late.start guest.start');

  root.find('hidden')!.active = true;
  expect(takeLog()).toBe('hidden.enable deep.enable');
  // `deep` is disabled before its first frame, so it leaves the waiting set and its `start` does
  // not run.
  root.find('hidden/deep')!.get(Logged)!.enabled = false;
  frame();
  expect(takeLog()).toBe('deep.disable hidden.start');

  // Both parents are in the scene and shown, so the move changes no component's state.
  find('B').addChild(root);
  expect(takeLog()).toBe('');
  find('B').active = false;
  expect(takeLog()).toBe('tree.disable shy.disable hidden.disable host.disable guest.disable late.disable');
  // The tree is already disabled, so detaching logs nothing. Adding it again enables it without a
  // second `onLoad`.
  root.detach();
  find('A').addChild(root);
  expect(takeLog()).toBe('tree.enable shy.enable hidden.enable host.enable guest.enable late.enable');

  const gone: string[] = [];
  stage.onDestroyed(component => gone.push(component.node.name));
  root.find('host')!.destroy();
  root.destroy();
  // Components that were loaded but inactive, such as `child` and `deep`, get `onDestroy` without
  // `onDisable`.
  expect(takeLog()).toBe(
    'host.disable guest.disable host.destroy guest.destroy ' +
      'tree.disable shy.disable hidden.disable late.disable ' +
      'tree.destroy shy.destroy child.destroy hidden.destroy deep.destroy late.destroy',
  );
  expect(gone.length).toBe(8);
  frame();
  // A destroyed node ignores changes: it stays active and keeps three children, the original four
  // without `host`.
  root.active = false;
  root.addChild(build(tree));
  expect([root.active, root.children.length, root.get(Logged)!.node, takeLog()]).toEqual([true, 3, root, '']);
});

test('nodes can be put between their siblings', () => {
  const parent = find('A');
  for (const name of ['back', 'front']) parent.addChild(new SceneNode(name));
  parent.addChild(new SceneNode('middle'), 1);
  const order = () => parent.children.map(({ name }) => name);
  expect(order()).toEqual(['back', 'middle', 'front']);
  find('A/front').index = 1;
  expect(order()).toEqual(['back', 'front', 'middle']);
});

test('a node that is being destroyed cannot survive by moving to another parent', () => {
  class MovesAway extends Logged {
    onDisable(): void {
      super.onDisable();
      // The lookup has to come before the move, because afterwards the parent may be B, which has
      // no `next`.
      const next = this.node.parent!.find('next')!;
      find('B').addChild(this.node);
      next.destroy();
    }
  }
  const pair = prefab({
    name: 'pair',
    children: [{ name: 'first', with: [part(MovesAway)] }, logged('next')],
  });
  const seen: string[] = [];
  // `destroy` marks the nodes as dead before the first callback, so the move to B fails. `detach`
  // leaves them alive, so `first` is enabled again under B. Running `destroy` first keeps B empty
  // for the second count.
  for (const leave of ['destroy', 'detach'] as const) {
    find('A').addChild(build(pair));
    log = [];
    find('A/pair')[leave]();
    seen.push(`${takeLog()}, ${find('B').children.length} stay`);
  }
  expect(seen).toEqual([
    'first.disable next.disable first.destroy next.destroy, 0 stay',
    'first.disable first.enable next.disable next.destroy, 1 stay',
  ]);
});

test('an error in one callback is reported and does not stop the other callbacks', async () => {
  class Broken extends Component {
    onLoad(): void {
      throw new Error('no picture');
    }
  }
  const onError = vi.fn();
  stage.onError = onError;
  find('A').addChild(build(prefab({ name: 'x', with: [part(Broken), part(Logged)] })));
  // The component is named by its class and the node by its path. `Logged` on the same node still
  // loads and is enabled.
  expect(onError).toHaveBeenCalledWith(new Error('no picture'), 'Broken.onLoad on A/x');
  expect(takeLog()).toBe('x.load x.enable');
});

test('destroyed nodes do not leak memory', () => {
  setFlagsFromString('--expose-gc');
  // V8 adds `gc` only to contexts created after the flag is set, so it is fetched from a new one.
  const collect: () => void = runInNewContext('gc');
  const cycles = (n: number) => {
    for (let i = 0; i < n; i++) {
      const root = build(tree);
      find('A').addChild(root);
      // The timer, the listener and the endless animation could each keep the tree reachable after
      // `destroy`.
      root.get(Logged)!.every(1, () => {});
      root.on('down', () => {});
      animate(root).to({ angle: 90 }, 10).forever().start();
      frame();
      root.destroy();
      frame();
      // Without this, the logged strings would themselves add to the measured heap.
      log = [];
    }
    collect();
    return process.memoryUsage().heapUsed;
  };
  // The first 200 cycles warm up caches and compiled code, so that the comparison mostly shows
  // what the next 1000 retain.
  const before = cycles(200);
  // 1000 leaked trees would need about 5 MB. Code that is compiled during the test can need up to 700 kB.
  expect(cycles(1000) - before).toBeLessThan(2_000_000);
});
