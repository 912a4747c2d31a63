/*
 * Drives the touch handling with simulated taps and drags and checks which nodes, controls and
 * screen listeners receive which events, and in what order. Each test builds a scene with `show`,
 * lets listeners append to the shared `log`, and reads it with `takeLog`, which also empties it.
 * `pointer` remembers fingers between calls and ignores a second `down` of the same finger, so a
 * test has to lift or cancel one before it presses again.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import {
  app,
  Button,
  IgnoreTouches,
  MaskShape,
  type NodeData,
  type Point,
  part,
  prefab,
  Sprite,
  stage,
  TouchBlock,
} from '.';
import { boot, drag, find, frame, tap } from './drive';
import { pointer } from './touch';

let log: string[] = [];
const takeLog = () => log.splice(0).join(' ');
const kinds = ['down', 'move', 'up', 'cancel', 'click', 'toggle'] as const;

function logEvents(path: string): void {
  for (const kind of kinds) find(path).on(kind, () => log.push(`${find(path).name}.${kind}`));
}

const button = (name: string, more: NodeData = {}): NodeData => ({
  name,
  size: [100, 100],
  with: [part(Button)],
  ...more,
});

async function show(...children: NodeData[]): Promise<void> {
  await boot({ scene: prefab({ children }) }, 'scene');
}

beforeEach(() => {
  log = [];
});

test('if a touch destroys an overlay, the same touch can still click the button behind the overlay', async () => {
  await show(
    button('button', { pos: [500, 500] }),
    {
      name: 'overlay',
      pos: [500, 500],
      children: [{ name: 'hole', size: [200, 200], with: [part(Sprite)] }],
    },
    { name: 'label', pos: [500, 500], size: [300, 300], with: [part(Sprite)] },
  );
  logEvents('button');
  const hole = find('overlay/hole');
  hole.on(
    'down',
    touch => {
      // The targets are collected before a listener runs, so the button is still next in line when
      // the overlay goes. Without `pass`, the loop would end at the hole.
      touch.pass();
      log.push('through');
      find('overlay').destroy();
    },
    true,
  );
  expect(() => tap('button')).toThrow('overlay/hole takes');
  tap(hole);
  expect(takeLog()).toBe('through button.down button.up button.click');
});

test('a button is clicked only if the touch ends on the button', async () => {
  await show({
    name: 'panel',
    pos: [500, 500],
    children: [button('button'), { name: 'row', pos: [0, 200] }],
  });
  logEvents('panel/button');
  logEvents('panel');
  const node = find('panel/button');
  node.get(Button)!.clicks = [() => log.push('saved')];
  tap(node);
  // The panel has listeners, so it joins the button's chain and hears each touch event after it.
  // The click waits until the whole chain has received `up`.
  expect(takeLog()).toBe('button.down panel.down button.up panel.up saved button.click');

  drag([
    { x: 500, y: 500 },
    { x: 540, y: 500 },
    { x: 600, y: 500 },
  ]);
  // The button spans x from 450 to 550. At 600 the finger is still followed, but lifting it there
  // turns `up` into `cancel`.
  expect(takeLog()).toBe(
    'button.down panel.down button.move panel.move button.move panel.move button.cancel panel.cancel',
  );

  pointer.down({ x: 500, y: 500 });
  node.active = false;
  frame();
  node.active = true;
  pointer.up({ x: 500, y: 500 });
  expect(takeLog()).toBe('button.down panel.down button.cancel panel.up');

  pointer.down({ x: 500, y: 500 });
  node.get(Button)!.interactable = false; // for example because the player's turn has ended
  pointer.up({ x: 500, y: 500 });
  // `pressable` is checked again right before the tap, so `up` still arrives and only the click is
  // lost.
  expect(takeLog()).toBe('button.down panel.down button.up panel.up');

  node.get(Button)!.interactable = true;
  node.on('down', () => pointer.cancel(), true);
  tap(node);
  // The panel misses `down` because the loop stops once the finger is gone, but it was already in
  // the chain and so gets `cancel`.
  expect(takeLog()).toBe('button.down button.cancel panel.cancel');

  const once = vi.fn();
  node.on('click', once, true);
  tap(node);
  tap(node);
  expect(once).toHaveBeenCalledTimes(1);
});

test('a resting finger blocks other buttons only while it presses a button', async () => {
  const at = (x: number): Point => ({ x, y: 500 });
  const places = { first: at(100), second: at(300), disabled: at(500) };
  const { first, second, disabled } = places;
  const felt = at(900);
  await show(...Object.entries(places).map(([name, { x, y }]) => button(name, { pos: [x, y] })));
  for (const name of Object.keys(places)) find(name).get(Button)!.clicks = [() => log.push(name)];
  /** Taps the second button while another finger rests on the screen, then lifts that finger. */
  const tapBeside = (...path: Point[]) => {
    find('disabled').get(Button)!.interactable = false;
    pointer.down(path[0]!, 1);
    for (const point of path) pointer.move(point, 1);
    tap('second');
    // Enabled again before the finger lifts: a control that was disabled at `down` must not be
    // clicked by that touch.
    find('disabled').get(Button)!.interactable = true;
    pointer.up(path.at(-1)!, 1);
    return takeLog();
  };
  // Moving from x = 100 to 900 releases the first button, which frees the second one. Moving back
  // presses it again, so the second tap has no effect and `first` is logged when the finger lifts.
  expect({
    'beside the buttons': tapBeside(felt),
    'on a disabled button': tapBeside(disabled),
    'on another button': tapBeside(first),
    'on the same button': tapBeside(second),
    'off the button that it has pressed': tapBeside(first, felt),
    'on another button again': tapBeside(first, felt, first),
  }).toEqual({
    'beside the buttons': 'second',
    'on a disabled button': 'second',
    'on another button': 'first',
    'on the same button': 'second',
    'off the button that it has pressed': 'second',
    'on another button again': 'first',
  });
});

