import type { Component } from './component';
import type { SceneNode } from './node';
import { drawing } from './painter';

/** What only the engine writes. A symbol, as the components of the game use all sorts of names. */
export const life = Symbol('life');

/** Where a component stands in its life. */
export class Life {
  /** Its own flag. */
  enabled = true;
  loaded = false;
  /** Between `onEnable` and `onDisable`. */
  on = false;
  started = false;
  alive = true;
}

/** Where a node stands in the tree. */
export class Place {
  parent?: SceneNode;
  /** Lists are never changed but replaced: loops over them may add and remove. */
  children: readonly SceneNode[] = [];
  components: readonly Component[] = [];
  /** Shown or not. */
  inScene = false;
  alive = true;
}

/** Called before the loads, and again when the space in which the node stands may have changed. */
export const fit = Symbol('fit');

export const reports = {
  error: (error: unknown, where: string): void => console.error(`${where}:`, error),
  destroyed: new Set<(component: Component) => void>(),
};

/** Runs what the game hangs in; its error is reported and goes no further. */
export function guard(where: () => string, run: () => void): void {
  try {
    run();
  } catch (error) {
    reports.error(error, where());
  }
}

type Callback = 'onLoad' | 'onEnable' | 'start' | 'update' | 'onDisable' | 'onDestroy';

function call(component: Component, callback: Callback, dt = 0): void {
  try {
    component[callback]?.(dt);
  } catch (error) {
    reports.error(error, `${component.constructor.name}.${callback} on ${component.node.path}`);
  }
}

// coming

/** Trees whose load pass is running: flags set inside them count when it is over. */
const loading: (readonly SceneNode[])[] = [];

function isLoading(node: SceneNode): boolean {
  if (loading.length === 0) return false;
  for (let at: SceneNode | undefined = node; at; at = at.parent) {
    for (const trees of loading) if (trees.includes(at)) return true;
  }
  return false;
}

/** Brings trees into the scene as one: all loads come before all enables. */
export function attach(trees: readonly SceneNode[]): void {
  for (const tree of trees) fitTree(tree);
  loading.push(trees);
  for (const tree of trees) load(tree);
  loading.pop();
  for (const tree of trees) settle(tree);
}

export function fitTree(node: SceneNode): void {
  for (const component of node.components) component[fit]?.();
  for (const child of node.children) fitTree(child);
}

function load(node: SceneNode): void {
  node[life].inScene = true;
  for (const component of node.components) if (node.inScene) loadComponent(component);
  for (const child of node.children) {
    if (node.inScene && child.parent === node && !child.inScene) load(child);
  }
}

function loadComponent(component: Component): void {
  const state = component[life];
  if (state.loaded || !state.alive) return;
  state.loaded = true;
  call(component, 'onLoad');
}

/** A component came to a node of the scene. */
export function join(component: Component): void {
  component[fit]?.();
  loadComponent(component);
  settleComponent(component);
}

// showing and hiding

/** Calls back what came to show or to hide in a tree. */
export function settle(node: SceneNode): void {
  if (!isLoading(node)) turnTree(node);
}

export function settleComponent(component: Component): void {
  if (!isLoading(component.node)) turn(component);
}

function turnTree(node: SceneNode): void {
  for (const component of node.components) turn(component);
  for (const child of node.children) turnTree(child);
}

function turn(component: Component): void {
  const state = component[life];
  const on = state.alive && state.enabled && state.loaded && component.node.shown;
  if (on === state.on) return;
  state.on = on;
  if (on) {
    if (!state.started) starting.add(component);
    else if (component.update) updating.add(component);
    call(component, 'onEnable');
  } else {
    starting.delete(component);
    updating.delete(component);
    call(component, 'onDisable');
  }
}

// each frame

/** Enabled, and not yet started. */
const starting = new Set<Component>();
const updating = new Set<Component>();

/** In the order of enabling, with all that a start enables. */
export function startAll(): void {
  for (const component of starting) {
    starting.delete(component);
    const state = component[life];
    state.started = true;
    call(component, 'start');
    if (state.on && component.update) updating.add(component);
  }
}

export function updateAll(dt: number): void {
  // A copy: one that hides and shows itself meanwhile is not called again.
  for (const component of [...updating]) if (component[life].on) call(component, 'update', dt);
}

// going

/** Takes a tree out of the scene; it may come back. */
export function detach(tree: SceneNode): void {
  if (tree.inScene) for (const component of leave(tree, false)) turn(component);
}

/** Ends trees that were taken out of the lists of their siblings. */
export function destroyTrees(trees: readonly SceneNode[]): void {
  bury(trees.flatMap(tree => leave(tree, true)));
}

/** Ends one component; its node lives on. */
export function destroyComponent(component: Component): void {
  const { node } = component;
  const place = node[life];
  place.components = place.components.filter(c => c !== component);
  node.changed();
  bury([component]);
}

/** Gives the components of the tree, in its order. */
function leave(node: SceneNode, forGood: boolean, parts: Component[] = []): Component[] {
  const place = node[life];
  if (place.inScene) drawing.painter.dropped(node);
  place.inScene = false;
  if (forGood) place.alive = false;
  parts.push(...place.components);
  for (const child of place.children) leave(child, forGood, parts);
  return parts;
}

/** First they count as dead: whatever their last callbacks do, nothing brings them back. */
function bury(gone: readonly Component[]): void {
  for (const component of gone) component[life].alive = false;
  for (const component of gone) turn(component);
  for (const component of gone) if (component[life].loaded) call(component, 'onDestroy');
  for (const component of gone) {
    for (const told of reports.destroyed) {
      guard(
        () => `After the end of ${component.constructor.name}`,
        () => told(component),
      );
    }
  }
}
