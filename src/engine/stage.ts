import { advanceAnimations } from './animate';
import { app } from './app';
import type { Picture } from './assets';
import { advanceClips } from './clips';
import type { Component } from './component';
import { display } from './display';
import { arrangeStacks } from './layout';
import {
  attachTrees,
  destroyTrees,
  guard,
  hooks,
  internal,
  relayoutTree,
  startAll,
  updateAll,
} from './lifecycle';
import { findIn, roots, type SceneNode } from './node';
import { drawing } from './painter';
import { build, type Prefab } from './prefab';
import { loadAll, loadLater, picturesIn } from './scenePictures';
import { advanceTimers, beginFrame } from './timers';
import { onScreen, pointer, type TouchInfo, type TouchKind } from './touch';

interface Request {
  readonly name: string;
  readonly launched: (() => void)[];
  ready: boolean;
}

interface Preload {
  all?: boolean;
  progress?(done: number, total: number): void;
}

/** The prefabs and images that are visible when a scene starts. */
type FirstView = readonly (Prefab | Picture)[];

let scenes: Readonly<Record<string, Prefab>> = {};
let firstViews: Readonly<Record<string, FirstView>> = {};
let current = '';
let requests: Request[] = [];
let persistent = new WeakSet<SceneNode>();
let size = { ...display.visible };

function sceneOf(name: string): Prefab {
  const scene = scenes[name];
  if (!scene) throw new Error(`There is no scene "${name}"`);
  return scene;
}

/** The images that have to be loaded before a scene starts. */
function firstPictures(name: string): Set<Picture> {
  return picturesIn(firstViews[name] ?? sceneOf(name));
}

function switchScene({ name, launched }: Request): void {
  const kept = roots.all.filter(root => persistent.has(root));
  destroyTrees(roots.all.filter(root => !persistent.has(root)));
  const { children } = build(sceneOf(name));
  for (const root of children) root[internal].parent = undefined;
  roots.all = [...children, ...kept];
  current = name;
  attachTrees(children);
  for (const fn of launched) guard(() => `launch of "${name}"`, fn);
  if (firstViews[name]) loadLater(sceneOf(name));
}

app.onHide(() => pointer.cancel());

/** Updates the layout if the visible area has changed since the last frame. */
function updateLayout(): void {
  const { width, height } = display.visible;
  if (width === size.width && height === size.height) return;
  size = { ...display.visible };
  for (const root of roots.all) relayoutTree(root);
}

export const stage = {
  get sceneName(): string {
    return current;
  },

  /**
   * Registers the scenes by name. The children of each prefab's root become root nodes. A scene starts when
   * all its images are loaded or, if `first` contains an entry for the scene, when the images in this entry
   * are loaded.
   */
  scenes(all: Readonly<Record<string, Prefab>>, first: Readonly<Record<string, FirstView>> = {}): void {
    scenes = all;
    firstViews = first;
  },

  /**
   * Loads the images of another scene, and then switches to it. If `wait` is false, switches immediately, and
   * the images appear when they are loaded. `launched` runs after `onLoad` and `onEnable` of the new
   * components, but before `start`.
   */
  load(name: string, launched?: () => void, { wait = true } = {}): void {
    const last = requests.at(-1);
    if (last?.name === name) {
      if (launched) last.launched.push(launched);
      return;
    }
    const pictures = firstPictures(name);
    const request = { name, launched: launched ? [launched] : [], ready: !wait || pictures.size === 0 };
    requests.push(request);
    loadAll(pictures).then(() => {
      request.ready = true;
    });
  },

  /** Cancels a `load` that is still waiting for images. */
  cancelLoad(name: string): void {
    requests = requests.filter(request => request.name !== name);
  },

  /**
   * Loads the images that a scene needs to start. If `all` is true, loads the scene's other images, too.
   * Ignores images that fail to load.
   */
  preload(name: string, { all = false, progress }: Preload = {}): Promise<void> {
    return loadAll(all ? picturesIn(sceneOf(name)) : firstPictures(name), progress);
  },

  find(path: string): SceneNode | undefined {
    return findIn(roots.all, path);
  },

  /** Makes a root node survive scene changes. Adds the node if it is not in the scene yet. */
  keep(node: SceneNode): void {
    const isNew = !node.inScene;
    if (!node.alive || node.parent) {
      console.warn(`Only a root node can outlive its scene, not ${node.path}`);
      return;
    }
    persistent.add(node);
    const others = roots.all.filter(root => root !== node);
    roots.all = [...others, node];
    if (isNew) attachTrees([node]);
  },

  /** Advances the game by one frame of `dt` seconds and draws it. */
  frame(dt: number): void {
    beginFrame();
    if (requests[0]?.ready) switchScene(requests.shift()!);
    startAll();
    updateAll(dt);
    advanceTimers(dt);
    advanceAnimations(dt);
    advanceClips(dt);
    updateLayout();
    arrangeStacks();
    pointer.cancelHidden();
    drawing.painter.draw(roots.all, drawing.changed);
    drawing.changed.clear();
  },

  /**
   * Listens to touches that no node takes. If `all` is true, listens to every touch. Returns a function that
   * removes the listener.
   */
  onTouch(kind: TouchKind, fn: (touch: TouchInfo) => void, { all = false } = {}): () => void {
    return onScreen(kind, fn, all);
  },

  /** Calls `fn` for every component that is destroyed, even if it never entered the scene. */
  onDestroyed(fn: (component: Component) => void): void {
    hooks.destroyed.add(fn);
  },

  /** Receives errors thrown by the game's callbacks. */
  get onError(): (error: unknown, where: string) => void {
    return hooks.error;
  },

  set onError(fn: (error: unknown, where: string) => void) {
    hooks.error = fn;
  },
};

/** Empties the stage between tests. */
export function clearStage(): void {
  pointer.cancel();
  destroyTrees(roots.all);
  roots.all = [];
  requests = [];
  persistent = new WeakSet();
  current = '';
}
