import type { Component } from './component';
import type { SceneNode } from './node';
import { drawing } from './painter';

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

/** A symbol, as the components of the game use all sorts of names. */
export const life = Symbol('life');

/** Called before the loads, and again whenever the space that the node stands in may have changed. */
export const fit = Symbol('fit');

type Callback = 'onLoad' | 'onEnable' | 'start' | 'onDisable' | 'onDestroy';

const starting = new Set<Component>();
const updating = new Set<Component>();

export const reports = {
  error: (error: unknown, where: string): void => console.error(`${where}:`, error),
  destroyed: new Set<(component: Component) => void>(),
};

/** Runs a callback of the game; its error is reported and goes no further. */
export function guard(where: () => string, run: () => void): void {
  try {
    run();
  } catch (error) {
    reports.error(error, where());
  }
}

function call(component: Component, callback: Callback): void {
  if (component[callback]) {
    guard(
      () => `${component.constructor.name}.${callback} on ${component.node.path}`,
      () => component[callback]?.(),
    );
  }
}

/** Trees whose load pass is running: flags set inside them only count afterwards. */
const loading: (readonly SceneNode[])[] = [];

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
  node.inScene = true;
  node.changed();
  for (const component of node.components) {
    if (node.inScene) loadComponent(component);
  }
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

/** A component added to a node of the scene. */
export function join(component: Component): void {
  component[fit]?.();
  loadComponent(component);
  settleComponent(component);
}

/** Calls back what came to show or to hide in the subtree. */
export function settle(node: SceneNode): void {
  if (!isLoading(node)) settleTree(node);
}

function settleTree(node: SceneNode): void {
  for (const component of node.components) turn(component);
  for (const child of node.children) settleTree(child);
}

export function settleComponent(component: Component): void {
  if (!isLoading(component.node)) turn(component);
}

function isLoading(node: SceneNode): boolean {
  if (loading.length === 0) return false;
  for (let at: SceneNode | undefined = node; at; at = at.parent) {
    if (loading.some(trees => trees.includes(at!))) return true;
  }
  return false;
}

function turn(component: Component): void {
  const state = component[life];
  const on = state.enabled && state.loaded && component.node.shown;
  if (on === state.on) return;
  state.on = on;
  if (on) {
    if (state.started) resume(component);
    else if (component.start || component.update) starting.add(component);
    call(component, 'onEnable');
  } else {
    starting.delete(component);
    updating.delete(component);
    call(component, 'onDisable');
  }
}

function resume(component: Component): void {
  if (component.update) updating.add(component);
}

/** Takes a tree out of the scene; it may come back. */
export function detach(tree: SceneNode): void {
  if (!tree.inScene) return;
  leave(tree);
  drawing.painter.dropped(tree);
  settleTree(tree);
}

function leave(node: SceneNode): void {
  node.inScene = false;
  for (const child of node.children) leave(child);
}

export function destroyTrees(trees: readonly SceneNode[]): void {
  for (const tree of trees) detach(tree);
  const gone: Component[] = [];
  for (const tree of trees) bury(tree, gone);
  report(gone);
}

function bury(node: SceneNode, gone: Component[]): void {
  for (const component of node.components) buryComponent(component, gone);
  for (const child of node.children) bury(child, gone);
  node.alive = false;
}

function buryComponent(component: Component, gone: Component[]): void {
  const state = component[life];
  if (state.loaded) {
    state.loaded = false;
    call(component, 'onDestroy');
  }
  if (state.alive) {
    state.alive = false;
    gone.push(component);
  }
}

/** Ends one component of a living node. */
export function destroyComponent(component: Component): void {
  const gone: Component[] = [];
  component[life].enabled = false;
  turn(component);
  buryComponent(component, gone);
  report(gone);
}

function report(gone: readonly Component[]): void {
  for (const component of gone) {
    for (const told of reports.destroyed) {
      guard(
        () => `after the end of ${component.constructor.name}`,
        () => told(component),
      );
    }
  }
}

/** What was enabled since the last frame starts, and what that enables too. */
export function startAll(): void {
  for (const component of starting) {
    starting.delete(component);
    const state = component[life];
    state.started = true;
    call(component, 'start');
    if (state.on) resume(component);
  }
}

export function updateAll(dt: number): void {
  for (const component of updating) {
    guard(
      () => `${component.constructor.name}.update on ${component.node.path}`,
      () => component.update?.(dt),
    );
  }
}
