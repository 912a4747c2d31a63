import { Control, TouchBlock } from './controls';
import { Drawable, MaskShape } from './drawables';
import { guard } from './lifecycle';
import { Listeners } from './listeners';
import { applyInverse, type Point } from './matrix';
import { roots, type SceneNode } from './node';

export type TouchKind = 'down' | 'move' | 'up' | 'lost';
export type NodeEvent = TouchKind | 'click' | 'toggle';

export interface TouchInfo {
  /** Where the finger is, in the world. */
  world: Point;
  /** In a `down` listener: what lies behind gets the touch too. */
  pass(): void;
}

// what lies under a point

function isTarget(node: SceneNode): boolean {
  if (node.hasTouchListeners) return true;
  // A disabled button still keeps its touches from what lies behind.
  return node.components.some(
    part => part instanceof Control && (part.enabled || !(part instanceof TouchBlock)),
  );
}

function contains({ width, height, anchor }: SceneNode, { x, y }: Point): boolean {
  return (
    x >= -anchor.x * width &&
    x < (1 - anchor.x) * width &&
    y >= -anchor.y * height &&
    y < (1 - anchor.y) * height
  );
}

/**
 * Calls `found` with the nodes under a point, front to back, until it answers true. Each comes with the nearest
 * node at or above it that takes touches. `point` is in the units of the parent.
 */
function hitTest(
  node: SceneNode,
  point: Point,
  taker: SceneNode | undefined,
  found: (taker: SceneNode | undefined) => boolean,
): boolean {
  const { matrix } = node;
  if (!node.active || Math.abs(matrix.a * matrix.d - matrix.b * matrix.c) < 1e-9) return false;
  const local = applyInverse(matrix, point);
  let drawn = false;
  for (const part of node.components) {
    if (!part.enabled) continue;
    if (part instanceof MaskShape && !part.contains(local)) return false;
    drawn ||= part instanceof Drawable;
  }
  const own = isTarget(node);
  const nearest = own ? node : taker;
  for (let i = node.children.length; i-- > 0; ) {
    if (hitTest(node.children[i]!, local, nearest, found)) return true;
  }
  return (own || drawn) && contains(node, local) && found(nearest);
}

/** The nodes that take touches at a point, front to back. */
export function targetsAt(world: Point): SceneNode[] {
  const takers = new Set<SceneNode>();
  for (let i = roots.all.length; i-- > 0; ) {
    hitTest(roots.all[i]!, world, undefined, taker => {
      if (taker) takers.add(taker);
      return false;
    });
  }
  return [...takers];
}

/** Whether a point lies on a node or on something below it. */
function isOver(node: SceneNode, world: Point): boolean {
  return hitTest(node, node.parent?.toLocal(world) ?? world, undefined, () => true);
}

// one touch

/** What one taker and its ancestors hear of a touch. */
interface Responders {
  /** Those that got `down`, innermost first. */
  nodes: SceneNode[];
  /** The innermost control on them. */
  control?: Control;
  pressed: boolean;
}

interface Finger {
  readonly id: number;
  readonly from: Point;
  at: Point;
  responders: Responders[];
  /** Nobody took it, so that those who listen to the screen get it. */
  unhandled: boolean;
  /** The one control that is left follows the finger. */
  dragging: boolean;
}

const screen = new Listeners();
const screenAlways = new Listeners();
let finger: Finger | undefined;

export function onScreen(kind: TouchKind, fn: (touch: TouchInfo) => void, always = false): () => void {
  return (always ? screenAlways : screen).add(kind, fn);
}

function touchAt({ x, y }: Point, pass = () => {}): TouchInfo {
  return { world: { x, y }, pass };
}

function emitOnScreen(kind: TouchKind, { at, unhandled }: Finger): void {
  const where = () => `${kind} on the screen`;
  if (unhandled) screen.emit(kind, touchAt(at), where);
  screenAlways.emit(kind, touchAt(at), where);
}

function press(hold: Responders, pressed: boolean): void {
  const { control } = hold;
  if (!control || hold.pressed === pressed || (pressed && !control.enabled)) return;
  hold.pressed = pressed;
  guard(
    () => `press on ${control.node.path}`,
    () => control.onPress?.(pressed),
  );
}

