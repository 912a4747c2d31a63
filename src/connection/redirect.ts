import { IClose, type IConnect, type INet, type IProtoDealer_Internal, objectMgr } from '../framework';
import { ToStr } from './conversions';
import { INetConfig, IRedirectedLogin, type LoginReply } from './interfaces';

/** Wraps the handler of login replies. If a reply names another server, the client logs in to that server. */
export class LoginDecorater implements IProtoDealer_Internal {
  constructor(private readonly orgion: IProtoDealer_Internal) {}

  Deal(net: INet, proto?: LoginReply): void {
    const url = ToStr(proto?.valur?.serverUrl);
    const address = url && this.stringToIConnect(url);
    if (proto && address) {
      objectMgr.Single(IRedirectedLogin).Keep(proto);
      this.changeConnect(net, address);
    } else this.orgion.Deal(net, proto);
  }

  /** Closes the connection. The client then reconnects to the new server and logs in again. */
  private changeConnect(net: INet, address: IConnect): void {
    const config = objectMgr.Single(INetConfig);
    config.Type = config.addressed.push(address) - 1;
    net.Send(IClose);
  }

  private stringToIConnect(url: string): IConnect | undefined {
    const [, ip, port] = /^(wss?:\/\/[^\s:/?#@]+):(\d{1,5})$/.exec(url) ?? [];
    if (ip && Number(port) >= 1 && Number(port) <= 65535) return { ip, port: Number(port) };
    console.warn(`login reply contains an invalid server address: "${url}"`);
    return undefined;
  }
}
