// Start-up, step 5: the connection to the game server. Once it is open, account/autoLogin.ts goes on.
// Next: account/consent.ts.

import { Component, log } from '../engine';
import { codeOf, IConnect, Net, NetMgr, objectMgr } from '../framework';
import { GameCoding } from './frames';
import { IAutoLoginResProto, INetConfig, INetDectorater, IWeChatLoginResProto } from './interfaces';
import { LoginDecorater } from './redirect';
import { settings } from './settings';
import { Web_SocketEx } from './socket';

/** Makes the one connection of the game, the first time its scene loads. */
export class NetInitor extends Component {
  onLoad(): void {
    if (NetMgr.GetNet()) return;
    const net = new Net(new Web_SocketEx(settings.wsPath), new GameCoding());
    objectMgr.Single(INetDectorater).Dectorate(net);
    // Last, so that a login that is to be repeated elsewhere reaches nobody.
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
