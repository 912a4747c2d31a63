import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  IProto,
  type IProtoDealer,
  objectMgr,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import type { IMondyTipModel } from '../seats/interfaces';
import { IMoneyTipsConvert, IPlayerConvert } from './interfaces';

// Changes of money during a hand. They show when the seats are painted next.

/** After a bomb. */
@protoType(proto.NotBalance.code)
export class IBoomAwardNotify extends IProto {
  tips!: IMondyTipModel[];
}

@bindProto(IBoomAwardNotify)
export class BoomAwardDeserializabler implements IDeserializable<IBoomAwardNotify> {
  Deserialize(body: Uint8Array): IBoomAwardNotify {
    const { userBills } = proto.NotBalance.decode(body);
    objectMgr.Single(IPlayerConvert).toUserInfos(userBills);
    return { tips: objectMgr.Single(IMoneyTipsConvert).toMoneyTips(userBills) };
  }
}

@autoJoin(IBoomAwardNotify)
export class BoomAwardDealer implements IProtoDealer<IBoomAwardNotify> {
  Deal(): void {
    log('BoomAwardDealer');
  }
}

@protoType(proto.NotCurrencyChange.code)
export class IMoneyChangeNotify extends IProto {
  moneyType!: number;
  current!: number;
  /** By how much it has changed. */
  previous!: number;
}

@bindProto(IMoneyChangeNotify)
export class MoneyChangeDeserializabler implements IDeserializable<IMoneyChangeNotify> {
  Deserialize(body: Uint8Array): IMoneyChangeNotify {
    const { currencyType, changeValue, currentValue } = proto.NotCurrencyChange.decode(body);
    return { moneyType: currencyType, current: currentValue, previous: changeValue };
  }
}

@autoJoin(IMoneyChangeNotify)
export class MoneyChangeDealer implements IProtoDealer<IMoneyChangeNotify> {
  Deal(_net: INet, notice: IMoneyChangeNotify): void {
    log('MoneyChangeDealer', notice);
  }
}
