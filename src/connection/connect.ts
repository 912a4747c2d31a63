// Start-up: opens the connection to the game server.
// Next: account/consent.ts, called by account/autoLogin.ts.

import { Component, log } from '../engine';
import { codeOf, IConnect, Net, NetMgr, objectMgr } from '../framework';
import { GameCoding } from './frames';
import { IAutoLoginResProto, INetConfig, INetDectorater, IWeChatLoginResProto } from './interfaces';
import { watchReplies } from './lostReplies';
import { LoginDecorater } from './redirect';
import { settings } from './settings';
import { Web_SocketEx } from './socket';

/** Opens the game's only connection when the login scene loads for the first time. */
export class NetInitor extends Component {
  onLoad(): void {
    if (NetMgr.GetNet()) return;
    const socket = new Web_SocketEx(settings.wsPath);
    const net = new Net(socket, new GameCoding());
    objectMgr.Single(INetDectorater).Dectorate(net);
    watchReplies(net, socket);
    for (const reply of [IAutoLoginResProto, IWeChatLoginResProto]) {
      const code = codeOf(reply);
      const dealer = net.protoDispacher.FindDealer(code);
      // This has to be the outermost wrapper: no other handler may see a reply that redirects the client.
      if (dealer) net.protoDispacher.SetDealer(code, new LoginDecorater(dealer));
    }
    log(net.protoDispacher);

    const config = objectMgr.Single(INetConfig);
    config.Init();
    const address = config.GetAddress();
    net.Send(IConnect, address);
    log(`connecturl${address.ip}`);
    NetMgr.AddNet({ net });
  }
}
