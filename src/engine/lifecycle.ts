import type { Component } from './component';
import type { SceneNode } from './node';
import { drawing } from './painter';

/**
 * The key under which nodes and components keep the state that only the engine may change. A symbol cannot
 * clash with the game's own field names.
 */
export const internal = Symbol('internal');

export class ComponentState {
  /** The component's own setting, which does not depend on its node. */
  enabled = true;
  loaded = false;
  /** True between `onEnable` and `onDisable`. */
  active = false;
  started = false;
  alive = true;
}

export class NodeState {
  parent?: SceneNode;
  /** Each change creates a new list, so that a loop over the old list may add and remove children. */
  children: readonly SceneNode[] = [];
  /** Each change creates a new list. */
  components: readonly Component[] = [];
  inScene = false;
  alive = true;
}

/** Name of the method that lays out a node. It runs before `onLoad` and when the parent's size changes. */
export const relayout = Symbol('relayout');

export const hooks = {
  error: (error: unknown, where: string): void => console.error(`${where}:`, error),
  destroyed: new Set<(component: Component) => void>(),
};

/** Runs a callback of the game and reports its errors, so that the engine continues after an error. */
export function guard(where: () => string, run: () => void): void {
  try {
    run();
  } catch (error) {
    hooks.error(error, where());
  }
}

type Callback = 'onLoad' | 'onEnable' | 'start' | 'update' | 'onDisable' | 'onDestroy';

function call(component: Component, callback: Callback, dt = 0): void {
  guard(
    () => `${component.constructor.name}.${callback} on ${component.node.path}`,
    () => component[callback]?.(dt),
  );
}

// entering the scene

/** Trees whose `onLoad` callbacks are running. Their components are enabled after the last `onLoad`. */
const loading: (readonly SceneNode[])[] = [];

function isLoading(node: SceneNode): boolean {
  if (loading.length === 0) return false;
  for (let at: SceneNode | undefined = node; at; at = at.parent) {
    for (const trees of loading) if (trees.includes(at)) return true;
  }
  return false;
}

/** Adds trees to the scene. All `onLoad` callbacks run before the first `onEnable`. */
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

/** Starts the lifecycle of a component that was added to a node in the scene. */
export function attachComponent(component: Component): void {
  component[relayout]?.();
  loadComponent(component);
  refreshComponentActive(component);
}

// showing and hiding

/** Calls `onEnable` and `onDisable` on components of the tree that have become active or inactive. */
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

/** Active components whose `start` has not been called yet. */
const starting = new Set<Component>();
const updating = new Set<Component>();

/** Calls `start` on new components, including those that become active while the loop runs. */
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
  // The loop uses a copy. Otherwise, a component that disables and enables itself would be updated twice.
  for (const component of [...updating]) if (component[internal].active) call(component, 'update', dt);
}

// leaving the scene

/** Removes a tree from the scene. The tree can be added again. */
export function detachTree(tree: SceneNode): void {
  if (tree.inScene) for (const component of removeFromScene(tree, false)) enableOrDisable(component);
}

/** Destroys all nodes of the trees. The caller has to remove the trees from their parents. */
export function destroyTrees(trees: readonly SceneNode[]): void {
  endComponents(trees.flatMap(tree => removeFromScene(tree, true)));
}

/** Destroys a component, but not its node. */
export function destroyComponent(component: Component): void {
  const { node } = component;
  const state = node[internal];
  state.components = state.components.filter(c => c !== component);
  node.invalidate();
  endComponents([component]);
}

/** Marks all nodes of a tree as removed and, if `forGood` is true, as destroyed. Returns their components. */
function removeFromScene(node: SceneNode, forGood: boolean, components: Component[] = []): Component[] {
  const state = node[internal];
  if (state.inScene) drawing.painter.release(node);
  state.inScene = false;
  if (forGood) state.alive = false;
  components.push(...state.components);
  for (const child of state.children) removeFromScene(child, forGood, components);
  return components;
}

/** Marks all components as destroyed before the first callback runs, so that no callback can revive them. */
function endComponents(gone: readonly Component[]): void {
  for (const component of gone) component[internal].alive = false;
  for (const component of gone) enableOrDisable(component);
  for (const component of gone) if (component[internal].loaded) call(component, 'onDestroy');
  for (const component of gone) {
    for (const listener of hooks.destroyed) {
      guard(
        () => `onDestroyed listener for ${component.constructor.name}`,
        () => listener(component),
      );
    }
  }
}
