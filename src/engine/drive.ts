import { layer } from './domLayer';
import { TextDrawable } from './drawables';
import type { Point } from './matrix';
import type { SceneNode } from './node';
import type { Prefab } from './prefab';
import { display } from './screenSize';
import { clearStage, stage } from './stage';
import { pointer, targetsAt } from './touch';

// Plays the game from a test: without a canvas, or in the page.

/** A path from the root nodes, or the node itself. */
type Target = string | SceneNode;

/** Taken here, before a test replaces the timers. */
const { setImmediate: soon = setTimeout } = globalThis;
const turn = () => new Promise<void>(resolve => soon(resolve));

let errors: Error[] = [];

/** Errors of the game's callbacks fail the test. */
function check(): void {
  const [error] = errors;
  errors = [];
  if (error) throw error;
}

/** An empty stage with the first scene on it. */
export async function boot(scenes: Readonly<Record<string, Prefab>>, first: string): Promise<void> {
  clearStage();
  errors = [];
  stage.onError = (cause, where) => errors.push(new Error(`${where}: ${cause}`, { cause }));
  stage.scenes(scenes);
  stage.load(first);
  while (stage.sceneName !== first) {
    await turn();
    stage.frame(0);
  }
  check();
}

export function frame(dt = 1 / 60): void {
  stage.frame(dt);
  check();
}

/** Frames of 1/60 s; `advance` moves the clock of the plain timers along, in milliseconds. */
export async function run(seconds: number, advance?: (ms: number) => unknown): Promise<void> {
  for (let left = Math.round(seconds * 60); left > 0; left--) {
    await advance?.(1000 / 60);
    await turn();
    stage.frame(1 / 60);
  }
  await turn();
  check();
}

export function find(target: Target): SceneNode {
  const node = typeof target === 'string' ? stage.find(target) : target;
  if (!node) throw new Error(`There is no node "${target}"`);
  return node;
}

export function text(target: Target): string {
  const label = find(target).get(TextDrawable);
  if (!label) throw new Error(`${find(target).path} shows no text`);
  return label.text;
}

export function shown(target: Target): boolean {
  return find(target).shown;
}

/** Where in the world `at` lies, in the target's own units; without it the centre. */
export function point(target: Target, at?: Point): Point {
  const node = find(target);
  const { width, height, anchor } = node;
  return node.toWorld(at ?? { x: (0.5 - anchor.x) * width, y: (0.5 - anchor.y) * height });
}

/** The same in the page, for pointer events. */
export function pagePoint(target: Target, at?: Point): Point {
  const { x, y } = point(target, at);
  const { left = 0, top = 0 } = layer.element?.getBoundingClientRect() ?? {};
  return { x: left + x * layer.scale, y: top + (display.visible.height - y) * layer.scale };
}

/** A touch on the target; fails if it goes to a node outside the target's branch. */
export function tap(target: Target, at?: Point): void {
  const node = find(target);
  if (!node.shown) throw new Error(`${node.path} does not show`);
  const world = point(node, at);
  const [hit] = targetsAt(world);
  if (hit && !isAbove(hit, node) && !isAbove(node, hit)) {
    throw new Error(`${hit.path} takes the touch on ${node.path}`);
  }
  drag([world]);
}

function isAbove(upper: SceneNode, lower: SceneNode): boolean {
  for (let at: SceneNode | undefined = lower; at; at = at.parent) if (at === upper) return true;
  return false;
}

/** Touches the first point, moves over the others and lifts at the last one. */
export function drag(points: readonly Point[]): void {
  const [first, ...others] = points;
  if (!first) return;
  pointer.down(first);
  for (const each of others) pointer.move(each);
  pointer.up(points.at(-1)!);
  check();
}
