import type { Core } from '../server/core';
import { phoneClock } from './phoneClock';

/** Milliseconds that a browser waits for the server to complete the closing handshake. */
const CLOSE_TIMEOUT = 60_000;

/**
 * The phone's network. Messages arrive in the order in which they were sent. While the signal is lost,
 * messages in both directions are delayed, not dropped.
 */
class Network {
  private delayed?: (() => void)[];
  /** Messages on their way to the page. */
  private readonly sent: (() => void)[] = [];
  /** Arrival time of the last message that the server has sent. */
  private latestArrival = 0;

  /** `latency` is the time a message takes to reach the page, in milliseconds. */
  constructor(public latency = 0) {}

  get isDown(): boolean {
    return this.delayed !== undefined;
  }

  loseSignal(): void {
    this.delayed ??= [];
  }

  /** Delivers all delayed messages immediately. */
  regainSignal(): void {
    const deliveries = this.delayed ?? [];
    this.delayed = undefined;
    for (const deliver of deliveries) deliver();
  }

  toServer(deliver: () => void): void {
    this.transmit(deliver);
  }

  toPage(deliver: () => void): void {
    const now = performance.now();
    this.latestArrival = Math.max(this.latestArrival, now + this.latency);
    this.sent.push(deliver);
    // Rounding can change the order of the timers, so each timer transmits the oldest message.
    setTimeout(() => this.transmit(this.sent.shift()!), this.latestArrival - now);
  }

  private transmit(deliver: () => void): void {
    if (this.delayed) this.delayed.push(deliver);
    else deliver();
  }
}

const codeOf = ({ buffer, byteOffset }: Uint8Array) => new DataView(buffer, byteOffset).getInt32(4);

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
    /** Called with the code of each message that the page sends or receives. */
    static onMessage = (_direction: 'sent' | 'received', _code: number) => {};

    private static latest?: MemorySocket;

    /**
     * Moves the phone to another network. Existing sockets stop working. The page learns of this only if
     * `isNoticed` is true, and the server does not.
     */
    static switchNetwork(isNoticed = false) {
      MemorySocket.network.loseSignal();
      MemorySocket.network = new Network(MemorySocket.network.latency);
      if (isNoticed) MemorySocket.latest?.end(1006);
    }

    readyState = MemorySocket.CONNECTING;
    binaryType = 'blob';
    onopen: ((event: Event) => void) | null = null;
    onmessage: ((event: Event) => void) | null = null;
    onerror: ((event: Event) => void) | null = null;
    onclose: ((event: Event) => void) | null = null;
    /** Whether the page has closed the socket. The server may have closed it before, while the phone was asleep. */
    private isAbandoned = false;
    private connection?: ReturnType<Core['open']>;
    private readonly network = MemorySocket.network;

    constructor(readonly url: string) {
      super();
      MemorySocket.latest = this;
      this.network.toPage(() => this.connect());
    }

    send(data: string | ArrayBuffer | Uint8Array) {
      if (this.readyState === MemorySocket.CONNECTING) throw new Error('the socket is not open yet');
      if (this.readyState !== MemorySocket.OPEN) return;
      const message = typeof data === 'string' ? data : new Uint8Array(data).slice();
      if (typeof message !== 'string') MemorySocket.onMessage('sent', codeOf(message));
      this.network.toServer(() => this.connection?.receive(message));
    }

    close(code = 1000) {
      this.isAbandoned = true;
      if (this.readyState >= MemorySocket.CLOSING) return;
      this.readyState = MemorySocket.CLOSING;
      this.network.toServer(() => this.connection?.closed());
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
          this.network.toPage(() => {
            if (this.readyState !== MemorySocket.OPEN) return;
            phoneClock.run(() => {
              // A page that has just woken up may close the socket before it receives the waiting messages.
              if (this.isAbandoned) return;
              MemorySocket.onMessage('received', codeOf(bytes));
              this.emit('message', { data: bytes.slice().buffer });
            });
          }),
        drop: () => this.network.toPage(() => this.end(1006)),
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
      phoneClock.run(() => {
        this[`on${type}`]?.(event);
        this.dispatchEvent(event);
      });
    }
  };
}
