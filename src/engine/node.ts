import type { Component } from './component';
import { Drawable } from './drawables';
import {
  attachComponent,
  attachTrees,
  destroyTrees,
  detachTree,
  internal,
  NodeState,
  refreshActive,
  relayout,
} from './lifecycle';
import { Listeners } from './listeners';
import {
  apply,
  applyInverse,
  compose,
  type Matrix,
  multiply,
  type Point,
  type Rect,
  radians,
} from './matrix';
import { drawing } from './painter';
import type { NodeEvent, TouchInfo } from './touch';

/** Any class, including abstract ones. */
export type Class<T> = abstract new (...args: never[]) => T;

/** The root nodes of the scene, followed by the root nodes that persist across scenes. */
export const roots: { all: readonly SceneNode[] } = { all: [] };

/**
 * A node of the scene tree. World coordinates are in design units, from the lower left corner of the visible
 * area. Properties such as `position` return copies. A destroyed node ignores all changes.
 */
export class SceneNode {
  readonly [internal] = new NodeState();

  private _active = true;
  private _position: Point = { x: 0, y: 0 };
  private _size: Point = { x: 0, y: 0 };
  private _anchor: Point = { x: 0.5, y: 0.5 };
  private _scale: Point = { x: 1, y: 1 };
  private _angle = 0;
  private _angleY = 0;
  private _opacity = 255;
  private _matrix?: Matrix;
  private listeners?: Listeners;

  constructor(public name = '') {}

  // tree

  /** Undefined for root nodes. */
  get parent(): SceneNode | undefined {
    return this[internal].parent;
  }

  /** Each change creates a new list, so that a loop over the old list may add and remove children. */
  get children(): readonly SceneNode[] {
    return this[internal].children;
  }

  get components(): readonly Component[] {
    return this[internal].components;
  }

  get alive(): boolean {
    return this[internal].alive;
  }

  /** Whether the node belongs to the scene. Inactive nodes also belong to the scene. */
  get inScene(): boolean {
    return this[internal].inScene;
  }

  /** Position among the siblings. Later siblings are drawn on top. */
  get index(): number {
    return this.siblings.indexOf(this);
  }

  set index(index: number) {
    if (!this.alive || !this.siblings.includes(this)) return;
    const others = this.siblings.filter(n => n !== this);
    others.splice(index, 0, this);
    this.siblings = others;
  }

  private get siblings(): readonly SceneNode[] {
    return this.parent ? this.parent.children : roots.all;
  }

  private set siblings(nodes: readonly SceneNode[]) {
    const { parent } = this;
    if (parent) {
      parent[internal].children = nodes;
      parent.invalidate();
    } else roots.all = nodes;
  }

  /** Adds a node as a child, by default as the last one, and removes the node from its old parent. */
  addChild(child: SceneNode, index = Number.POSITIVE_INFINITY): void {
    if (!this.alive || !child.alive) return;
    for (let at: SceneNode | undefined = this; at; at = at.parent) {
      if (at === child) throw new Error(`${child.path} cannot be added to itself`);
    }
    const isNew = child.parent !== this;
    child.unlink();
    child[internal].parent = this;
    const nodes = [...this.children];
    nodes.splice(index, 0, child);
    child.siblings = nodes;
    if (!this.inScene) detachTree(child);
    else if (!child.inScene) attachTrees([child]);
    else if (isNew) {
      child.relayout();
      refreshActive(child);
    }
  }

  /** Removes the node from its parent. Unlike a destroyed node, it can be added again. */
  detach(): void {
    if (!this.alive) return;
    this.unlink();
    this[internal].parent = undefined;
    detachTree(this);
  }

  destroy(): void {
    if (!this.alive) return;
    this.unlink();
    destroyTrees([this]);
  }

  private unlink(): void {
    if (this.siblings.includes(this)) this.siblings = this.siblings.filter(n => n !== this);
  }

  private relayout(): void {
    for (const component of this.components) component[relayout]?.();
  }

  /** The names from the root to this node, for log messages. */
  get path(): string {
    return this.parent ? `${this.parent.path}/${this.name}` : this.name;
  }

  /** The descendant at a path such as "A/B". If siblings have the same name, the first one is used. */
  find(path: string): SceneNode | undefined {
    return findIn(this.children, path);
  }

  // visibility

  get active(): boolean {
    return this._active;
  }

  set active(on: boolean) {
    if (on === this._active || !this.alive) return;
    this._active = on;
    this.invalidate();
    if (this.inScene) refreshActive(this);
  }

  /** Whether the node is in the scene, and both the node and all its ancestors are active. */
  get shown(): boolean {
    if (!this.inScene) return false;
    for (let at: SceneNode | undefined = this; at; at = at.parent) if (!at._active) return false;
    return true;
  }

  // transform and appearance

  get position(): Point {
    return { x: this._position.x, y: this._position.y };
  }

  set position({ x, y }: Point) {
    if ((x === this._position.x && y === this._position.y) || !this.alive) return;
    this._position = { x, y };
    this.invalidate();
  }

  get worldPosition(): Point {
    return this.parent ? this.parent.toWorld(this._position) : this.position;
  }

  set worldPosition(point: Point) {
    this.position = this.parent ? this.parent.toLocal(point) : point;
  }

  get scale(): Point {
    return { x: this._scale.x, y: this._scale.y };
  }

  set scale({ x, y }: Point) {
    if ((x === this._scale.x && y === this._scale.y) || !this.alive) return;
    this._scale = { x, y };
    this.invalidate();
  }

  /** Rotation in degrees, counter-clockwise. */
  get angle(): number {
    return this._angle;
  }

  set angle(degrees: number) {
    if (degrees === this._angle || !this.alive) return;
    this._angle = degrees;
    this.invalidate();
  }

