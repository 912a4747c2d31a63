import { store } from '../engine';

const place = 'token';
/** Before a text that only the key of this browser opens; one without it is from before there was a key. */
const sealed = 'aes-gcm:';

/**
 * The login token is as good as a password: the storage gets it encrypted, by a key that the browser keeps and
 * gives to nobody. Without such a key it lasts as long as the page. Whether it is still good, the server says.
 */
class LoginToken {
  private value: string | null = null;
  private key?: CryptoKey;

  /** Reads the stored token, before anything asks for it. */
  async open(): Promise<void> {
    const stored = store.get(place);
    const isSealed = stored?.startsWith(sealed);
    try {
      this.key = await browserKey();
      if (stored && isSealed && this.key) this.value = await open(stored, this.key);
    } catch (error) {
      console.warn('the login token cannot be read:', error);
    }
    if (stored && !isSealed) this.set(stored);
  }

  get(): string | null {
    return this.value;
  }

  set(token: string): void {
    this.value = token;
    store.remove(place);
    if (!this.key) return;
    seal(token, this.key).then(
      text => this.value === token && store.set(place, text),
      error => console.warn('the login token cannot be stored:', error),
    );
  }

  clear(): void {
    this.value = null;
    store.remove(place);
  }
}

export const loginToken = new LoginToken();

async function seal(text: string, key: CryptoKey): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
  return sealed + btoa(String.fromCharCode(...iv, ...new Uint8Array(data)));
}

async function open(text: string, key: CryptoKey): Promise<string> {
  const bytes = Uint8Array.from(atob(text.slice(sealed.length)), character => character.charCodeAt(0));
  const iv = bytes.subarray(0, 12);
  const data = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes.subarray(12));
  return new TextDecoder().decode(data);
}

/** Made once for each browser. It can be used, not read. */
async function browserKey(): Promise<CryptoKey | undefined> {
  if (!globalThis.indexedDB || !globalThis.crypto?.subtle) return undefined;
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  const opening = indexedDB.open('keys');
  opening.onupgradeneeded = () => opening.result.createObjectStore('keys');
  const database = await result(opening);
  // One transaction, so that two pages that start together end up with one key.
  const keys = database.transaction('keys', 'readwrite').objectStore('keys');
  const kept = await result<CryptoKey | undefined>(keys.get(place));
  if (!kept) await result(keys.put(fresh, place));
  database.close();
  return kept ?? fresh;
}

function result<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((done, failed) => {
    request.onsuccess = () => done(request.result);
    request.onerror = () => failed(request.error);
  });
}
