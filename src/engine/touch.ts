import { Control, IgnoreTouches } from './controls';
import { isSecondTapOnHidden, rememberTap } from './doubleTap';
import { Drawable, MaskShape } from './drawables';
import { guard } from './lifecycle';
import { Listeners } from './listeners';
import { applyInverse, type Point } from './matrix';
import { roots, type SceneNode } from './node';

export type TouchKind = 'down' | 'move' | 'up' | 'cancel';
export type NodeEvent = TouchKind | 'click' | 'toggle';

export interface TouchInfo {
  /** Identifies the finger as long as it is on the screen. */
  finger: number;
  /** Position of the finger in world coordinates. */
  world: Point;
  /** Lets the nodes behind the touched node receive the touch, too. Works only in `down` listeners. */
  pass(): void;
}

// hit testing

function isTarget(node: SceneNode): boolean {
  return node.hasTouchListeners || node.components.some(part => part instanceof Control && part.takesTouches);
}

function contains(node: SceneNode, { x, y }: Point): boolean {
  const { width, height, anchor } = node;
  const [left, top, right, bottom] = node.get(Control)?.touchMargin ?? [0, 0, 0, 0];
  return (
    x >= -anchor.x * width - left &&
    x < (1 - anchor.x) * width + right &&
    y >= -anchor.y * height - bottom &&
    y < (1 - anchor.y) * height + top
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

/** Whether a node ignores touches, because of an `IgnoreTouches` on the node or on one of its ancestors. */
export function ignoresTouches(node: SceneNode | undefined): boolean {
  if (!node) return false;
  return node.get(IgnoreTouches)?.on === true || ignoresTouches(node.parent);
}

/** Whether a point is on a node or on one of its descendants. */
function isOver(node: SceneNode, world: Point): boolean {
  return hitTest(node, node.parent?.toLocal(world) ?? world, undefined, () => true);
}

// the fingers on the screen

/** A touched node and its ancestors. All of them receive the events of the touch. */
interface ResponderChain {
  /** The nodes that received `down`, innermost first. */
  nodes: SceneNode[];
  /** The control that the finger can press, on the touched node or on its closest ancestor that has one. */
  control?: Control;
  pressed: boolean;
}

interface Finger {
  readonly id: number;
  readonly from: Point;
  at: Point;
  readonly chains: ResponderChain[];
  /** True if no node took the touch. The screen's listeners then receive it. */
  unhandled: boolean;
  /** The control that has taken over the touch and follows the finger. */
  dragged?: Control;
}

const screen = new Listeners();
const screenAlways = new Listeners();
const fingers = new Map<number, Finger>();

export function onScreen(kind: TouchKind, fn: (touch: TouchInfo) => void, always = false): () => void {
  return (always ? screenAlways : screen).add(kind, fn);
}

function infoOf({ id, at }: Finger, pass = () => {}): TouchInfo {
  return { finger: id, world: { ...at }, pass };
}

function emitOnScreen(kind: TouchKind, touch: Finger): void {
  const where = () => `${kind} on the screen`;
  if (touch.unhandled) screen.emit(kind, infoOf(touch), where);
  screenAlways.emit(kind, infoOf(touch), where);
}

const othersThan = (touch: Finger) => [...fingers.values()].filter(other => other !== touch);

/** Presses or releases a control. Does not press it if it is disabled or if another finger presses a control. */
function press(touch: Finger, chain: ResponderChain, pressed: boolean): void {
  const { control } = chain;
  if (!control || chain.pressed === pressed) return;
  const isBusy = () => othersThan(touch).some(other => other.chains.some(each => each.pressed));
  if (pressed && (!control.pressable || isBusy())) return;
  chain.pressed = pressed;
  guard(
    () => `press on ${control.node.path}`,
    () => control.onPress?.(pressed),
  );
}

function drop(touch: Finger): void {
  touch.dragged?.onDrop?.();
  touch.dragged = undefined;
}

/** Cancels the touch for each node for which `test` returns false. */
function cancelUnless(touch: Finger, test: (node: SceneNode) => boolean): void {
  for (const chain of touch.chains) {
    const cancelled = chain.nodes.filter(node => !test(node));
    if (cancelled.length === 0) continue;
    chain.nodes = chain.nodes.filter(node => !cancelled.includes(node));
    if (chain.control && cancelled.includes(chain.control.node)) {
      press(touch, chain, false);
      chain.control = undefined;
    }
    if (touch.dragged && cancelled.includes(touch.dragged.node)) drop(touch);
    for (const node of cancelled) node.emit('cancel', infoOf(touch));
  }
}

/**
 * Entry point for touches. The fingers are independent of each other, except that only one finger at a time can
 * press a button.
 */
export const pointer = {
  down(world: Point, id = 0): void {
    // If the first tap of a double tap has hidden a node, the second tap must not hit the node behind it.
    if (fingers.has(id) || isSecondTapOnHidden(world)) return;
    const targets = targetsAt(world);
    if (ignoresTouches(targets[0])) return;
    const touch: Finger = { id, from: world, at: world, chains: [], unhandled: true };
    fingers.set(id, touch);
    const isResponder = (node: SceneNode) => touch.chains.some(chain => chain.nodes.includes(node));
    for (const target of targets) {
      if (!target.shown || isResponder(target)) continue;
      const chain: ResponderChain = { nodes: [], pressed: false };
      for (let node: SceneNode | undefined = target; node; node = node.parent) {
        if (isTarget(node) && !isResponder(node)) chain.nodes.push(node);
      }
      const control = chain.nodes.map(node => node.get(Control)).find(Boolean);
      if (control?.pressable) chain.control = control;
      press(touch, chain, true);
      let passed = false;
      // While another finger presses a control, a touch on a second one has no effect.
      if (!chain.control || chain.pressed) {
        touch.chains.push(chain);
        if (chain.control) rememberTap(chain.control.node, world);
        const info = infoOf(touch, () => {
          passed = true;
        });
        for (const node of chain.nodes) {
          node.emit('down', info);
          if (!fingers.has(id)) return; // a listener has ended the touch
        }
      }
      if (!passed) {
        touch.unhandled = false;
        break;
      }
    }
    emitOnScreen('down', touch);
  },

  move(world: Point, id = 0): void {
    const touch = fingers.get(id);
    if (!touch) return;
    touch.at = world;
    cancelUnless(touch, node => node.shown);
    if (!drag(touch)) {
      for (const chain of touch.chains) {
        for (const node of chain.nodes) node.emit('move', infoOf(touch));
        if (chain.control) press(touch, chain, isOver(chain.control.node, world));
      }
    }
    emitOnScreen('move', touch);
  },

  up(world: Point, id = 0): void {
    const touch = fingers.get(id);
    if (!touch) return;
    touch.at = world;
    cancelUnless(touch, node => node.shown && isOver(node, world));
    fingers.delete(id);
    drop(touch);
    const tapped = touch.chains.flatMap(({ control, pressed }) => (control && pressed ? [control] : []));
    // This has to happen before the listeners run, because they may hide the control.
    for (const { node } of tapped) rememberTap(node, world);
    for (const chain of touch.chains) {
      press(touch, chain, false);
      for (const node of chain.nodes) node.emit('up', infoOf(touch));
    }
    for (const control of tapped) {
      if (!control.pressable || !control.node.shown) continue;
      guard(
        () => `tap on ${control.node.path}`,
        () => control.onTap?.(infoOf(touch)),
      );
    }
    emitOnScreen('up', touch);
  },

  /**
   * Ends the touch of a finger that is still down, for example when a system gesture takes over. Without `id`,
   * ends all touches.
   */
  cancel(id?: number): void {
    for (const touch of [...fingers.values()]) {
      if (id !== undefined && touch.id !== id) continue;
      cancelUnless(touch, () => false);
      fingers.delete(touch.id);
      emitOnScreen('up', touch);
    }
  },

  /** Cancels touches for nodes that have been hidden or destroyed since the touch began. */
  cancelHidden(): void {
    for (const touch of fingers.values()) cancelUnless(touch, node => node.shown);
  },
};

/** Calls `onDrag` on the touched controls. Returns whether one of these controls has taken over the touch. */
function drag(touch: Finger): boolean {
  for (const node of touch.chains.flatMap(chain => chain.nodes)) {
    const control = node.get(Control);
    if (!control?.enabled || !control.onDrag) continue;
    // The control follows one finger at a time. It can follow the next one when the first one has been lifted.
    const isDragged = othersThan(touch).some(other => other.dragged === control);
    if (!isDragged && !control.onDrag(touch.from, touch.at)) continue;
    // This has to happen before the listeners run, because they may end the touch.
    if (!isDragged) touch.dragged = control;
    cancelUnless(touch, other => other === node);
    return true;
  }
  return false;
}
