import type { Component } from './component';
import type { SceneNode } from './node';
import { drawing } from './painter';

/** What only the engine writes. A symbol, as the components of the game use all sorts of names. */
export const internal = Symbol('internal');

/** Where a component stands in its life. */
export class ComponentState {
  /** Its own flag. */
  enabled = true;
  loaded = false;
  /** Between `onEnable` and `onDisable`. */
  active = false;
  started = false;
  alive = true;
}

/** Where a node stands in the tree. */
export class NodeState {
  parent?: SceneNode;
  /** Lists are never changed but replaced: loops over them may add and remove. */
  children: readonly SceneNode[] = [];
  components: readonly Component[] = [];
  /** Shown or not. */
  inScene = false;
  alive = true;
}

/** Called before the loads, and again when the space in which the node stands may have changed. */
export const relayout = Symbol('relayout');

export const hooks = {
  error: (error: unknown, where: string): void => console.error(`${where}:`, error),
  destroyed: new Set<(component: Component) => void>(),
};

/** Runs a callback of the game; its error is reported and goes no further. */
export function guard(where: () => string, run: () => void): void {
  try {
    run();
  } catch (error) {
    hooks.error(error, where());
  }
}

type Callback = 'onLoad' | 'onEnable' | 'start' | 'update' | 'onDisable' | 'onDestroy';

function call(component: Component, callback: Callback, dt = 0): void {
  try {
    component[callback]?.(dt);
  } catch (error) {
    hooks.error(error, `${component.constructor.name}.${callback} on ${component.node.path}`);
  }
}

// entering the scene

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
export function attachTrees(trees: readonly SceneNode[]): void {
  for (const tree of trees) relayoutTree(tree);
  loading.push(trees);
  for (const tree of trees) load(tree);
  loading.pop();
  for (const tree of trees) refreshActive(tree);
}

export function relayoutTree(node: SceneNode): void {
  for (const component of node.components) component[relayout]?.();
  for (const child of node.children) relayoutTree(child);
}

function load(node: SceneNode): void {
  node[internal].inScene = true;
  for (const component of node.components) if (node.inScene) loadComponent(component);
  for (const child of node.children) {
    if (node.inScene && child.parent === node && !child.inScene) load(child);
  }
}

function loadComponent(component: Component): void {
  const state = component[internal];
  if (state.loaded || !state.alive) return;
  state.loaded = true;
  call(component, 'onLoad');
}

/** A component came to a node of the scene. */
export function attachComponent(component: Component): void {
  component[relayout]?.();
  loadComponent(component);
  refreshComponentActive(component);
}

// showing and hiding

/** Calls `onEnable` and `onDisable` where something in a tree came to show or to hide. */
export function refreshActive(node: SceneNode): void {
  if (!isLoading(node)) enableOrDisableTree(node);
}

export function refreshComponentActive(component: Component): void {
  if (!isLoading(component.node)) enableOrDisable(component);
}

function enableOrDisableTree(node: SceneNode): void {
  for (const component of node.components) enableOrDisable(component);
  for (const child of node.children) enableOrDisableTree(child);
}

function enableOrDisable(component: Component): void {
  const state = component[internal];
  const active = state.alive && state.enabled && state.loaded && component.node.shown;
  if (active === state.active) return;
  state.active = active;
  if (active) {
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
    const state = component[internal];
    state.started = true;
    call(component, 'start');
    if (state.active && component.update) updating.add(component);
  }
}

export function updateAll(dt: number): void {
  // A copy: one that hides and shows itself meanwhile is not called again.
  for (const component of [...updating]) if (component[internal].active) call(component, 'update', dt);
}

// leaving the scene

/** Takes a tree out of the scene; it may come back. */
export function detachTree(tree: SceneNode): void {
  if (tree.inScene) for (const component of removeFromScene(tree, false)) enableOrDisable(component);
}

/** Ends trees that were taken out of the lists of their siblings. */
export function destroyTrees(trees: readonly SceneNode[]): void {
  endComponents(trees.flatMap(tree => removeFromScene(tree, true)));
}

/** Ends one component; its node lives on. */
export function destroyComponent(component: Component): void {
  const { node } = component;
  const state = node[internal];
  state.components = state.components.filter(c => c !== component);
  node.invalidate();
  endComponents([component]);
}

/** Gives the components of the tree, in its order. */
function removeFromScene(node: SceneNode, forGood: boolean, components: Component[] = []): Component[] {
  const state = node[internal];
  if (state.inScene) drawing.painter.release(node);
  state.inScene = false;
  if (forGood) state.alive = false;
  components.push(...state.components);
  for (const child of state.children) removeFromScene(child, forGood, components);
  return components;
}

/** First they count as dead: whatever their last callbacks do, nothing brings them back. */
function endComponents(gone: readonly Component[]): void {
  for (const component of gone) component[internal].alive = false;
  for (const component of gone) enableOrDisable(component);
  for (const component of gone) if (component[internal].loaded) call(component, 'onDestroy');
  for (const component of gone) {
    for (const listener of hooks.destroyed) {
      guard(
        () => `After the end of ${component.constructor.name}`,
        () => listener(component),
      );
    }
  }
}
