import { advanceAnimations } from './animate';
import type { Component } from './component';
import { arrangeStacks } from './layout';
import { attach, destroyTrees, guard, reports, startAll, updateAll } from './lifecycle';
import { findIn, roots, type SceneNode } from './node';
import { drawing } from './painter';
import { build, type Prefab } from './prefab';
import { advanceTimers, beginFrame } from './timers';
import type { TouchInfo, TouchKind } from './touch';

interface Request {
  name: string;
  launched: (() => void)[];
}

const kept = new Set<SceneNode>();
const requests: Request[] = [];
let known: Record<string, Prefab> = {};
let current = '';

function change({ name, launched }: Request): void {
  destroyTrees(roots.all.filter(root => !kept.has(root)));
  const scene = build(known[name]!);
  roots.all = [...scene.children, ...roots.all.filter(root => kept.has(root))];
  for (const root of scene.children) root.parent = undefined;
  current = name;
  attach(scene.children);
  for (const fn of launched) guard(() => `launch of "${name}"`, fn);
}

export const stage = {
  get sceneName(): string {
    return current;
  },

  scenes(all: Record<string, Prefab>): void {
    known = all;
  },

  load(name: string, launched?: () => void): void {
    requests.push({ name, launched: launched ? [launched] : [] });
  },

  preload(_name: string, progress: (done: number, total: number) => void, done: () => void): void {
    progress(0, 0);
    done();
  },

  find(path: string): SceneNode | undefined {
    return findIn(roots.all, path);
  },

  keep(node: SceneNode): void {
    kept.add(node);
  },

  frame(dt: number): void {
    beginFrame();
    const request = requests.shift();
    if (request) change(request);
    startAll();
    updateAll(dt);
    advanceTimers(dt);
    advanceAnimations(dt);
    arrangeStacks();
    drawing.count++;
    drawing.painter.draw(roots.all);
  },

  onTouch(_kind: TouchKind, _fn: (touch: TouchInfo) => void, _opts?: { all?: boolean }): () => void {
    return () => {};
  },

  onDestroyed(fn: (component: Component) => void): void {
    reports.destroyed.add(fn);
  },

  get onError(): (error: unknown, where: string) => void {
    return reports.error;
  },

  set onError(fn: (error: unknown, where: string) => void) {
    reports.error = fn;
  },
};
