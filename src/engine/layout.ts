import { display } from './app';
import { Component } from './component';
import { fit } from './lifecycle';
import type { SceneNode } from './node';

interface Edges {
  left: number;
  right: number;
  bottom: number;
  top: number;
}

type Side = keyof Edges;

/** The edges of what the node stands in, in the units of its position. */
function spaceOf({ parent }: SceneNode): Edges {
  if (!parent) return { left: 0, right: display.visible.width, bottom: 0, top: display.visible.height };
  const { width, height, anchor } = parent;
  return {
    left: -anchor.x * width,
    right: (1 - anchor.x) * width,
    bottom: -anchor.y * height,
    top: (1 - anchor.y) * height,
  };
}

/** A root node as large as the visible area. */
export class CanvasRoot extends Component {
  [fit](): void {
    const { width, height } = display.visible;
    this.node.width = width;
    this.node.height = height;
    this.node.position = { x: width / 2, y: height / 2 };
  }
}

/**
 * Ties edges of its node to those of the parent. They move by as much as the parent's, so that shifts made
 * by code stay. Until it first stands in the scene, the parent counts as a point.
 */
export class Pin extends Component {
  private readonly held = new Set<Side>();
  private space: Edges = { left: 0, right: 0, bottom: 0, top: 0 };

  hold(...sides: Side[]): void {
    for (const side of sides) this.held.add(side);
  }

  /** The distance from the parent's upper edge to that of the node; undefined while it is not tied. */
  get top(): number | undefined {
    return this.margin('top');
  }
  set top(margin: number | undefined) {
    this.tie('top', margin);
  }

  get bottom(): number | undefined {
    return this.margin('bottom');
  }
  set bottom(margin: number | undefined) {
    this.tie('bottom', margin);
  }

  get left(): number | undefined {
    return this.margin('left');
  }
  set left(margin: number | undefined) {
    this.tie('left', margin);
  }

  get right(): number | undefined {
    return this.margin('right');
  }
  set right(margin: number | undefined) {
    this.tie('right', margin);
  }

  [fit](): void {
    const old = this.space;
    this.space = spaceOf(this.node);
    this.follow(this.space.left - old.left, this.space.right - old.right, 'x');
    this.follow(this.space.bottom - old.bottom, this.space.top - old.top, 'y');
  }

  private margin(side: Side): number | undefined {
    if (!this.held.has(side)) return undefined;
    const { position, width, height, anchor } = this.node;
    switch (side) {
      case 'left':
        return position.x - anchor.x * width - this.space.left;
      case 'right':
        return this.space.right - position.x - (1 - anchor.x) * width;
      case 'bottom':
        return position.y - anchor.y * height - this.space.bottom;
      case 'top':
        return this.space.top - position.y - (1 - anchor.y) * height;
    }
  }

  private tie(side: Side, margin: number | undefined): void {
    if (margin === undefined) {
      this.held.delete(side);
      return;
    }
    this.held.add(side);
    const by = margin - (this.margin(side) ?? 0);
    if (side === 'left') this.follow(by, 0, 'x');
    else if (side === 'right') this.follow(0, -by, 'x');
    else if (side === 'bottom') this.follow(by, 0, 'y');
    else this.follow(0, -by, 'y');
  }

  /** Moves the tied edges of one axis; two of them stretch the node. */
  private follow(low: number, high: number, axis: 'x' | 'y'): void {
    const { node, held } = this;
    const lowHeld = held.has(axis === 'x' ? 'left' : 'bottom');
    const highHeld = held.has(axis === 'x' ? 'right' : 'top');
    const both = lowHeld && highHeld;
    const by = both ? low + node.anchor[axis] * (high - low) : lowHeld ? low : highHeld ? high : 0;
    if (by !== 0) node.position = { ...node.position, [axis]: node.position[axis] + by };
    if (both && axis === 'x') node.width += high - low;
    if (both && axis === 'y') node.height += high - low;
  }
}

/** The enabled ones, set before each drawing. */
const stacks = new Set<Stack>();

/** Lines up the active children of its node. */
export class Stack extends Component {
  axis: 'x' | 'y' = 'x';
  gap = 0;
  /** Children on each line; 0 = all. */
  perLine = 0;
  lineGap = 0;
  /** The node becomes as large as its content. */
  hug = false;

  onEnable(): void {
    stacks.add(this);
    this.arrange();
  }

  onDisable(): void {
    stacks.delete(this);
  }

  /** At once, for whoever needs the places before the next drawing. */
  arrange(): void {
    const nodes = this.node.children.filter(child => child.active);
    const { axis, node, gap } = this;
    const sizeOf = (child: SceneNode) => (axis === 'x' ? child.width : child.height);
    const length = nodes.reduce((sum, child) => sum + sizeOf(child) + gap, -gap);
    const down = axis === 'y';
    let at = down ? (1 - node.anchor.y) * length : -node.anchor.x * length;
    for (const child of nodes) {
      const size = sizeOf(child);
      const { position, anchor } = child;
      child.position = down
        ? { x: position.x, y: at - size * (1 - anchor.y) }
        : { x: at + size * anchor.x, y: position.y };
      at += down ? -(size + gap) : size + gap;
    }
  }
}

export function arrangeStacks(): void {
  for (const stack of stacks) stack.arrange();
}