  /** Rotation about the vertical axis, in degrees. A rotated node looks narrower. */
  get angleY(): number {
    return this._angleY;
  }

  set angleY(degrees: number) {
    if (degrees === this._angleY || !this.alive) return;
    this._angleY = degrees;
    this.invalidate();
  }

  get width(): number {
    return this.get(Drawable)?.naturalSize()?.width ?? this._size.x;
  }

  set width(width: number) {
    this.resize(width, this._size.y);
  }

  get height(): number {
    return this.get(Drawable)?.naturalSize()?.height ?? this._size.y;
  }

  set height(height: number) {
    this.resize(this._size.x, height);
  }

  private resize(x: number, y: number): void {
    if ((x === this._size.x && y === this._size.y) || !this.alive) return;
    this._size = { x, y };
    this.invalidate();
    for (const child of this.children) child.relayout();
  }

  /** The point that `position` refers to: (0, 0) is the node's lower left corner, (1, 1) the upper right. */
  get anchor(): Point {
    return { x: this._anchor.x, y: this._anchor.y };
  }

  set anchor({ x, y }: Point) {
    if ((x === this._anchor.x && y === this._anchor.y) || !this.alive) return;
    this._anchor = { x, y };
    this.invalidate();
  }

  /** From 0 to 255. Applies to the whole subtree. */
  get opacity(): number {
    return this._opacity;
  }

  set opacity(opacity: number) {
    if (opacity === this._opacity || !this.alive) return;
    this._opacity = opacity;
    this.invalidate();
  }

  /** Marks the node for redrawing. Must be called after every change to the node's appearance. */
  invalidate(): void {
    this._matrix = undefined;
    if (this.inScene) drawing.changed.add(this);
  }

  // components

  add<T extends Component>(kind: new () => T): T {
    const component = new kind();
    component.node = this;
    if (!this.alive) {
      component[internal].alive = false;
      return component;
    }
    this[internal].components = [...this.components, component];
    this.invalidate();
    if (this.inScene) attachComponent(component);
    return component;
  }

  get<T>(kind: Class<T>): T | undefined {
    for (const component of this.components) if (component instanceof kind) return component;
    return undefined;
  }

  getAll<T>(kind: Class<T>): T[] {
    const found: T[] = [];
    for (const component of this.components) if (component instanceof kind) found.push(component);
    return found;
  }

  /** Searches this node, then its ancestors, and returns the first component of type `kind`. */
  closest<T>(kind: Class<T>): T | undefined {
    return this.get(kind) ?? this.parent?.closest(kind);
  }

  /** Searches this node and its descendants, depth first, and returns all components of type `kind`. */
  getAllBelow<T>(kind: Class<T>): T[] {
    const found = this.getAll(kind);
    for (const child of this.children) found.push(...child.getAllBelow(kind));
    return found;
  }

  // coordinates

  /** Transforms local coordinates, whose origin is the anchor, to the parent's coordinates. */
  get matrix(): Matrix {
    const { _position, _angle, _angleY, _scale } = this;
    this._matrix ??= compose(_position, _angle, _scale.x * Math.cos(radians(_angleY)), _scale.y);
    return this._matrix;
  }

  get worldMatrix(): Matrix {
    return this.parent ? multiply(this.parent.worldMatrix, this.matrix) : this.matrix;
  }

  toWorld(local: Point): Point {
    const point = apply(this.matrix, local);
    return this.parent ? this.parent.toWorld(point) : point;
  }

  toLocal(world: Point): Point {
    return applyInverse(this.matrix, this.parent ? this.parent.toLocal(world) : world);
  }

  /** The bounding box of this node and its active descendants, in world coordinates. */
  bounds(): Rect {
    const box = { left: Infinity, bottom: Infinity, right: -Infinity, top: -Infinity };
    this.extendBounds(box, this.worldMatrix);
    return { x: box.left, y: box.bottom, width: box.right - box.left, height: box.top - box.bottom };
  }

  private extendBounds(
    box: { left: number; bottom: number; right: number; top: number },
    matrix: Matrix,
  ): void {
    const { width, height, _anchor } = this;
    for (const x of [-_anchor.x * width, (1 - _anchor.x) * width]) {
      for (const y of [-_anchor.y * height, (1 - _anchor.y) * height]) {
        const corner = apply(matrix, { x, y });
        box.left = Math.min(box.left, corner.x);
        box.right = Math.max(box.right, corner.x);
        box.bottom = Math.min(box.bottom, corner.y);
        box.top = Math.max(box.top, corner.y);
      }
    }
    for (const child of this.children) {
      if (child._active) child.extendBounds(box, multiply(matrix, child.matrix));
    }
  }

  // touches

  on(kind: NodeEvent, fn: (touch: TouchInfo) => void, once = false): () => void {
    if (!this.alive) return () => {};
    this.listeners ??= new Listeners();
    return this.listeners.add(kind, fn, once);
  }

  /** Removes a listener. Without `fn`, removes all listeners for the event. */
  off(kind: NodeEvent, fn?: (touch: TouchInfo) => void): void {
    this.listeners?.remove(kind, fn);
  }

  get hasTouchListeners(): boolean {
    return this.listeners?.hasTouchListeners ?? false;
  }

  emit(kind: NodeEvent, touch: TouchInfo): void {
    this.listeners?.emit(kind, touch, () => `${kind} on ${this.path}`);
  }
}

export function findIn(nodes: readonly SceneNode[], path: string): SceneNode | undefined {
  const [name, ...rest] = path.split('/');
  const node = nodes.find(n => n.name === name);
  return rest.length === 0 ? node : node?.find(rest.join('/'));
}
