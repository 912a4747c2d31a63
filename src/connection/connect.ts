// Start-up, step 5: open the connection to the game server. Once it is open, account/autoLogin.ts starts the
// next step: account/consent.ts.

import { Component, log } from '../engine';
import { codeOf, IConnect, Net, NetMgr, objectMgr } from '../framework';
import { GameCoding } from './frames';
import { IAutoLoginResProto, INetConfig, INetDectorater, IWeChatLoginResProto } from './interfaces';
import { LostReplies } from './lostReplies';
import { LoginDecorater } from './redirect';
import { settings } from './settings';
import { Web_SocketEx } from './socket';

/** Opens the game's only connection when the scene loads for the first time. */
export class NetInitor extends Component {
  onLoad(): void {
    if (NetMgr.GetNet()) return;
    const socket = new Web_SocketEx(settings.wsPath);
    const net = new Net(socket, new GameCoding());
    objectMgr.Single(INetDectorater).Dectorate(net);
    new LostReplies().watch(net, socket);
    // Wrapped last and so called first: a login that is redirected must not reach any other dealer.
    for (const reply of [IAutoLoginResProto, IWeChatLoginResProto]) {
      const code = codeOf(reply);
      const dealer = net.protoDispacher.FindDealer(code);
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
