import type { Rect } from './matrix';

/** The visible part of the world in design units, and the part of it that no notch or bar covers. */
export const display: { visible: Rect; safe: Rect } = {
  visible: { x: 0, y: 0, width: 1080, height: 1920 },
  safe: { x: 0, y: 0, width: 1080, height: 1920 },
};

export type System = 'android' | 'browser' | 'macos' | 'other';

/** What the game runs on: `browser` is one on a desktop, `native` means inside the host application. */
export const device: { os: System; native: boolean } = { os: systemOf(globalThis.navigator), native: false };

function systemOf(navigator?: Navigator): System {
  const agent = navigator?.userAgent ?? '';
  if (/Android/.test(agent)) return 'android';
  return /iPhone|iPad|Mobile/.test(agent) ? 'other' : 'browser';
}

type Listener = () => void;

/** Adds a listener; the answer removes it. */
function listen(all: Set<Listener>, fn: Listener): () => void {
  all.add(fn);
  return () => all.delete(fn);
}

const hiding = new Set<Listener>();
const showing = new Set<Listener>();
const ending = new Set<Listener>();

export const app = {
  hidden: false,
  onHide: (fn: Listener) => listen(hiding, fn),
  onShow: (fn: Listener) => listen(showing, fn),
  onEnd: (fn: Listener) => listen(ending, fn),

  /** The page or the host says that the player no longer sees the game, or sees it again. */
  hide(): void {
    if (app.hidden) return;
    app.hidden = true;
    for (const fn of hiding) fn();
  },
  show(): void {
    if (!app.hidden) return;
    app.hidden = false;
    for (const fn of showing) fn();
  },

  /** Stops for good. */
  end(): void {
    for (const fn of ending) fn();
  },
  restart(): void {
    globalThis.location?.reload();
  },
  /** Opens a web page outside the game. */
  open(url: string): void {
    if (/^https?:/i.test(url)) globalThis.open?.(url, '_blank', 'noopener');
    else console.error(`Not a web address: ${url}`);
  },
};

const memory = new Map<string, string>();

/** The browser's own storage; none where there is no browser or the player forbids it. */
function browserStorage(): Storage | undefined {
  try {
    return typeof document === 'undefined' ? undefined : localStorage;
  } catch {
    return undefined;
  }
}

/** Texts that outlive the page; those that the browser does not take live as long as it. */
export const store = {
  get(key: string): string | null {
    return memory.get(key) ?? browserStorage()?.getItem(key) ?? null;
  },
  set(key: string, value: string): void {
    memory.set(key, value);
    try {
      browserStorage()?.setItem(key, value);
    } catch (error) {
      console.warn(`"${key}" cannot be stored:`, error);
    }
  },
  remove(key: string): void {
    memory.delete(key);
    browserStorage()?.removeItem(key);
  },
};
