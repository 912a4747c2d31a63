import type { Component } from './component';
import { Pin, type Side } from './layout';
import type { Point } from './matrix';
import { type Class, SceneNode } from './node';
import type { TouchInfo } from './touch';

/** Represents a node, a component or a handler in scene data. `build` inserts the real object. */
export class Ref<out T> {
  /** Exists only for type checking. */
  declare readonly target: T;

  constructor(readonly resolve: (root: SceneNode) => unknown) {}
}

/** A vertical position, given as the distance from an edge of the parent. */
export interface Edge {
  readonly edge: 'top' | 'bottom';
  readonly distance: number;
  readonly rise: number;
}

/** The type of a field in scene data. A `Ref` represents a node, a component or a handler. */
export type Saved<V> = V extends SceneNode | Component
  ? Ref<V>
  : V extends Prefab | string | number | boolean | null | undefined
    ? V
    : V extends (...args: never[]) => unknown
      ? Ref<V>
      : V extends readonly (infer E)[]
        ? readonly Saved<E>[]
        : { [K in keyof V]: Saved<V[K]> } | V | Ref<V>;

type FieldName<T> = {
  [K in keyof T]-?: K extends Exclude<keyof Component, 'enabled'>
    ? never
    : NonNullable<T[K]> extends (...args: never[]) => unknown
      ? never
      : K;
}[keyof T];

export type Fields<T> = { readonly [K in FieldName<T>]?: Saved<T[K]> };

export interface Part {
  readonly kind: new () => Component;
  readonly fields: object;
}

export interface NodeData {
  readonly name?: string;
  readonly active?: boolean;
  readonly pos?: readonly [x: number, y: number | Edge];
  readonly size?: readonly [width: number, height: number];
  /** Keeps the node as large as its parent. */
  readonly fill?: boolean;
  readonly anchor?: readonly [x: number, y: number];
  readonly scale?: number | readonly [x: number, y: number];
  readonly angle?: number;
  readonly angleY?: number;
  readonly opacity?: number;
  readonly with?: readonly Part[];
  readonly children?: readonly (NodeData | Use | Prefab)[];
}

export interface Overrides extends NodeData {
  /** Changes to descendants, by path. */
  readonly at?: Readonly<Record<string, NodeData>>;
}

/** A prefab inside another prefab, with overrides. */
export class Use {
  constructor(
    readonly of: Prefab,
    readonly overrides: Overrides,
  ) {}
}

/**
 * A reusable tree of nodes. Paths in the data, such as those in `ref` and `call`, start at the root of the
 * prefab.
 */
export class Prefab {
  constructor(readonly root: NodeData | Use) {}
}

export function prefab(root: NodeData | Use): Prefab {
  return new Prefab(root);
}

export function use(of: Prefab, overrides: Overrides = {}): Use {
  return new Use(of, overrides);
}

/** A component with the values of its fields. */
export function part<T extends Component>(kind: new () => T, fields: Fields<T> = {}): Part {
  return { kind, fields };
}

export function ref(path: string): Ref<SceneNode>;
export function ref<T>(path: string, kind: Class<T>): Ref<T>;
export function ref<T>(path: string, kind?: Class<T>): Ref<SceneNode | T> {
  return new Ref(root => (kind ? partAt(root, path, kind) : nodeAt(root, path)));
}

/** Creates a handler that calls a method of the component at a path. */
export function call<T extends Record<M, (touch: TouchInfo) => void>, M extends keyof T>(
  path: string,
  kind: Class<T>,
  method: M,
): Ref<(touch: TouchInfo) => void> {
  return new Ref(root => {
    const component = partAt(root, path, kind);
    return (touch: TouchInfo) => component[method](touch);
  });
}

export function top(distance: number): Edge {
  return { edge: 'top', distance, rise: 0 };
}

/** On screens taller than 1920 design units, the node moves up by `rise` times the extra height. */
export function bottom(distance: number, rise = 0): Edge {
  return { edge: 'bottom', distance, rise };
}

function nodeAt(root: SceneNode, path: string): SceneNode {
  const node = path === '.' ? root : root.find(path);
  if (!node) throw new Error(`"${root.name}" has no node "${path}"`);
  return node;
}

function partAt<T>(root: SceneNode, path: string, kind: Class<T>): T {
  const component = nodeAt(root, path).get(kind);
  if (!component) throw new Error(`"${path}" of "${root.name}" has no ${kind.name}`);
  return component;
}

/** Fields that are set once the whole tree exists, because they may refer to any node in the tree. */
interface PendingFields {
  readonly component: Component;
  readonly fields: object;
}

/** Creates the nodes of a prefab. They do not belong to the scene yet. */
export function build({ root }: Prefab): SceneNode {
  const pending: PendingFields[] = [];
  const node = buildNode(root, pending);
  for (const { component, fields } of pending) Object.assign(component, resolveRefs(fields, node));
  return node;
}

function buildNode(data: NodeData | Use | Prefab, pending: PendingFields[]): SceneNode {
  if (data instanceof Prefab) return build(data);
  if (!(data instanceof Use)) return applyData(new SceneNode(), data, pending);
  const node = applyData(build(data.of), data.overrides, pending);
  for (const [path, changes] of Object.entries(data.overrides.at ?? {})) {
    applyData(nodeAt(node, path), changes, pending);
  }
  return node;
}

function applyData(node: SceneNode, data: NodeData, pending: PendingFields[]): SceneNode {
  const { name, active, size, anchor, scale, angle, angleY, opacity } = data;
  if (name !== undefined) node.name = name;
  if (active !== undefined) node.active = active;
  if (size) [node.width, node.height] = size;
  if (anchor) node.anchor = point(anchor);
  if (scale !== undefined) node.scale = point(typeof scale === 'number' ? [scale, scale] : scale);
  if (angle !== undefined) node.angle = angle;
  if (angleY !== undefined) node.angleY = angleY;
  if (opacity !== undefined) node.opacity = opacity;
  place(node, data);

  const existing = [...node.components];
  for (const { kind, fields } of data.with ?? []) {
    const at = existing.findIndex(component => component.constructor === kind);
    const component = at < 0 ? node.add(kind) : existing.splice(at, 1)[0]!;
    pending.push({ component, fields });
  }
  for (const child of data.children ?? []) node.addChild(buildNode(child, pending));
  return node;
}

function place(node: SceneNode, { pos, fill }: NodeData): void {
  if (fill !== undefined) pinTo(node, fill ? ['left', 'right', 'bottom', 'top'] : []);
  if (!pos) return;
  const [x, y] = pos;
  if (typeof y !== 'number') {
    // The y coordinate is relative to the parent's edge until `Pin` lays out the node.
    node.position = { x, y: y.edge === 'top' ? -y.distance : y.distance };
    pinTo(node, [y.edge], y.rise);
  } else {
    node.position = { x, y };
    const pin = node.get(Pin);
    if (pin?.top === undefined || pin.bottom === undefined) pinTo(node, []);
  }
}

function pinTo(node: SceneNode, sides: readonly Side[], rise = 0): void {
  const pin = node.get(Pin);
  if (pin || sides.length > 0) (pin ?? node.add(Pin)).pin(sides, rise);
}

function point([x, y]: readonly [number, number]): Point {
  return { x, y };
}

/** Resolves references. Copies arrays and plain objects, so that no two components share them. */
function resolveRefs(value: unknown, root: SceneNode): unknown {
  if (value instanceof Ref) return value.resolve(root);
  if (Array.isArray(value)) return value.map(item => resolveRefs(item, root));
  if (typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype) {
    return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, resolveRefs(item, root)]));
  }
  return value;
}
