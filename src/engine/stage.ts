import { advanceAnimations } from './animate';
import { app } from './app';
import { assets, type Picture } from './assets';
import { advanceClips } from './clips';
import { clock } from './clock';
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
import { loadAll, loadInTurn, picturesBelow, picturesIn } from './scenePictures';
import { advanceTimers, beginFrame } from './timers';
import { onScreen, pointer, type TouchInfo, type TouchKind } from './touch';

interface Request {
  readonly name: string;
  readonly launched: (() => void)[];
  ready: boolean;
}

/** Seconds between the start of a scene and the loading of its fonts and remaining images. */
const LATER = 0.5;
/** Maximum time to wait for the images and fonts of a node, in seconds. */
const PATIENCE = 5;

interface Preload {
  all?: boolean;
  progress?(done: number, total: number): void;
}

/** The prefabs and images that are visible when a scene starts. */
type FirstView = readonly (Prefab | Picture)[];

let scenes: Readonly<Record<string, Prefab>> = {};
let firstViews: Readonly<Record<string, FirstView>> = {};
let fontFolders: Readonly<Record<string, string>> = {};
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

/** Loads the fonts of a scene. If this fails, the browser uses a system font. */
async function loadFonts(name: string): Promise<void> {
  const folder = fontFolders[name];
  if (folder) await assets.loadFolder(folder).catch(console.error);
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
  clock.after(LATER, () => {
    if (current !== name) return;
    loadFonts(name);
    if (firstViews[name]) loadInTurn(picturesIn(sceneOf(name)));
  });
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
   * are loaded. `fonts` contains the folder with the fonts of each scene, which are loaded later.
   */
  scenes(
    all: Readonly<Record<string, Prefab>>,
    first: Readonly<Record<string, FirstView>> = {},
    fonts: Readonly<Record<string, string>> = {},
  ): void {
    scenes = all;
    firstViews = first;
    fontFolders = fonts;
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
   * Loads the images that a scene needs to start. If `all` is true, also loads the scene's fonts and other
   * images. Ignores files that fail to load.
   */
  async preload(name: string, { all = false, progress }: Preload = {}): Promise<void> {
    const pictures = all ? picturesIn(sceneOf(name)) : firstPictures(name);
    await Promise.all([loadAll(pictures, progress), all && loadFonts(name)]);
  },

  /**
   * Loads all images below a node, and the fonts of the scene. Resolves even if some of them fail to load or take
   * too long.
   */
  loadContent(node: SceneNode): Promise<void> {
    return new Promise(done => {
      const timeout = clock.after(PATIENCE, done);
      Promise.all([loadFonts(current), loadAll(picturesBelow(node))]).then(() => {
        timeout.stop();
        done();
      });
    });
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
