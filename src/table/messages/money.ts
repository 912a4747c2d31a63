// Messages about changes to a player's balance during a round.

import { IMoneyBus } from '../../connection';
import { AutoBind, decodes, IProto, objectMgr, protoType } from '../../framework';
import { proto } from '../../protocol';
import { type IMondyTipModel, Result } from '../seats/interfaces';
import { IMoneyTipsConvert, ITokenConvert } from './interfaces';

/** Money has changed hands after a bomb. */
@protoType(proto.NotBalance.code)
export class IBoomAwardNotify extends IProto {
  tips!: IMondyTipModel[];
  bills!: readonly proto.UserBill[];
}

export const BoomAwardDeserializabler = decodes(IBoomAwardNotify, proto.NotBalance, ({ userBills }) => ({
  tips: objectMgr.Single(IMoneyTipsConvert).toMoneyTips(userBills),
  bills: userBills,
}));

@protoType(proto.NotCurrencyChange.code)
export class IMoneyChangeNotify extends IProto {
  moneyType!: number;
  current!: number;
  /** Despite its name, this is the amount by which `current` has changed. */
  previous!: number;
}

export const MoneyChangeDeserializabler = decodes(IMoneyChangeNotify, proto.NotCurrencyChange, notice => ({
  moneyType: notice.currencyType,
  current: notice.currentValue,
  previous: notice.changeValue,
}));

@AutoBind(IMoneyTipsConvert)
export class MoneyTipsConvert implements IMoneyTipsConvert {
  toMoneyTips(infos: readonly proto.UserBill[]): IMondyTipModel[] {
    return infos.map(({ seatNo, changeChips }) => {
      const amount = objectMgr.Single(IMoneyBus).ToView(changeChips);
      return {
        id: objectMgr.Single(ITokenConvert).toLocal(seatNo),
        mondy: Math.abs(amount),
        win: amount > 0 ? Result.Win : Result.Loss,
      };
    });
  }
}
