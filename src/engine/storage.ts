import { clock } from './clock';

const memory = new Map<string, string>();

/** The browser's storage. Undefined outside a browser, or if the player has blocked storage. */
function browserStorage(): Storage | undefined {
  try {
    return typeof document === 'undefined' ? undefined : localStorage;
  } catch {
    return undefined;
  }
}

/** Stores strings so that they survive a reload. If the browser cannot store a string, keeps it in memory. */
export const store = {
  /** Whether stored strings survive a reload. */
  get isPersistent(): boolean {
    return Boolean(browserStorage());
  },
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

/**
 * How long the game waits for the browser's storage, in seconds. On some phones, the storage never responds.
 */
const MAX_WAIT = 5;

/** Rejects if the browser's storage does not respond to the request in time. */
export function inTime<T>(request: Promise<T>): Promise<T> {
  return new Promise((done, failed) => {
    const timeout = clock.limit(MAX_WAIT, () => failed(new Error('the storage does not respond')));
    request.then(done, failed).finally(() => timeout.stop());
  });
}
