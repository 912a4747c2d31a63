import { IClose, type IConnect, type INet, type IProtoDealer_Internal, objectMgr } from '../framework';
import { INetConfig, type LoginReply } from './interfaces';
import { ToStr } from './textsAndAmounts';

/** Stands before the dealer of a login reply: one that names another server moves the login there. */
export class LoginDecorater implements IProtoDealer_Internal {
  constructor(private readonly orgion: IProtoDealer_Internal) {}

  Deal(net: INet, proto?: LoginReply): void {
    const url = ToStr(proto?.valur?.serverUrl);
    const address = url && this.stringToIConnect(url);
    if (address) this.changeConnect(net, address);
    else this.orgion.Deal(net, proto);
  }

  /** The reconnection that follows the close finds the new server, and logs in there. */
  private changeConnect(net: INet, address: IConnect): void {
    const config = objectMgr.Single(INetConfig);
    config.Type = config.addressed.push(address) - 1;
    net.Send(IClose);
  }

  private stringToIConnect(url: string): IConnect | undefined {
    const [, ip, port] = /^(wss?:\/\/[^\s:/?#@]+):(\d{1,5})$/.exec(url) ?? [];
    if (ip && Number(port) >= 1 && Number(port) <= 65535) return { ip, port: Number(port) };
    console.warn(`login answer names no usable server: "${url}"`);
    return undefined;
  }
}
