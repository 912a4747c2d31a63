import { clock } from './clock';

const TRIES = 3;

/** What lies at an address. It is asked for again when the line fails, but not when the server says no. */
export async function fetchFile(address: string, options?: RequestInit): Promise<Blob> {
  for (let tries = 1; ; tries++) {
    try {
      const answer = await fetch(address, options);
      if (!answer.ok) throw new Error(`${address}: ${answer.status} ${answer.statusText}`);
      return await answer.blob();
    } catch (error) {
      if (tries === TRIES || !isLineFault(error)) throw error;
    }
    await new Promise<void>(done => clock.after(tries / 2, done));
  }
}

/** Browsers have no kind of their own for it. */
export const isLineFault = (error: unknown) => error instanceof TypeError;
