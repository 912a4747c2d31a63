import type { Component } from './component';
import { Drawable } from './drawables';
import { attach, destroyTrees, detach, fit, join, life, Place, settle } from './lifecycle';
import { Listeners } from './listeners';
import { apply, compose, type Matrix, multiply, type Point, type Rect, radians, unapply } from './matrix';
import { drawing } from './painter';
import type { NodeEvent, TouchInfo } from './touch';

/** A class, also an abstract one. */
export type Kind<T> = abstract new (...args: never[]) => T;

/** The root nodes of the scene, the kept ones last. */
export const roots: { all: readonly SceneNode[] } = { all: [] };

/**
 * A place in the tree. World units are those of the design, y up, from the lower left corner of what is visible.
 * Points are copied on reading and writing. A destroyed node keeps its last values.
 */
export class SceneNode {
  readonly [life] = new Place();

  private own = true;
  private at: Point = { x: 0, y: 0 };
  private size: Point = { x: 0, y: 0 };
  private pivot: Point = { x: 0.5, y: 0.5 };
  private stretch: Point = { x: 1, y: 1 };
  private turn = 0;
  private flip = 0;
  private alpha = 255;
  private cached?: Matrix;
  private listeners?: Listeners;

  constructor(public name = '') {}

  // tree

  /** None for root nodes. */
  get parent(): SceneNode | undefined {
    return this[life].parent;
  }

  /** Loops over it may add and remove. */
  get children(): readonly SceneNode[] {
    return this[life].children;
  }

  get components(): readonly Component[] {
    return this[life].components;
  }

  get alive(): boolean {
    return this[life].alive;
  }

  /** Shown or not. */
  get inScene(): boolean {
    return this[life].inScene;
  }

