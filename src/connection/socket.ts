import { clock } from '../engine';
import { Web_Socket } from '../framework';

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
