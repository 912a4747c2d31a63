import { clock, log } from '../engine';
import { AutoBind, type IConnect, Web_Socket } from '../framework';
import { IAppConfigration, INetConfig } from './interfaces';
import { settings } from './settings';

/** Keeps to one server, until a login answer names another. */
@AutoBind(INetConfig)
export class WinNetConfig extends INetConfig {
  readonly addressed: IConnect[] = [];
  private current = 0;

  set Type(index: number) {
    this.current = index;
  }

  Init(): void {
    this.addressed.push(...settings.servers);
    this.Type = Math.floor(Math.random() * this.addressed.length);
    log('WinNetConfig', this.current);
  }

  GetAddress(): IConnect {
    return this.addressed[this.current]!;
  }
}

@AutoBind(IAppConfigration)
export class TestAppCfg extends IAppConfigration {
  cert = '';
  certType = -1;
  channel = '-1';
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