  /** Place among the siblings: later ones lie on top. */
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
      parent[life].children = nodes;
      parent.changed();
    } else roots.all = nodes;
  }

  /** Attaches or moves a node; without `index` to the end. */
  addChild(child: SceneNode, index = Number.POSITIVE_INFINITY): void {
    if (!this.alive || !child.alive) return;
    for (let at: SceneNode | undefined = this; at; at = at.parent) {
      if (at === child) throw new Error(`${child.path} cannot be put into itself`);
    }
    child.unlink();
    child[life].parent = this;
    const nodes = [...this.children];
    nodes.splice(index, 0, child);
    child.siblings = nodes;
    if (!this.inScene) detach(child);
    else if (!child.inScene) attach([child]);
    else {
      child.fit();
      settle(child);
    }
  }

  /** Detaches the node and keeps it alive. */
  detach(): void {
    if (!this.alive) return;
    this.unlink();
    this[life].parent = undefined;
    detach(this);
  }

  destroy(): void {
    if (!this.alive) return;
    this.unlink();
    destroyTrees([this]);
  }

  private unlink(): void {
    if (this.siblings.includes(this)) this.siblings = this.siblings.filter(n => n !== this);
  }

  private fit(): void {
    for (const component of this.components) component[fit]?.();
  }

  /** The names from the root to this node, for messages. */
  get path(): string {
    return this.parent ? `${this.parent.path}/${this.name}` : this.name;
  }

  /** The node at "A/B" below this one; the first child of each name. */
  find(path: string): SceneNode | undefined {
    return findIn(this.children, path);
  }

  // flags

  get active(): boolean {
    return this.own;
  }

  set active(on: boolean) {
    if (on === this.own || !this.alive) return;
    this.own = on;
    this.changed();
    if (this.inScene) settle(this);
  }

  /** In the scene, and active with all ancestors. */
  get shown(): boolean {
    if (!this.inScene) return false;
    for (let at: SceneNode | undefined = this; at; at = at.parent) if (!at.own) return false;
    return true;
  }

  // place and look

  get position(): Point {
    return { x: this.at.x, y: this.at.y };
  }

  set position({ x, y }: Point) {
    if ((x === this.at.x && y === this.at.y) || !this.alive) return;
    this.at = { x, y };
    this.changed();
  }

  /** The position in the world. */
  get world(): Point {
    return this.parent ? this.parent.toWorld(this.at) : this.position;
  }

  set world(point: Point) {
    this.position = this.parent ? this.parent.toLocal(point) : point;
  }

  get scale(): Point {
    return { x: this.stretch.x, y: this.stretch.y };
  }

  set scale({ x, y }: Point) {
    if ((x === this.stretch.x && y === this.stretch.y) || !this.alive) return;
    this.stretch = { x, y };
    this.changed();
  }

  /** Counter-clockwise degrees. */
  get angle(): number {
    return this.turn;
  }

  set angle(degrees: number) {
    if (degrees === this.turn || !this.alive) return;
    this.turn = degrees;
    this.changed();
  }

  /** Degrees about the vertical axis; drawn as a narrower node. */
  get angleY(): number {
    return this.flip;
  }

  set angleY(degrees: number) {
    if (degrees === this.flip || !this.alive) return;
    this.flip = degrees;
    this.changed();
  }

  get width(): number {
    return this.get(Drawable)?.ownSize()?.width ?? this.size.x;
  }

  set width(width: number) {
    this.resize(width, this.size.y);
  }

  get height(): number {
    return this.get(Drawable)?.ownSize()?.height ?? this.size.y;
  }

  set height(height: number) {
    this.resize(this.size.x, height);
  }

  private resize(x: number, y: number): void {
    if ((x === this.size.x && y === this.size.y) || !this.alive) return;
    this.size = { x, y };
    this.changed();
    for (const child of this.children) child.fit();
  }

  /** Share of the size that lies left of and below the position. */
  get anchor(): Point {
    return { x: this.pivot.x, y: this.pivot.y };
  }

  set anchor({ x, y }: Point) {
    if ((x === this.pivot.x && y === this.pivot.y) || !this.alive) return;
    this.pivot = { x, y };
    this.changed();
  }

  /** 0 to 255, for the whole subtree. */
  get opacity(): number {
    return this.alpha;
  }

  set opacity(opacity: number) {
    if (opacity === this.alpha || !this.alive) return;
    this.alpha = opacity;
    this.changed();
  }

  /** For whoever changed how the node looks: it is drawn anew. */
  changed(): void {
    this.cached = undefined;
    if (this.inScene) drawing.painter.changed(this);
  }

  // components

  add<T extends Component>(kind: new () => T): T {
    const component = new kind();
    component.node = this;
    if (!this.alive) {
      component[life].alive = false;
      return component;
    }
    this[life].components = [...this.components, component];
    this.changed();
    if (this.inScene) join(component);
    return component;
  }

  get<T>(kind: Kind<T>): T | undefined {
    for (const component of this.components) if (component instanceof kind) return component;
    return undefined;
  }

  getAll<T>(kind: Kind<T>): T[] {
    const found: T[] = [];
    for (const component of this.components) if (component instanceof kind) found.push(component);
    return found;
  }

  /** The nearest one, from this node upwards. */
  closest<T>(kind: Kind<T>): T | undefined {
    return this.get(kind) ?? this.parent?.closest(kind);
  }

  /** All of them on this node and below, depth first. */
  getAllBelow<T>(kind: Kind<T>): T[] {
    const found = this.getAll(kind);
    for (const child of this.children) found.push(...child.getAllBelow(kind));
    return found;
  }

  // space

  /** From the units of this node, whose origin is its anchor, to those of the parent. */
  get matrix(): Matrix {
    const { at, turn, flip, stretch } = this;
    this.cached ??= compose(at, turn, stretch.x * Math.cos(radians(flip)), stretch.y);
    return this.cached;
  }

  get worldMatrix(): Matrix {
    return this.parent ? multiply(this.parent.worldMatrix, this.matrix) : this.matrix;
  }

  toWorld(local: Point): Point {
    const point = apply(this.matrix, local);
    return this.parent ? this.parent.toWorld(point) : point;
  }

  toLocal(world: Point): Point {
    return unapply(this.matrix, this.parent ? this.parent.toLocal(world) : world);
  }

  /** The upright rectangle in the world round this node and its active descendants. */
  bounds(): Rect {
    const box = { left: Infinity, bottom: Infinity, right: -Infinity, top: -Infinity };
    this.surround(box, this.worldMatrix);
    return { x: box.left, y: box.bottom, width: box.right - box.left, height: box.top - box.bottom };
  }

  private surround(box: { left: number; bottom: number; right: number; top: number }, matrix: Matrix): void {
    const { width, height, pivot } = this;
    for (const x of [-pivot.x * width, (1 - pivot.x) * width]) {
      for (const y of [-pivot.y * height, (1 - pivot.y) * height]) {
        const corner = apply(matrix, { x, y });
        box.left = Math.min(box.left, corner.x);
        box.right = Math.max(box.right, corner.x);
        box.bottom = Math.min(box.bottom, corner.y);
        box.top = Math.max(box.top, corner.y);
      }
    }
    for (const child of this.children) {
      if (child.own) child.surround(box, multiply(matrix, child.matrix));
    }
  }

  // touches

  on(kind: NodeEvent, fn: (touch: TouchInfo) => void, once = false): () => void {
    if (!this.alive) return () => {};
    this.listeners ??= new Listeners();
    return this.listeners.add(kind, fn, once);
  }

  /** Without `fn`, all listeners of the kind. */
  off(kind: NodeEvent, fn?: (touch: TouchInfo) => void): void {
    this.listeners?.remove(kind, fn);
  }

  /** Whether it has listeners to touches. */
  get listens(): boolean {
    return this.listeners?.listens ?? false;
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
