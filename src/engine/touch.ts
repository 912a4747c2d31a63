import { Control } from './controls';
import { isSecondTapOnHidden, rememberTap } from './doubleTap';
import { Drawable, MaskShape } from './drawables';
import { guard } from './lifecycle';
import { Listeners } from './listeners';
import { applyInverse, type Point } from './matrix';
import { roots, type SceneNode } from './node';

export type TouchKind = 'down' | 'move' | 'up' | 'cancel';
export type NodeEvent = TouchKind | 'click' | 'toggle';

export interface TouchInfo {
  /** Position of the finger in world coordinates. */
  world: Point;
  /** Lets the nodes behind the touched node receive the touch, too. Works only in `down` listeners. */
  pass(): void;
}

// hit testing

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
 * Searches `node` and its descendants, front to back, for nodes under `point`. Calls `found` for each of them
 * until `found` returns true. `found` receives the node that takes the touch: the node under the point or, if
 * that node takes no touches, its closest ancestor that does.
 *
 * `point` is in the coordinates of the parent of `node`. `outerTarget` is the closest ancestor of `node` that
 * takes touches.
 */
function hitTest(
  node: SceneNode,
  point: Point,
  outerTarget: SceneNode | undefined,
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
  const target = own ? node : outerTarget;
  for (let i = node.children.length; i-- > 0; ) {
    if (hitTest(node.children[i]!, local, target, found)) return true;
  }
  return (own || drawn) && contains(node, local) && found(target);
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

/** Whether a point is on a node or on one of its descendants. */
function isOver(node: SceneNode, world: Point): boolean {
  return hitTest(node, node.parent?.toLocal(world) ?? world, undefined, () => true);
}

// the current touch

/** A touched node and its ancestors. All of them receive the events of the touch. */
interface ResponderChain {
  /** The nodes that received `down`, innermost first. */
  nodes: SceneNode[];
  /** The control on the touched node, or on its closest ancestor that has one. */
  control?: Control;
  pressed: boolean;
}

interface Finger {
  readonly id: number;
  readonly from: Point;
  at: Point;
  chains: ResponderChain[];
  /** True if no node took the touch. The screen's listeners then receive it. */
  unhandled: boolean;
  /** True if a control has taken over the touch and follows the finger. */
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

/** Cancels the touch for each node for which `test` returns false. */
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

/** Entry point for touches. The game follows one finger at a time, and ignores all other fingers. */
export const pointer = {
  down(world: Point, id = 0): void {
    // If the first tap of a double tap has hidden a node, the second tap must not hit the node behind it.
    if (finger || isSecondTapOnHidden(world)) return;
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

  /** Ends the touch while the finger is still down, for example when a system gesture takes over. */
  cancel(id = finger?.id): void {
    if (!finger || finger.id !== id) return;
    const touch = finger;
    for (const chain of touch.chains) cancelUnless(chain, touch.at, () => false);
    finger = undefined;
    emitOnScreen('up', touch);
  },

  /** Cancels the touch for nodes that have been hidden or destroyed since the touch began. */
  cancelHidden(): void {
    if (finger) for (const chain of finger.chains) cancelUnless(chain, finger.at, node => node.shown);
  },
};

/** Calls `onDrag` on the touched controls. Returns whether one of these controls has taken over the touch. */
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
