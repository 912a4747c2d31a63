import { clock } from './clock';

const memory = new Map<string, string>();

/** The browser's storage; undefined outside a browser or if the player has blocked it. */
function browserStorage(): Storage | undefined {
  try {
    return typeof document === 'undefined' ? undefined : localStorage;
  } catch {
    return undefined;
  }
}

/** Strings that survive a reload. Those that the browser refuses to store are lost when the page closes. */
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

/** Seconds after which the game goes on without the browser's storage. On some phones it never responds. */
const MAX_WAIT = 5;

/** Waits for an asynchronous storage of the browser. Rejects if it does not respond. */
export function inTime<T>(request: Promise<T>): Promise<T> {
  return new Promise((done, failed) => {
    const timeout = clock.after(MAX_WAIT, () => failed(new Error('the storage does not respond')));
    request.then(done, failed).finally(() => timeout.stop());
  });
}
