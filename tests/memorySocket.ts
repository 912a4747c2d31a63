import type { Core } from '../server/core';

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

    readyState = MemorySocket.CONNECTING;
    binaryType = 'blob';
    onopen: ((event: Event) => void) | null = null;
    onmessage: ((event: Event) => void) | null = null;
    onerror: ((event: Event) => void) | null = null;
    onclose: ((event: Event) => void) | null = null;
    private connection?: ReturnType<Core['open']>;

    constructor(readonly url: string) {
      super();
      this.later(() => this.connect());
    }

    send(data: string | ArrayBuffer | Uint8Array) {
      if (this.readyState === MemorySocket.CONNECTING) throw new Error('the socket is not open yet');
      if (this.readyState === MemorySocket.OPEN)
        this.connection?.receive(typeof data === 'string' ? data : new Uint8Array(data).slice());
    }

    close(code = 1000) {
      if (this.readyState >= MemorySocket.CLOSING) return;
      this.readyState = MemorySocket.CLOSING;
      this.connection?.closed();
      this.end(code);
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
        drop: () => this.end(1006),
      });
      this.emit('open');
    }

    private end(code: number) {
      this.later(() => {
        if (this.readyState === MemorySocket.CLOSED) return;
        this.readyState = MemorySocket.CLOSED;
        this.emit('close', { code, reason: '', wasClean: code !== 1006 });
      });
    }

    private emit(type: 'open' | 'message' | 'error' | 'close', detail: object = {}) {
      const event = Object.assign(new Event(type), detail);
      this[`on${type}`]?.(event);
      this.dispatchEvent(event);
    }

    private later(step: () => void) {
      setTimeout(step, 0);
    }
  };
}
