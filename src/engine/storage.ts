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
