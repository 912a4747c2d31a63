import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { beforeEach, expect, test, vi } from 'vitest';
import { animate, build, Component, part, prefab, stage } from '.';
import { boot, find, frame } from './drive';

let log: string[] = [];
/** What happened since the last look. */
const news = () => log.splice(0).join(' ');

class Told extends Component {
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

/** A view that hides its child before anything shows. */
class Shy extends Told {
  onLoad(): void {
    super.onLoad();
    this.node.children[0]!.active = false;
  }
}

/** Shows a sibling and makes another node when it comes to show. */
class Host extends Told {
  onEnable(): void {
    super.onEnable();
    this.node.parent!.find('late')!.active = true;
    if (!this.node.find('guest')) this.node.addChild(build(prefab({ name: 'guest', with: [part(Told)] })));
  }
}

const told = (name: string, active = true) => ({ name, active, with: [part(Told)] });
const tree = prefab({
  name: 'tree',
  with: [part(Told)],
  children: [
    { name: 'shy', with: [part(Shy)], children: [told('child')] },
    { ...told('hidden', false), children: [told('deep')] },
    { name: 'host', with: [part(Host)] },
    told('late', false),
  ],
});

beforeEach(async () => {
  await boot({ empty: prefab({ children: [{ name: 'A' }, { name: 'B' }] }) }, 'empty');
  log = [];
});

test('callbacks come once, in tree order, and only for what changes', () => {
  const root = build(tree);
  expect(news()).toBe('');
  find('A').addChild(root);
  expect(news()).toBe(
    'tree.load shy.load child.load hidden.load deep.load host.load late.load ' +
      'tree.enable shy.enable host.enable late.enable guest.load guest.enable',
  );
  frame();
  expect(news()).toBe('tree.start shy.start host.start late.start guest.start');

  root.find('hidden')!.active = true;
  expect(news()).toBe('hidden.enable deep.enable');
  root.find('hidden/deep')!.get(Told)!.enabled = false;
  frame();
  expect(news()).toBe('deep.disable hidden.start');

  find('B').addChild(root);
  expect(news()).toBe('');
  find('B').active = false;
  expect(news()).toBe('tree.disable shy.disable hidden.disable host.disable guest.disable late.disable');
  root.detach();
  find('A').addChild(root);
  expect(news()).toBe('tree.enable shy.enable hidden.enable host.enable guest.enable late.enable');

  const gone: string[] = [];
  stage.onDestroyed(component => gone.push(component.node.name));
  root.find('host')!.destroy();
  root.destroy();
  expect(news()).toBe(
    'host.disable guest.disable host.destroy guest.destroy ' +
      'tree.disable shy.disable hidden.disable late.disable ' +
      'tree.destroy shy.destroy child.destroy hidden.destroy deep.destroy late.destroy',
  );
  expect(gone.length).toBe(8);
  frame();
  root.active = false;
  root.addChild(build(tree));
  expect([root.active, root.children.length, root.get(Told)!.node, news()]).toEqual([true, 3, root, '']);
});

test('nothing comes back from its end, and nothing ends while it is enabled', () => {
  class Clinging extends Told {
    onDisable(): void {
      super.onDisable();
      const next = this.node.parent!.find('next')!;
      find('B').addChild(this.node);
      next.destroy();
    }
  }
  const pair = prefab({ name: 'pair', children: [{ name: 'first', with: [part(Clinging)] }, told('next')] });
  const seen: string[] = [];
  for (const leave of ['destroy', 'detach'] as const) {
    find('A').addChild(build(pair));
    log = [];
    find('A/pair')[leave]();
    seen.push(`${news()}, ${find('B').children.length} stay`);
  }
  expect(seen).toEqual([
    'first.disable next.disable first.destroy next.destroy, 0 stay',
    'first.disable first.enable next.disable next.destroy, 1 stay',
  ]);
});

test('an error in a callback reaches the stage and stops nothing else', async () => {
  class Broken extends Component {
    onLoad(): void {
      throw new Error('no picture');
    }
  }
  const onError = vi.fn();
  stage.onError = onError;
  find('A').addChild(build(prefab({ name: 'x', with: [part(Broken), part(Told)] })));
  expect(onError).toHaveBeenCalledWith(new Error('no picture'), 'Broken.onLoad on A/x');
  expect(news()).toBe('x.load x.enable');
});

test('a thousand trees leave nothing behind', () => {
  setFlagsFromString('--expose-gc');
  const collect: () => void = runInNewContext('gc');
  const cycles = (n: number) => {
    for (let i = 0; i < n; i++) {
      const root = build(tree);
      find('A').addChild(root);
      root.get(Told)!.every(1, () => {});
      root.on('down', () => {});
      animate(root).to({ angle: 90 }, 10).forever().start();
      frame();
      root.destroy();
      frame();
      log = [];
    }
    collect();
    return process.memoryUsage().heapUsed;
  };
  const before = cycles(200);
  // One tree takes some 5 kB, the compiler's notes up to 700 kB in all.
  expect(cycles(1000) - before).toBeLessThan(2_000_000);
});
