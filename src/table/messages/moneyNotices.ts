import { log } from '../../engine';
import {
  autoJoin,
  decodes,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import type { IMondyTipModel } from '../seats/interfaces';
import { IMoneyTipsConvert, IPlayerConvert } from './interfaces';

// Changes of money during a round. They show when the seats are painted next.

/** After a bomb. */
@protoType(proto.NotBalance.code)
export class IBoomAwardNotify extends IProto {
  tips!: IMondyTipModel[];
  bills!: readonly proto.UserBill[];
}

export const BoomAwardDeserializabler = decodes(IBoomAwardNotify, proto.NotBalance, ({ userBills }) => ({
  tips: objectMgr.Single(IMoneyTipsConvert).toMoneyTips(userBills),
  bills: userBills,
}));

@autoJoin(IBoomAwardNotify)
export class BoomAwardDealer implements IProtoDealer<IBoomAwardNotify> {
  Deal(_net: INet, { bills }: IBoomAwardNotify): void {
    log('BoomAwardDealer');
    objectMgr.Single(IPlayerConvert).toUserInfos(bills);
  }
}

@protoType(proto.NotCurrencyChange.code)
export class IMoneyChangeNotify extends IProto {
  moneyType!: number;
  current!: number;
  /** By how much it has changed. */
  previous!: number;
}

export const MoneyChangeDeserializabler = decodes(IMoneyChangeNotify, proto.NotCurrencyChange, notice => ({
  moneyType: notice.currencyType,
  current: notice.currentValue,
  previous: notice.changeValue,
}));

@autoJoin(IMoneyChangeNotify)
export class MoneyChangeDealer implements IProtoDealer<IMoneyChangeNotify> {
  Deal(_net: INet, notice: IMoneyChangeNotify): void {
    log('MoneyChangeDealer', notice);
  }
}
