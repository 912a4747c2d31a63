import type { Core } from '../server/core';

/** In milliseconds. A browser waits this long for the server to confirm that the connection closes. */
const CLOSE_TIMEOUT = 60_000;

/** The phone's network. While the signal is lost, messages in both directions are delayed, not dropped. */
class Network {
  private delayed?: (() => void)[];

  /** `latency` is the time that a message takes to the page, in milliseconds. */
  constructor(public latency = 0) {}

  get isDown(): boolean {
    return this.delayed !== undefined;
  }

  loseSignal(): void {
    this.delayed ??= [];
  }

  regainSignal(): void {
    const deliveries = this.delayed ?? [];
    this.delayed = undefined;
    for (const deliver of deliveries) deliver();
  }

  transmit(deliver: () => void): void {
    if (this.delayed) this.delayed.push(deliver);
    else deliver();
  }
}

/**
 * Creates a replacement for the global `WebSocket` that connects a page to a server in the same process, on
 * the same clock. As in a browser, events are always asynchronous.
 */
export function memorySocketFor(core: Core) {
  return class MemorySocket extends EventTarget {
    static readonly CONNECTING = 0;
    static readonly OPEN = 1;
    static readonly CLOSING = 2;
    static readonly CLOSED = 3;
    /** The network that new sockets use. */
    static network = new Network();

    /** Moves the phone to another network. Existing sockets are dead from then on, without any event. */
    static switchNetwork() {
      MemorySocket.network.loseSignal();
      MemorySocket.network = new Network(MemorySocket.network.latency);
    }

    readyState = MemorySocket.CONNECTING;
    binaryType = 'blob';
    onopen: ((event: Event) => void) | null = null;
    onmessage: ((event: Event) => void) | null = null;
    onerror: ((event: Event) => void) | null = null;
    onclose: ((event: Event) => void) | null = null;
    private connection?: ReturnType<Core['open']>;
    private readonly network = MemorySocket.network;

    constructor(readonly url: string) {
      super();
      this.later(() => this.connect());
    }

    send(data: string | ArrayBuffer | Uint8Array) {
      if (this.readyState === MemorySocket.CONNECTING) throw new Error('the socket is not open yet');
      if (this.readyState !== MemorySocket.OPEN) return;
      const message = typeof data === 'string' ? data : new Uint8Array(data).slice();
      this.network.transmit(() => this.connection?.receive(message));
    }

    close(code = 1000) {
      if (this.readyState >= MemorySocket.CLOSING) return;
      this.readyState = MemorySocket.CLOSING;
      this.network.transmit(() => this.connection?.closed());
      this.end(code, this.network.isDown ? CLOSE_TIMEOUT : 0);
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

    private later(deliver: () => void) {
      setTimeout(() => this.network.transmit(deliver), this.network.latency);
    }
  };
}
