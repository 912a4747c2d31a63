import type { Core } from '../server/core';

/** In milliseconds: a browser waits so long for the other end to agree to a close. */
const CLOSE = 60_000;

/** The way between page and server. In a tunnel everything on it waits; a phone that leaves it by another net has a new one. */
class Line {
  private waiting?: (() => void)[];

  /** Messages take `delay` milliseconds to the page. */
  constructor(public delay = 0) {}

  get isDead(): boolean {
    return this.waiting !== undefined;
  }

  enterTunnel(): void {
    this.waiting ??= [];
  }

  leaveTunnel(): void {
    const steps = this.waiting ?? [];
    this.waiting = undefined;
    for (const step of steps) step();
  }

  carry(step: () => void): void {
    if (this.waiting) this.waiting.push(step);
    else step();
  }
}

/**
 * A class to put in place of the global `WebSocket`, so that a page and the server share a process and its
 * clock. Events come in timers of their own, never inside a call.
 */
export function memorySocketFor(core: Core) {
  return class MemorySocket extends EventTarget {
    static readonly CONNECTING = 0;
    static readonly OPEN = 1;
    static readonly CLOSING = 2;
    static readonly CLOSED = 3;
    /** Of the sockets that are made from now on. */
    static line = new Line();

    /** The sockets that there are hear nothing any more, and nobody hears them. */
    static changeNet() {
      MemorySocket.line.enterTunnel();
      MemorySocket.line = new Line(MemorySocket.line.delay);
    }

    readyState = MemorySocket.CONNECTING;
    binaryType = 'blob';
    onopen: ((event: Event) => void) | null = null;
    onmessage: ((event: Event) => void) | null = null;
    onerror: ((event: Event) => void) | null = null;
    onclose: ((event: Event) => void) | null = null;
    private connection?: ReturnType<Core['open']>;
    private readonly line = MemorySocket.line;

    constructor(readonly url: string) {
      super();
      this.later(() => this.connect());
    }

    send(data: string | ArrayBuffer | Uint8Array) {
      if (this.readyState === MemorySocket.CONNECTING) throw new Error('the socket is not open yet');
      if (this.readyState !== MemorySocket.OPEN) return;
      const message = typeof data === 'string' ? data : new Uint8Array(data).slice();
      this.line.carry(() => this.connection?.receive(message));
    }

    close(code = 1000) {
      if (this.readyState >= MemorySocket.CLOSING) return;
      this.readyState = MemorySocket.CLOSING;
      this.line.carry(() => this.connection?.closed());
      this.end(code, this.line.isDead ? CLOSE : 0);
    }

    private connect() {
      if (this.readyState !== MemorySocket.CONNECTING) return;
      if (!core.online) {
        this.emit('error');
        this.end(1006);
        return;
      }
      this.readyState = MemorySocket.OPEN;
      this.connection = core.open({
        origin: `http://${new URL(this.url).host}`,
        send: bytes =>
          this.later(() => {
            if (this.readyState === MemorySocket.OPEN) this.emit('message', { data: bytes.slice().buffer });
          }),
        drop: () => this.later(() => this.end(1006)),
      });
      this.emit('open');
    }

    private end(code: number, wait = 0) {
      setTimeout(() => {
        if (this.readyState === MemorySocket.CLOSED) return;
        this.readyState = MemorySocket.CLOSED;
        this.emit('close', { code, reason: '', wasClean: code !== 1006 });
      }, wait);
    }

    private emit(type: 'open' | 'message' | 'error' | 'close', detail: object = {}) {
      const event = Object.assign(new Event(type), detail);
      this[`on${type}`]?.(event);
      this.dispatchEvent(event);
    }

    private later(step: () => void) {
      setTimeout(() => this.line.carry(step), this.line.delay);
    }
  };
}