test('a phone call ends all touches, and a system gesture ends the touch of one finger', async () => {
  await show(button('first', { pos: [100, 500] }), button('second', { pos: [300, 500] }));
  logEvents('first');
  logEvents('second');
  const [first, second] = [find('first').position, find('second').position];
  pointer.down(first, 1);
  pointer.down({ x: 900, y: 500 }, 2);
  // Hiding the app ends both fingers. If finger 1 kept its press, the tap on `second` would be
  // blocked.
  app.hide();
  app.show();
  tap('second');
  expect(takeLog()).toBe('first.down first.cancel second.down second.up second.click');
  pointer.down({ x: 900, y: 500 }, 1);
  pointer.down(second, 2);
  pointer.cancel(1);
  pointer.up(second, 2);
  expect(takeLog()).toBe('second.down second.up second.click');

  find('second').position = first;
  find('second').on('down', touch => {
    // `first` now lies behind at the same place, but even with `pass` it gets nothing, because
    // `down` returns once a listener has ended the touch.
    touch.pass();
    app.hide(); // for example because the listener opens another application
  });
  tap('second');
  expect(takeLog()).toBe('second.down second.cancel');
  app.show();
});

test.each(['down', 'up', 'click'] as const)(
  'a double tap whose first `%s` closes a window does not click the button behind it',
  async kind => {
    await show(button('behind', { pos: [500, 500], size: [400, 400] }), button('close', { pos: [500, 500] }));
    vi.useFakeTimers({ toFake: ['Date', 'performance'] });
    find('behind').on('click', () => log.push('behind'));
    // The tapped node is remembered before the listeners run, so it does not matter which of the
    // three events hides it.
    find('close').on(kind, () => {
      find('close').active = false;
    });
    tap('close');
    tap('behind');
    expect(takeLog()).toBe('');
    tap('behind', { x: 150, y: 0 });
    expect(takeLog()).toBe('behind');
    find('close').active = true;
    tap('close');
    vi.advanceTimersByTime(300);
    vi.setSystemTime(0); // players can set the device's clock back at any time
    tap('behind');
    expect(takeLog()).toBe('behind');

    find('close').add(IgnoreTouches); // like the buttons of a window, where double taps may be slower
    find('close').active = true;
    tap('close');
    // The wait is longer here: 450 ms is too soon, 500 ms is enough. The swallowed tap does not
    // restart it.
    vi.advanceTimersByTime(450);
    tap('behind');
    expect(takeLog()).toBe('');
    vi.advanceTimersByTime(50);
    tap('behind');
    expect(takeLog()).toBe('behind');
    vi.useRealTimers();
  },
);

