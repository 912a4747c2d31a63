import { expect, test } from 'vitest';
import { part, prefab, ref, ScrollArea } from '.';
import { boot, drag, find } from './drive';

test('a list starts at the top when it is opened again', async () => {
  const list = prefab({
    name: 'list',
    pos: [500, 500],
    size: [100, 100],
    with: [part(ScrollArea, { content: ref('rows') })],
    children: [{ name: 'rows', size: [100, 500], anchor: [0.5, 1] }],
  });
  await boot({ scene: prefab({ children: [list] }) }, 'scene');
  const { y } = find('list/rows').position;
  drag([460, 500, 540].map(y => ({ x: 500, y })));
  expect(find('list/rows').position.y).toBeGreaterThan(y);
  find('list').active = false;
  find('list').active = true;
  expect(find('list/rows').position.y).toBe(y);
});
