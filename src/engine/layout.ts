import { Component } from './component';
import { display } from './display';
import { drawn } from './drawables';
import { relayout } from './lifecycle';
import type { Point } from './matrix';
import type { SceneNode } from './node';
import { drawing } from './painter';
import { fonts } from './textLayout';

type Axis = 'x' | 'y';

interface Edges {
  readonly left: number;
  readonly right: number;
  readonly bottom: number;
  readonly top: number;
}

export type Side = keyof Edges;

/** Height of the visible area on the shortest screens, in design units. */
const SHORTEST = 1920;

/** The direction from each edge towards the centre. */
const inward = { left: 1, right: -1, bottom: 1, top: -1 };

function edgesOf({ width, height, anchor }: SceneNode, at: Point): Edges {
  return {
    left: at.x - anchor.x * width,
    right: at.x + (1 - anchor.x) * width,
    bottom: at.y - anchor.y * height,
    top: at.y + (1 - anchor.y) * height,
  };
}

/** The edges of the node's parent. For a root node, the edges of the visible area. */
function spaceOf({ parent }: SceneNode): Edges {
  const { width, height } = display.visible;
  return parent ? edgesOf(parent, { x: 0, y: 0 }) : { left: 0, right: width, bottom: 0, top: height };
}

/** Keeps a root node as large as the visible area. */
export class CanvasRoot extends Component {
  [relayout](): void {
    const { width, height } = display.visible;
    this.node.width = width;
    this.node.height = height;
    this.node.position = { x: width / 2, y: height / 2 };
  }
}

/**
 * Pins edges of its node to the parent's edges. When an edge of the parent moves, the node's edge moves by
 * the same distance.
 */
export class Pin extends Component {
  private sides: ReadonlySet<Side> = new Set();
  private rise = 0;
  /** The parent's edges when the node was last laid out. */
  private space: Edges = { left: 0, right: 0, bottom: 0, top: 0 };

  /**
   * Pins the edges in `sides` at their current distances from the parent's edges. Releases all other edges.
   * On screens taller than 1920 design units, a pinned lower edge moves up by `rise` times the extra height.
   */
  pin(sides: Iterable<Side>, rise = 0): void {
    this.sides = new Set(sides);
    this.rise = rise;
  }

  /** Distance between the upper edges of parent and node. Undefined while the upper edge is not pinned. */
  get top(): number | undefined {
    return this.getMargin('top');
  }
  set top(margin: number | undefined) {
    this.setMargin('top', margin);
  }

  get bottom(): number | undefined {
    return this.getMargin('bottom');
  }
  set bottom(margin: number | undefined) {
    this.setMargin('bottom', margin);
  }

  get left(): number | undefined {
    return this.getMargin('left');
  }
  set left(margin: number | undefined) {
    this.setMargin('left', margin);
  }

  get right(): number | undefined {
    return this.getMargin('right');
  }
  set right(margin: number | undefined) {
    this.setMargin('right', margin);
  }

  [relayout](): void {
    const old = this.space;
    const edges = spaceOf(this.node);
    const now = {
      ...edges,
      bottom: edges.bottom + this.rise * Math.max(0, display.visible.height - SHORTEST),
    };
    this.space = now;
    this.moveEdges('x', now.left - old.left, now.right - old.right);
    this.moveEdges('y', now.bottom - old.bottom, now.top - old.top);
  }

  private getMargin(side: Side): number | undefined {
    if (!this.sides.has(side)) return undefined;
    return inward[side] * (edgesOf(this.node, this.node.position)[side] - this.space[side]);
  }

  private setMargin(side: Side, margin: number | undefined): void {
    const others = [...this.sides].filter(pinned => pinned !== side);
    this.pin(margin === undefined ? others : [...others, side]);
    if (margin === undefined) return;
    const shift = inward[side] * (margin - this.getMargin(side)!);
    if (side === 'left' || side === 'bottom') this.moveEdges(side === 'left' ? 'x' : 'y', shift, 0);
    else this.moveEdges(side === 'right' ? 'x' : 'y', 0, shift);
  }

