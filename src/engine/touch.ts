import { Control } from './controls';
import { isMeantForHidden, rememberTap } from './doubleTap';
import { Drawable, MaskShape } from './drawables';
import { guard } from './lifecycle';
import { Listeners } from './listeners';
import { applyInverse, type Point } from './matrix';
import { roots, type SceneNode } from './node';

export type TouchKind = 'down' | 'move' | 'up' | 'cancel';
export type NodeEvent = TouchKind | 'click' | 'toggle';

export interface TouchInfo {
  /** Where the finger is, in the world. */
  world: Point;
  /** In a `down` listener: what lies behind gets the touch too. */
  pass(): void;
}

// what lies under a point

function isTarget(node: SceneNode): boolean {
  return node.hasTouchListeners || node.components.some(part => part instanceof Control && part.takesTouches);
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
  target: SceneNode | undefined,
  found: (target: SceneNode | undefined) => boolean,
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
  const nearest = own ? node : target;
  for (let i = node.children.length; i-- > 0; ) {
    if (hitTest(node.children[i]!, local, nearest, found)) return true;
  }
  return (own || drawn) && contains(node, local) && found(nearest);
}

/** The nodes that take touches at a point, front to back. */
export function targetsAt(world: Point): SceneNode[] {
  const targets = new Set<SceneNode>();
  for (let i = roots.all.length; i-- > 0; ) {
    hitTest(roots.all[i]!, world, undefined, target => {
      if (target) targets.add(target);
      return false;
    });
  }
  return [...targets];
}

/** Whether a point lies on a node or on something below it. */
function isOver(node: SceneNode, world: Point): boolean {
  return hitTest(node, node.parent?.toLocal(world) ?? world, undefined, () => true);
}

// one touch

/** A target of the touch with its ancestors: all of them hear of it. */
interface ResponderChain {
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
  chains: ResponderChain[];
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

function press(chain: ResponderChain, pressed: boolean): void {
  const { control } = chain;
  if (!control || chain.pressed === pressed || (pressed && !control.enabled)) return;
  chain.pressed = pressed;
  guard(
    () => `press on ${control.node.path}`,
    () => control.onPress?.(pressed),
  );
}

/** Takes the touch from the nodes that fail the test. */
function cancelUnless(chain: ResponderChain, at: Point, test: (node: SceneNode) => boolean): void {
  const cancelled = chain.nodes.filter(node => !test(node));
  if (cancelled.length === 0) return;
  chain.nodes = chain.nodes.filter(node => !cancelled.includes(node));
  if (chain.control && cancelled.includes(chain.control.node)) {
    press(chain, false);
    chain.control = undefined;
  }
  for (const node of cancelled) node.emit('cancel', touchAt(at));
}

/** The finger that the game follows: one at a time, others count for nothing until it lifts. */
export const pointer = {
  down(world: Point, id = 0): void {
    if (finger || isMeantForHidden(world)) return;
    const touch: Finger = { id, from: world, at: world, chains: [], unhandled: true, dragging: false };
    finger = touch;
    const isResponder = (node: SceneNode) => touch.chains.some(chain => chain.nodes.includes(node));
    for (const target of targetsAt(world)) {
      if (!target.shown || isResponder(target)) continue;
      const chain: ResponderChain = { nodes: [], pressed: false };
      for (let node: SceneNode | undefined = target; node; node = node.parent) {
        if (!isTarget(node) || isResponder(node)) continue;
        chain.nodes.push(node);
        chain.control ??= node.get(Control);
      }
      touch.chains.push(chain);
      press(chain, true);
      let passed = false;
      for (const node of chain.nodes) {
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
      for (const chain of touch.chains) {
        for (const node of chain.nodes) node.emit('move', touchAt(world));
        if (chain.control) press(chain, isOver(chain.control.node, world));
      }
    }
    emitOnScreen('move', touch);
  },

  up(world: Point, id = 0): void {
    if (finger?.id !== id) return;
    const touch = finger;
    touch.at = world;
    pointer.cancelHidden();
    for (const chain of touch.chains) cancelUnless(chain, world, node => isOver(node, world));
    finger = undefined;
    const tapped: Control[] = [];
    for (const chain of touch.chains) {
      const { control, nodes } = chain;
      if (control && !touch.dragging) tapped.push(control);
      press(chain, false);
      for (const node of nodes) node.emit('up', touchAt(world));
    }
    for (const control of tapped) {
      if (!control.enabled || !control.node.shown) continue;
      rememberTap(control.node, world);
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
    for (const chain of touch.chains) cancelUnless(chain, touch.at, () => false);
    finger = undefined;
    emitOnScreen('up', touch);
  },

  /** What was hidden or destroyed meanwhile loses the touch. */
  cancelHidden(): void {
    if (finger) for (const chain of finger.chains) cancelUnless(chain, finger.at, node => node.shown);
  },
};

/** Lets a control drag; true while one does. */
function drag(touch: Finger): boolean {
  const { from, at } = touch;
  if (touch.dragging) {
    touch.chains[0]?.control?.onDrag?.(from, at);
    return true;
  }
  for (const chain of touch.chains) {
    for (const node of chain.nodes) {
      const control = node.get(Control);
      if (!control?.enabled || !control.onDrag?.(from, at)) continue;
      for (const other of touch.chains) cancelUnless(other, at, n => n === node);
      touch.chains = [{ nodes: [node], control, pressed: true }];
      touch.dragging = true;
      return true;
    }
  }
  return false;
}
