import { clock } from './clock';

const MAX_ATTEMPTS = 3;

/** Downloads a file. Retries when the connection fails, but not when the server responds with an error. */
export async function fetchFile(address: string, options?: RequestInit): Promise<Blob> {
  for (let attempt = 1; ; attempt++) {
    try {
      const response = await fetch(address, options);
      if (!response.ok) throw new Error(`${address}: ${response.status} ${response.statusText}`);
      return await response.blob();
    } catch (error) {
      if (attempt === MAX_ATTEMPTS || !isNetworkError(error)) throw error;
    }
    await new Promise<void>(done => clock.after(attempt / 2, done));
  }
}

/** `fetch` has no error class of its own for a failed connection. */
export const isNetworkError = (error: unknown) => error instanceof TypeError;
