import { clock } from '../engine';
import { ASocket } from '../framework';

/** In seconds: a server that has not opened the socket by then is out of reach. */
const OPENING = 15;
const NORMAL = 1000;

/** Opens, closes and hears one socket of the platform at a time. */
export class Web_Socket extends ASocket {
  private socket?: WebSocket;
  private isConnected = false;
  private errcode = 0;

  constructor(private readonly platform: new (url: string) => WebSocket = globalThis.WebSocket) {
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
    const earlier = this.socket;
    const socket = new this.platform(this.combineUrl(ip, port));
    this.socket = socket;
    this.errcode = 0;
    earlier?.close();
    const opening = clock.after(OPENING, () => this.handle(socket, () => this.Close()));

    socket.binaryType = 'arraybuffer';
    socket.onopen = () =>
      this.handle(socket, () => {
        opening.stop();
        this.onConnect.Invoke();
      });
    socket.onmessage = ({ data }) =>
      this.handle(socket, () => {
        if (typeof data === 'string') console.warn('text message dropped');
        else this.onRecv.Invoke(new Uint8Array(data));
      });
    socket.onclose = ({ code }) => this.handle(socket, () => this.letGo(code));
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

  /** On a dead line the platform would wait a minute for the other end to agree; nobody else has to. */
  Close(): void {
    this.socket?.close();
    this.letGo(NORMAL);
  }

  GetSocket(): WebSocket | undefined {
    return this.socket;
  }

  protected combineUrl(ip: string, port: number): string {
    return `${ip}:${port}`;
  }

  private letGo(code: number): void {
    if (!this.socket) return;
    this.socket = undefined;
    this.onClose.Invoke(this.errcode || code);
  }

  /** A socket that was closed or replaced is not heard any more; a failure ends only its own event. */
  private handle(socket: WebSocket, event: () => void): void {
    if (socket !== this.socket) return;
    try {
      event();
    } catch (error) {
      console.error('socket event failed:', error);
    }
  }
}

/** The socket of the game server. What cannot be sent is lost, and logged. */
export class Web_SocketEx extends Web_Socket {
  constructor(
    private readonly extra: string,
    platform?: new (url: string) => WebSocket,
  ) {
    super(platform);
  }

  /** An address that the platform refuses counts as a connection that has failed. */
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