test("the screen's listeners receive touches that no node handles", async () => {
  await show(
    { name: 'felt', pos: [500, 500], size: [1000, 1000], with: [part(Sprite, { stretch: true })] },
    button('grey', { pos: [500, 500], with: [part(Button, { interactable: false })] }),
    { name: 'block', pos: [100, 100], size: [100, 100], with: [part(TouchBlock)] },
  );
  const ends = (['down', 'move', 'up', 'cancel'] as const).flatMap(kind => [
    stage.onTouch(kind, ({ world }) => log.push(`${kind} ${world.x}`)),
    stage.onTouch(kind, () => log.push(`any ${kind}`), { all: true }),
  ]);
  tap('grey');
  // A disabled button is not pressed but still takes the touch, so only the listeners with `all`
  // hear it.
  expect(takeLog()).toBe('any down any up');
  drag([
    { x: 300, y: 300 },
    { x: 500, y: 500 },
  ]);
  // `down` decides this for the whole touch: it began on the felt, which takes none, and stays
  // unhandled over the grey button.
  expect(takeLog()).toBe('down 300 any down move 500 any move up 500 any up');
  find('block').on('down', touch => touch.pass());
  tap('block');
  expect(takeLog()).toBe('down 100 any down up 100 any up');
  find('block').off('down');
  find('block').get(TouchBlock)!.enabled = false;
  pointer.down({ x: 100, y: 100 });
  // The screen's listeners hear a cancelled touch as `up`, so the `cancel` listeners above log
  // nothing.
  pointer.cancel();
  expect(takeLog()).toBe('down 100 any down up 100 any up');
  for (const end of ends) end();
  tap('felt', { x: -300, y: 0 });
  expect(takeLog()).toBe('');
});

// The points are offsets from the node's position. With an angle of 45, [60, 60] lies about 85
// along the long axis, within its half of 100, while [60, 0] lies about 42 beside it, beyond the
// half height of 10. The round mask has a radius of 50, and [45, 45] is about 64 from its centre.
test.each<[string, NodeData, [x: number, y: number], boolean]>([
  ['hits a rotated node', { angle: 45, size: [200, 20] }, [60, 60], true],
  ['beside a rotated node misses it', { angle: 45, size: [200, 20] }, [60, 0], false],
  ['hits a scaled node whose anchor is a corner', { scale: 2, anchor: [0, 1] }, [190, -190], true],
  ['beside a scaled node misses it', { scale: 2, anchor: [0, 1] }, [-10, -10], false],
  ['hits a transparent node', { opacity: 0 }, [0, 0], true],
  ['hits the margin of a button', { with: [part(Button, { touchMargin: [0, 0, 0, 20] })] }, [0, -65], true],
  ['misses a node without width', { scale: [0, 1] }, [0, 0], false],
  ['misses a node that is turned edge-on', { angleY: 90 }, [0, 0], false],
  ['misses a hidden node', { active: false }, [0, 0], false],
  [
    'hits a child outside its parent',
    { children: [button('child', { pos: [200, 0], with: [part(Sprite)] })] },
    [200, 0],
    true,
  ],
  [
    'misses the part of a child that a mask hides',
    { with: [part(Button), part(MaskShape)], children: [button('child', { pos: [60, 0] })] },
    [80, 0],
    false,
  ],
  [
    'misses a corner that a round mask hides',
    { with: [part(Button), part(MaskShape, { shape: 'ellipse' })] },
    [45, 45],
    false,
  ],
])('a touch %s', async (_, more, [x, y], taken) => {
  await show(button('node', { pos: [500, 500], ...more }));
  logEvents('node');
  drag([{ x: 500 + x, y: 500 + y }]);
  expect(takeLog()).toBe(taken ? 'node.down node.up node.click' : '');
});
