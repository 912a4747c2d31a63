import { beforeEach, expect, test, vi } from 'vitest';
import { Button, part, prefab, ref, ScrollArea } from '.';
import { boot, drag, find } from './drive';
import { pointer } from './touch';

const rows = { name: 'rows', size: [100, 500], anchor: [0.5, 1], with: [part(Button)] } as const;
const list = prefab({
  name: 'list',
  pos: [500, 500],
  size: [100, 100],
  with: [part(ScrollArea, { content: ref('rows') })],
  children: [rows],
});
const offset = () => find('list/rows').position.y - 50;

beforeEach(() => boot({ scene: prefab({ children: [list] }) }, 'scene'));

test('a list starts at the top when it is opened again', () => {
  drag([460, 500, 540].map(y => ({ x: 500, y })));
  expect(offset()).toBeGreaterThan(0);
  find('list').active = false;
  find('list').active = true;
  expect(offset()).toBe(0);
});

test('two fingers scroll a list one after the other, and do not click its rows', () => {
  const clicked = vi.fn();
  find('list/rows').on('click', clicked);
  const at = (y: number) => ({ x: 500, y });
  pointer.down(at(460), 1);
  pointer.move(at(480), 1);
  pointer.move(at(500), 1);
  pointer.down(at(470), 2);
  pointer.move(at(490), 2);
  expect(offset()).toBe(20);
  pointer.up(at(500), 1);
  pointer.move(at(510), 2);
  pointer.move(at(530), 2);
  expect(offset()).toBe(40);
  pointer.up(at(530), 2);
  expect(clicked).not.toHaveBeenCalled();
});
