import { clock } from '../engine';
import { ASocket } from '../framework';

/** Seconds after which an attempt to open the socket counts as failed. */
const OPEN_TIMEOUT = 15;
const NORMAL_CLOSURE = 1000;

/** Sends and receives data through a WebSocket. A new connection replaces the previous WebSocket. */
export class Web_Socket extends ASocket {
  isConnected = false;
  private socket?: WebSocket;
  private errcode = 0;

  constructor(private readonly webSocketClass: new (url: string) => WebSocket = globalThis.WebSocket) {
    super();
    this.onConnect.Add(() => {
      this.isConnected = true;
    });
    this.onClose.Add(() => {
      this.isConnected = false;
      this.errcode = 0;
    });
  }

  Connect(ip: string, port: number): void {
    if (this.isConnected) {
      console.warn('this socket allready connected');
      return;
    }
    const replaced = this.socket;
    const socket = new this.webSocketClass(this.combineUrl(ip, port));
    this.socket = socket;
    this.errcode = 0;
    replaced?.close();
    const timeout = clock.after(OPEN_TIMEOUT, () => this.handle(socket, () => this.Close()));

    socket.binaryType = 'arraybuffer';
    socket.onopen = () =>
      this.handle(socket, () => {
        timeout.stop();
        this.onConnect.Invoke();
      });
    socket.onmessage = ({ data }) =>
      this.handle(socket, () => {
        if (typeof data === 'string') console.warn('text message dropped');
        else this.onRecv.Invoke(new Uint8Array(data));
      });
    socket.onclose = ({ code }) => this.handle(socket, () => this.release(code));
    socket.onerror = () =>
      this.handle(socket, () => {
        this.errcode = -1;
        console.warn('this socket is error');
      });
  }

  Send(data: Uint8Array<ArrayBuffer>): void {
    if (this.isConnected) this.socket?.send(data);
    else console.warn('message dropped: the socket is not open');
  }

  /** Calls `onClose` immediately. On a dead connection, the browser reports the close only after a minute. */
  Close(): void {
    this.socket?.close();
    this.release(NORMAL_CLOSURE);
  }

  GetSocket(): WebSocket | undefined {
    return this.socket;
  }

  protected combineUrl(ip: string, port: number): string {
    return `${ip}:${port}`;
  }

  private release(code: number): void {
    if (!this.socket) return;
    this.socket = undefined;
    this.onClose.Invoke(this.errcode || code);
  }

  /** Calls `event`, unless the socket has been closed or replaced. Catches and logs exceptions. */
  private handle(socket: WebSocket, event: () => void): void {
    if (socket !== this.socket) return;
    try {
      event();
    } catch (error) {
      console.error('socket event failed:', error);
    }
  }
}

/** The socket to the game server. If it cannot connect or send a message, it logs the error. */
export class Web_SocketEx extends Web_Socket {
  constructor(
    private readonly extra: string,
    webSocketClass?: new (url: string) => WebSocket,
  ) {
    super(webSocketClass);
  }

  /** If the browser rejects the address, `onClose` is called, as after any failed attempt to connect. */
  override Connect(ip: string, port: number): void {
    try {
      super.Connect(ip, port);
    } catch (error) {
      console.error(`cannot connect to ${this.combineUrl(ip, port)}:`, error);
      clock.after(0, () => this.onClose.Invoke(-1));
    }
  }

  override Send(data: Uint8Array<ArrayBuffer>): void {
    try {
      super.Send(data);
    } catch (error) {
      console.error('message not sent:', error);
    }
  }

  protected override combineUrl(ip: string, port: number): string {
    return `${super.combineUrl(ip, port)}/${this.extra}`;
  }
}
