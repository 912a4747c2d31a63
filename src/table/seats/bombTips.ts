import { Component, log } from '../../engine';
import { autoJoin, type INet, type IProtoDealer, joinIn, objectMgr } from '../../framework';
import type { StateView } from '../../toolkit';
import { IMasterView } from '../bidding/interfaces';
import { IBoomAwardNotify } from '../messages/money';
import { IBoomFinishView, IPlayerConvert, IToken } from './interfaces';
import { GoldTipView } from './moneyTips';

export class BoomFinishJoin extends joinIn(IBoomFinishView, GoldTipView) {}

export enum Loser {
  Landlord,
  Farmer,
}

export class BoomTipMasterView extends Component implements IMasterView {
  lossState!: StateView;
  private isMaster = false;

  get id(): number {
    return objectMgr.Single(IToken).id;
  }

  get active(): boolean {
    return this.isMaster;
  }

  set active(active: boolean) {
    this.isMaster = active;
    this.lossState.state = active ? Loser.Landlord : Loser.Farmer;
  }

  start(): void {
    objectMgr.AddToNewed(IMasterView, this);
  }
}

/** Stores the other players' balances after a bomb. */
@autoJoin(IBoomAwardNotify)
export class BoomAwardDealer implements IProtoDealer<IBoomAwardNotify> {
  Deal(_net: INet, { bills }: IBoomAwardNotify): void {
    log('BoomAwardDealer');
    objectMgr.Single(IPlayerConvert).toUserInfos(bills);
  }
}
