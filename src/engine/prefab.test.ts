/*
 * Checks how `build` combines a nested prefab with overrides, and how it reports references that
 * lead nowhere. The first test puts an overridden and a plain copy of `popUp` into one scene and
 * compares their `Window` components, so a change that leaks from one copy to the other becomes
 * visible. The second test calls `build` directly, without a scene.
 */
import { expect, test } from 'vitest';
import { Button, build, Component, call, Label, type Point, part, prefab, ref, type SceneNode, use } from '.';
import { boot, find, tap } from './drive';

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

const framePrefab = prefab({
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

/** Contains `framePrefab` as a nested prefab. The game's windows have the same structure. */
const popUp = prefab({ name: 'PopUp', children: [use(framePrefab)] });

test('an override changes only one copy of a nested prefab', async () => {
  // Keys of `at` are paths inside this copy, but each `ref` in an override starts at the root of
  // the prefab that contains the `use`, here the scene. That is why the targets are 'Bar' and
  // 'Shop/Frame/View/Goods'.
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
  // The override reuses the existing `Label` and assigns `text` alone, so the font size of 20
  // survives.
  expect([title!.text, title!.fontSize, title!.node.name]).toEqual(['Shop', 20, 'Caption']);
  expect(rows).toEqual([[find('Shop/Frame'), find('Shop/Frame/View')], []]);
  expect([opener, other.opener, other.title!.text]).toEqual([find('Bar/Open'), undefined, 'Frame']);
  // The title already has one `Hide`. The first override part reuses it, and the second finds none
  // left and adds a new component.
  expect(title!.node.getAll(Hide).map(hide => hide.target!.name)).toEqual(['Bar', 'Goods']);
  // `build` copies plain objects, so this write must not reach the data that the other copy was
  // made from.
  window.offset.x = 9;
  expect([other.offset.x, other.node.find('View')!.active]).toEqual([1, false]);
  tap('Shop/Frame/View/Close');
  expect([window.closed, other.closed]).toEqual([1, 0]);
});

test('if scene data refers to a missing node, the error message contains the path of that node', () => {
  // Returns a function, because `toThrow` has to make the call itself to catch the error.
  const lost = (path: string) => () =>
    build(prefab({ name: 'A', with: [part(Hide, { target: ref(path) })] }));
  expect(lost('B/C')).toThrow('"A" has no node "B/C"');
  expect(() => build(prefab({ name: 'A', with: [part(Window, { title: ref('.', Label) })] }))).toThrow(
    'no Label',
  );
});
