import { IgnoreTouches } from './controls';
import { display } from './display';
import { layer } from './domLayer';
import { TextDrawable } from './drawables';
import type { Point } from './matrix';
import type { SceneNode } from './node';
import type { Prefab } from './prefab';
import { clearStage, stage } from './stage';
import { ignoresTouches, pointer, targetsAt } from './touch';

// Lets tests play the game, in Node.js or in a browser.

/** A node, or its path from the root of the scene. */
type Target = string | SceneNode;

/** The real timer function, saved before tests can replace it with a fake one. */
const { setImmediate: defer = setTimeout } = globalThis;
const nextTask = () => new Promise<void>(resolve => defer(resolve));

let errors: Error[] = [];

/** Fails the test if a callback of the game has thrown an error since the last check. */
function check(): void {
  const [error] = errors;
  errors = [];
  if (error) throw error;
}

/** Empties the stage and loads the first scene. */
export async function boot(scenes: Readonly<Record<string, Prefab>>, first: string): Promise<void> {
  clearStage();
  errors = [];
  stage.onError = (cause, where) => errors.push(new Error(`${where}: ${cause}`, { cause }));
  stage.scenes(scenes);
  stage.load(first);
  while (stage.sceneName !== first) {
    await nextTask();
    stage.frame(0);
  }
  check();
}

export function frame(dt = 1 / 60): void {
  stage.frame(dt);
  check();
}

/** Runs frames of 1/60 s. Before each frame, `advance` can move fake timers forward by `ms` milliseconds. */
export async function run(seconds: number, advance?: (ms: number) => unknown): Promise<void> {
  for (let left = Math.round(seconds * 60); left > 0; left--) {
    await advance?.(1000 / 60);
    await nextTask();
    stage.frame(1 / 60);
  }
  await nextTask();
  check();
}

export function find(target: Target): SceneNode {
  const node = typeof target === 'string' ? stage.find(target) : target;
  if (!node) throw new Error(`There is no node "${target}"`);
  return node;
}

export function text(target: Target): string {
  const label = find(target).get(TextDrawable);
  if (!label) throw new Error(`${find(target).path} has no text`);
  return label.text;
}

export function shown(target: Target): boolean {
  return find(target).shown;
}

/** Whether the target is shown and reacts to touches. New windows ignore touches for a moment. */
export function reacts(target: Target): boolean {
  return shown(target) && !ignoresTouches(find(target));
}

/** World coordinates of the target's centre, or of `at`, a point in the target's local coordinates. */
export function point(target: Target, at?: Point): Point {
  const node = find(target);
  const { width, height, anchor } = node;
  return node.toWorld(at ?? { x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
}

/** Like `point`, but returns the position on the page in CSS pixels, for pointer events. */
export function pagePoint(target: Target, at?: Point): Point {
  const { x, y } = point(target, at);
  const { left = 0, top = 0 } = layer.element?.getBoundingClientRect() ?? {};
  return { x: left + x * layer.scale, y: top + (display.visible.height - y) * layer.scale };
}

/**
 * Taps the target. Throws an error if a player could not touch it, because it is hidden, outside the screen, or
 * covered by another node. Disabled buttons can be tapped, as on a phone. New windows react at once, so that tests
 * need not wait for them.
 */
export function tap(target: Target, at?: Point): void {
  const node = find(target);
  if (!node.shown) throw new Error(`${node.path} is not shown`);
  const world = point(node, at);
  if (!isOnScreen(world)) throw new Error(`${node.path} is outside the screen, at ${world.x}, ${world.y}`);
  const [hit] = targetsAt(world);
  if (hit && !isAbove(node, hit)) throw new Error(`${hit.path} takes the touch on ${node.path}`);
  for (let at = hit; at; at = at.parent) {
    const ignore = at.get(IgnoreTouches);
    if (ignore) ignore.on = false;
  }
  drag([world]);
}

function isOnScreen(world: Point): boolean {
  const { x, y, width, height } = display.visible;
  return world.x >= x && world.x < x + width && world.y >= y && world.y < y + height;
}

function isAbove(upper: SceneNode, lower: SceneNode): boolean {
  for (let at: SceneNode | undefined = lower; at; at = at.parent) if (at === upper) return true;
  return false;
}

/** Puts the finger down at the first point, moves it through all points, and lifts it at the last one. */
export function drag(points: readonly Point[]): void {
  const [first, ...others] = points;
  if (!first) return;
  pointer.down(first);
  for (const each of others) pointer.move(each);
  pointer.up(points.at(-1)!);
  check();
}
