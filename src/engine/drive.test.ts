/*
 * Checks that `tap` throws, naming the obstacle, where a player could not touch the button.
 */
import { expect, test } from 'vitest';
import { Button, type NodeData, part, prefab } from '.';
import { boot, tap } from './drive';

const button: NodeData = { name: 'button', size: [100, 100], with: [part(Button)] };

// The right edge is exclusive, so x = 1080 already counts as outside.
test.each<[string, NodeData, string]>([
  ['hidden', { active: false }, 'button is not shown'],
  ['below the screen', { pos: [500, -1] }, 'button is outside the screen, at 500, -1'],
  ['beside the screen', { pos: [1080, 500] }, 'button is outside the screen, at 1080, 500'],
  ['covered', { pos: [500, 500] }, 'cover takes the touch on button'],
])('a test cannot tap a button that is %s', async (_, place, message) => {
  // Listed after the button, so it lies on top when both are at 500, 500.
  const cover = { ...button, name: 'cover', pos: [500, 500] } as const;
  await boot({ scene: prefab({ children: [{ ...button, ...place }, cover] }) }, 'scene');
  expect(() => tap('button')).toThrow(message);
});