/** Takes the touch from the nodes that fail the test. */
function cancelUnless(hold: Responders, at: Point, test: (node: SceneNode) => boolean): void {
  const lost = hold.nodes.filter(node => !test(node));
  if (lost.length === 0) return;
  hold.nodes = hold.nodes.filter(node => !lost.includes(node));
  if (hold.control && lost.includes(hold.control.node)) {
    press(hold, false);
    hold.control = undefined;
  }
  for (const node of lost) node.emit('lost', touchAt(at));
}

/** The finger that the game follows: one at a time, others count for nothing until it lifts. */
export const pointer = {
  down(world: Point, id = 0): void {
    if (finger) return;
    const touch: Finger = { id, from: world, at: world, responders: [], unhandled: true, dragging: false };
    finger = touch;
    const isHeld = (node: SceneNode) => touch.responders.some(hold => hold.nodes.includes(node));
    for (const taker of targetsAt(world)) {
      if (!taker.shown || isHeld(taker)) continue;
      const hold: Responders = { nodes: [], pressed: false };
      for (let node: SceneNode | undefined = taker; node; node = node.parent) {
        if (!isTarget(node) || isHeld(node)) continue;
        hold.nodes.push(node);
        hold.control ??= node.get(Control);
      }
      touch.responders.push(hold);
      press(hold, true);
      let passed = false;
      for (const node of hold.nodes) {
        node.emit(
          'down',
          touchAt(world, () => {
            passed = true;
          }),
        );
      }
      if (!passed) {
        touch.unhandled = false;
        break;
      }
    }
    emitOnScreen('down', touch);
  },

  move(world: Point, id = 0): void {
    if (finger?.id !== id) return;
    const touch = finger;
    touch.at = world;
    pointer.cancelHidden();
    if (!drag(touch)) {
      for (const hold of touch.responders) {
        for (const node of hold.nodes) node.emit('move', touchAt(world));
        if (hold.control) press(hold, isOver(hold.control.node, world));
      }
    }
    emitOnScreen('move', touch);
  },

  up(world: Point, id = 0): void {
    if (finger?.id !== id) return;
    const touch = finger;
    touch.at = world;
    pointer.cancelHidden();
    for (const hold of touch.responders) cancelUnless(hold, world, node => isOver(node, world));
    finger = undefined;
    const tapped: Control[] = [];
    for (const hold of touch.responders) {
      const { control, nodes } = hold;
      if (control && !touch.dragging) tapped.push(control);
      press(hold, false);
      for (const node of nodes) node.emit('up', touchAt(world));
    }
    for (const control of tapped) {
      if (!control.enabled || !control.node.shown) continue;
      guard(
        () => `tap on ${control.node.path}`,
        () => control.onTap?.(touchAt(world)),
      );
    }
    emitOnScreen('up', touch);
  },

  /** The system took the touch away. */
  cancel(id = finger?.id): void {
    if (!finger || finger.id !== id) return;
    const touch = finger;
    for (const hold of touch.responders) cancelUnless(hold, touch.at, () => false);
    finger = undefined;
    emitOnScreen('up', touch);
  },

  /** What was hidden or destroyed meanwhile loses the touch. */
  cancelHidden(): void {
    if (finger) for (const hold of finger.responders) cancelUnless(hold, finger.at, node => node.shown);
  },
};

/** Lets a control drag; true while one does. */
function drag(touch: Finger): boolean {
  const { from, at } = touch;
  if (touch.dragging) {
    touch.responders[0]?.control?.onDrag?.(from, at);
    return true;
  }
  for (const hold of touch.responders) {
    for (const node of hold.nodes) {
      const control = node.get(Control);
      if (!control?.enabled || !control.onDrag?.(from, at)) continue;
      for (const other of touch.responders) cancelUnless(other, at, n => n === node);
      touch.responders = [{ nodes: [node], control, pressed: true }];
      touch.dragging = true;
      return true;
    }
  }
  return false;
}
