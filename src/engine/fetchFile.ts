import { clock, type Timer } from './clock';

const MAX_ATTEMPTS = 3;
/** An attempt fails when no data has arrived for this many seconds. */
const MAX_SILENCE = 10;

/** Aborts the requests that use `signal` if `renew` is not called for the given number of seconds. */
export class IdleTimeout {
  private readonly controller = new AbortController();
  private timer?: Timer;

  constructor(private readonly seconds: number) {
    this.renew();
  }

  get signal(): AbortSignal {
    return this.controller.signal;
  }

  renew(): void {
    this.stop();
    this.timer = clock.limit(this.seconds, () =>
      this.controller.abort(new Error(`no data for ${this.seconds} s`)),
    );
  }

  stop(): void {
    this.timer?.stop();
  }
}

/** Returns a copy of a response. When a chunk of data arrives, `onPiece` receives its size in bytes. */
export function watchBody({ body, headers }: Response, onPiece: (bytes: number) => void): Response {
  const pieces = new TransformStream<Uint8Array, Uint8Array>({
    transform(piece, sink) {
      onPiece(piece.length);
      sink.enqueue(piece);
    },
  });
  return new Response(body?.pipeThrough(pieces), { headers });
}

/** Downloads a file. Retries when the connection fails, but not when the server responds with an error. */
export async function fetchFile(address: string, options?: RequestInit): Promise<Blob> {
  for (let attempt = 1; ; attempt++) {
    const idle = new IdleTimeout(MAX_SILENCE);
    try {
      const response = await fetch(address, { ...options, signal: idle.signal });
      if (!response.ok) throw new Error(`${address}: ${response.status} ${response.statusText}`);
      return await watchBody(response, () => idle.renew()).blob();
    } catch (error) {
      // A server that stops responding counts as a network error.
      const failure = idle.signal.aborted ? new TypeError(`${address}: no data for ${MAX_SILENCE} s`) : error;
      if (attempt === MAX_ATTEMPTS || !isNetworkError(failure)) throw failure;
    } finally {
      idle.stop();
    }
    await new Promise<void>(done => clock.after(attempt / 2, done));
  }
}

/** `fetch` throws a `TypeError` when the connection fails. */
export const isNetworkError = (error: unknown) => error instanceof TypeError;
