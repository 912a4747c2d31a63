import { expect, test } from 'vitest';
import {
  Button,
  bottom,
  build,
  CanvasRoot,
  Component,
  call,
  display,
  Label,
  Pin,
  type Point,
  part,
  prefab,
  ref,
  type SceneNode,
  Stack,
  top,
  use,
} from '.';
import { boot, find, frame, tap } from './drive';

class Window extends Component {
  title?: Label;
  opener?: SceneNode;
  rows: SceneNode[][] = [];
  offset: Point = { x: 0, y: 0 };
  closed = 0;
  close(): void {
    this.closed++;
  }
}

class Hide extends Component {
  target?: SceneNode;
}

const frameOf = prefab({
  name: 'Frame',
  with: [
    part(Window, {
      title: ref('View/Title', Label),
      rows: [[ref('.'), ref('View')], []],
      offset: { x: 1, y: 2 },
    }),
  ],
  children: [
    {
      name: 'View',
      active: false,
      children: [
        { name: 'Title', with: [part(Label, { text: 'Frame', fontSize: 20 }), part(Hide)] },
        {
          name: 'Close',
          size: [80, 80],
          with: [part(Button, { clicks: [call('.', Window, 'close')] })],
        },
      ],
    },
  ],
});

/** The frame in a frame, as features use it. */
const popUp = prefab({ name: 'PopUp', children: [use(frameOf)] });

test('a used prefab keeps its own references and takes changes from outside', async () => {
  const shop = use(popUp, {
    name: 'Shop',
    pos: [500, 500],
    at: {
      Frame: { with: [part(Window, { opener: ref('Bar/Open') })] },
      'Frame/View': { active: true, children: [{ name: 'Goods' }] },
      'Frame/View/Title': {
        name: 'Caption',
        with: [
          part(Label, { text: 'Shop' }),
          part(Hide, { target: ref('Bar') }),
          part(Hide, { target: ref('Shop/Frame/View/Goods') }),
        ],
      },
    },
  });
  await boot(
    { scene: prefab({ children: [{ name: 'Bar', children: [{ name: 'Open' }] }, shop, use(popUp)] }) },
    'scene',
  );

  const window = find('Shop/Frame').get(Window)!;
  const other = find('PopUp/Frame').get(Window)!;
  const { title, rows, opener } = window;
  expect([title!.text, title!.fontSize, title!.node.name]).toEqual(['Shop', 20, 'Caption']);
  expect(rows).toEqual([[find('Shop/Frame'), find('Shop/Frame/View')], []]);
  expect([opener, other.opener, other.title!.text]).toEqual([find('Bar/Open'), undefined, 'Frame']);
  expect(title!.node.getAll(Hide).map(hide => hide.target!.name)).toEqual(['Bar', 'Goods']);
  window.offset.x = 9;
  expect([other.offset.x, other.node.find('View')!.active]).toEqual([1, false]);
  tap('Shop/Frame/View/Close');
  expect([window.closed, other.closed]).toEqual([1, 0]);
});

test('a path that leads nowhere is named', () => {
  const lost = (path: string) => () =>
    build(prefab({ name: 'A', with: [part(Hide, { target: ref(path) })] }));
  expect(lost('B/C')).toThrow('"A" has no node "B/C"');
  expect(() => build(prefab({ name: 'A', with: [part(Window, { title: ref('.', Label) })] }))).toThrow(
    'no Label',
  );
});

test('edges hold their nodes, whatever else moves these', async () => {
  const box = prefab({ size: [100, 40], pos: [7, top(100)], name: 'top' });
  const canvas = prefab({
    name: 'canvas',
    with: [part(CanvasRoot)],
    children: [
      use(box),
      use(box, { name: 'bottom', pos: [7, bottom(100)] }),
      use(box, { name: 'free', pos: [7, 100] }),
      {
        name: 'all',
        fill: true,
        pos: [0, -20],
        children: [{ ...box.root, name: 'inner', pos: [0, top(0)] }],
      },
    ],
  });
  await boot({ scene: prefab({ children: [canvas] }) }, 'scene');
  const heights = () =>
    ['top', 'bottom', 'free', 'all', 'all/inner'].map(name => find(`canvas/${name}`).worldPosition.y);
  expect(heights()).toEqual([1820, 100, 1060, 940, 1900]);
  expect(find('canvas/top').get(Pin)!.top).toBe(80);

  find('canvas/top').position = { x: 0, y: 800 };
  display.visible = { ...display.visible, height: 2400 };
  frame();
  expect(heights()).toEqual([2180 + 60, 100, 1300, 1180, 2380]);
  expect([find('canvas/all').height, find('canvas/free').get(Pin)!.top]).toEqual([2400, undefined]);

  const pin = find('canvas/top').get(Pin)!;
  pin.top! += 30;
  pin.bottom = 0;
  expect([pin.top, pin.bottom, find('canvas/top').height]).toEqual([170, 0, 2230]);
  display.visible = { ...display.visible, height: 1920 };
  frame();
});

test.each<
  [string, Partial<Stack>, anchor: [number, number], places: [number, number][], size: [number, number]]
>([
  [
    'a row',
    { gap: 10 },
    [0.5, 0.5],
    [
      [-65, 5],
      [-5, 5],
      [60, 5],
    ],
    [170, 0],
  ],
  [
    'an overlapping row from the left',
    { gap: -20 },
    [0, 0.5],
    [
      [20, 5],
      [50, 5],
      [85, 5],
    ],
    [110, 0],
  ],
  [
    'a column that hangs',
    { axis: 'y', gap: 5 },
    [0.5, 1],
    [
      [5, -20],
      [5, -65],
      [5, -110],
    ],
    [0, 130],
  ],
  [
    'lines',
    { perLine: 2, gap: 10, lineGap: 10 },
    [0.5, 1],
    [
      [-35, -20],
      [25, -20],
      [0, -70],
    ],
    [110, 90],
  ],
])('%s of active children', async (_, fields, anchor, places, size) => {
  const child = (width: number, active = true) => ({
    size: [width, 40] as const,
    pos: [5, 5] as const,
    active,
  });
  const items = [child(40), child(99, false), child(60), child(50)];
  const stack = { name: 'stack', anchor, children: items, with: [part(Stack, { ...fields, hug: true })] };
  await boot({ scene: prefab({ children: [stack] }) }, 'scene');
  const { children, width, height } = find('stack');
  const shown = children.filter(child => child.active);
  expect([shown.map(({ position: { x, y } }) => [x, y]), [width, height]]).toEqual([places, size]);
});