  /** Moves the pinned edges along an axis. If both edges are pinned, the node changes its size. */
  private moveEdges(axis: Axis, low: number, high: number): void {
    const { node, sides } = this;
    const isLowPinned = sides.has(axis === 'x' ? 'left' : 'bottom');
    const isHighPinned = sides.has(axis === 'x' ? 'right' : 'top');
    const growth = isLowPinned && isHighPinned ? high - low : 0;
    const shift = isLowPinned ? low + node.anchor[axis] * growth : isHighPinned ? high : 0;
    if (growth !== 0) resize(node, axis, sizeOf(node, axis) + growth);
    if (shift !== 0) node.position = { ...node.position, [axis]: node.position[axis] + shift };
  }
}

/** Enlarges its node on screens that are taller than `from`, in proportion to the height. */
export class GrowWithScreen extends Component {
  from = SHORTEST;

  [relayout](): void {
    const scale = Math.max(1, display.visible.height / this.from);
    this.node.scale = { x: scale, y: scale };
  }
}

/** The active stacks, in the order in which they were enabled. */
const stacks = new Set<Stack>();

/**
 * Arranges the active children of its node from left to right (axis x) or from top to bottom (axis y). The
 * anchor of the node determines how the children are aligned.
 */
export class Stack extends Component {
  @drawn axis: Axis = 'x';
  @drawn gap = 0;
  /** Number of children per line. If 0, all children are in one line. */
  @drawn perLine = 0;
  @drawn lineGap = 0;
  /** Resizes the node to fit its children. */
  @drawn hug = false;

  onEnable(): void {
    stacks.add(this);
    this.arrange();
  }

  onDisable(): void {
    stacks.delete(this);
  }

  /** @internal */
  arrange(): void {
    const { node, axis, gap, perLine, lineGap } = this;
    const other = axis === 'x' ? 'y' : 'x';
    const children = node.children.filter(child => child.active);
    if (perLine === 0) {
      const length = this.line(children, axis, gap);
      if (this.hug) resize(node, axis, length);
      return;
    }
    const lines: SceneNode[][] = [];
    for (let at = 0; at < children.length; at += perLine) lines.push(children.slice(at, at + perLine));
    const longest = Math.max(0, ...lines.map(line => this.line(line, axis, gap)));
    const widths = lines.map(line => Math.max(...line.map(child => sizeOf(child, other))));
    const centres = spread(widths, lineGap, node.anchor[other], other);
    for (const [i, line] of lines.entries()) for (const child of line) centre(child, other, centres.at[i]!);
    if (this.hug) {
      resize(node, axis, longest);
      resize(node, other, centres.length);
    }
  }

  private line(children: readonly SceneNode[], axis: Axis, gap: number): number {
    const sizes = children.map(child => sizeOf(child, axis));
    const { at, length } = spread(sizes, gap, this.node.anchor[axis], axis);
    for (const [i, child] of children.entries()) centre(child, axis, at[i]!);
    return length;
  }
}

function sizeOf(node: SceneNode, axis: Axis): number {
  return axis === 'x' ? node.width : node.height;
}

function resize(node: SceneNode, axis: Axis, size: number): void {
  if (axis === 'x') node.width = size;
  else node.height = size;
}

/** Moves a node along an axis until its centre is at the given coordinate. */
function centre(node: SceneNode, axis: Axis, at: number): void {
  const { position, anchor } = node;
  position[axis] = at + (anchor[axis] - 0.5) * sizeOf(node, axis);
  node.position = position;
}

/** Places items in a line. Returns the centres of the items and the length of the line. */
function spread(sizes: readonly number[], gap: number, anchor: number, axis: Axis) {
  const length = sizes.reduce((sum, size) => sum + size + gap, sizes.length > 0 ? -gap : 0);
  const direction = axis === 'x' ? 1 : -1;
  let edge = axis === 'x' ? -anchor * length : (1 - anchor) * length;
  const at = sizes.map(size => {
    const centre = edge + (direction * size) / 2;
    edge += direction * (size + gap);
    return centre;
  });
  return { at, length };
}

let fontsVersion = 0;

/** Arranges the stacks that have changed since the last frame. */
export function arrangeStacks(): void {
  const haveFontsChanged = fontsVersion !== fonts.version;
  fontsVersion = fonts.version;
  const { changed } = drawing;
  // The inner stacks come first, because their size affects the outer stacks.
  for (const stack of [...stacks].reverse()) {
    const { node } = stack;
    if (haveFontsChanged || changed.has(node) || node.children.some(child => changed.has(child)))
      stack.arrange();
  }
}
