import { inTime, store } from '../engine';

const storageKey = 'token';
/** The prefix of an encrypted token. Earlier versions of the game stored the token without encryption. */
const encryptedPrefix = 'aes-gcm:';

/**
 * Stores the login token in encrypted form. If the browser does not support encryption, the token is lost
 * when the page is closed.
 */
class LoginToken {
  private value: string | null = null;
  private key?: Promise<CryptoKey | undefined>;

  /** Reads the stored token. Wait for the returned promise before calling `get`. */
  async load(): Promise<void> {
    const stored = store.get(storageKey);
    const isEncrypted = stored?.startsWith(encryptedPrefix);
    try {
      await inTime(this.unlock(isEncrypted ? stored : null));
    } catch (error) {
      console.warn('the login token cannot be read:', error);
    }
    if (stored && !isEncrypted) this.set(stored);
  }

  private async unlock(encrypted: string | null | undefined): Promise<void> {
    const key = await this.getKey();
    if (!encrypted || !key) return;
    const token = await decrypt(encrypted, key);
    if (store.get(storageKey) === encrypted) this.value = token;
  }

  /** Returns the encryption key. If the browser has failed to supply it before, tries again. */
  private getKey(): Promise<CryptoKey | undefined> {
    this.key ??= browserKey().catch(error => {
      this.key = undefined;
      throw error;
    });
    return this.key;
  }

  get(): string | null {
    return this.value;
  }

  set(token: string): void {
    this.value = token;
    store.remove(storageKey);
    this.save(token).catch(error => console.warn('the login token cannot be stored:', error));
  }

  private async save(token: string): Promise<void> {
    const key = await this.getKey();
    const encrypted = key && (await encrypt(token, key));
    if (encrypted && this.value === token) store.set(storageKey, encrypted);
  }

  clear(): void {
    this.value = null;
    store.remove(storageKey);
  }
}

export const loginToken = new LoginToken();

async function encrypt(text: string, key: CryptoKey): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
  return encryptedPrefix + btoa(String.fromCharCode(...iv, ...new Uint8Array(data)));
}

async function decrypt(text: string, key: CryptoKey): Promise<string> {
  const bytes = Uint8Array.from(atob(text.slice(encryptedPrefix.length)), character =>
    character.charCodeAt(0),
  );
  const iv = bytes.subarray(0, 12);
  const data = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes.subarray(12));
  return new TextDecoder().decode(data);
}

/** Returns the encryption key, and creates it on first use. Scripts can use the key, but cannot read it. */
async function browserKey(): Promise<CryptoKey | undefined> {
  if (!globalThis.indexedDB || !globalThis.crypto?.subtle) return undefined;
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  const opening = indexedDB.open('keys');
  opening.onupgradeneeded = () => opening.result.createObjectStore('keys');
  const database = await result(opening);
  // Use a single transaction, so that two pages that start at the same time get the same key.
  const keys = database.transaction('keys', 'readwrite').objectStore('keys');
  const kept = await result<CryptoKey | undefined>(keys.get(storageKey));
  if (!kept) await result(keys.put(fresh, storageKey));
  database.close();
  return kept ?? fresh;
}

function result<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((done, failed) => {
    request.onsuccess = () => done(request.result);
    request.onerror = () => failed(request.error);
  });
}
