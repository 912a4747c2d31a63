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
