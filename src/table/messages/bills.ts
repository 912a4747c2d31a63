import { IMoneyBus } from '../../connection';
import { AutoBind, objectMgr } from '../../framework';
import type { proto } from '../../protocol';
import {
  type IMondyTipModel,
  IOwnTokenBus,
  type IPlayerModel,
  IPlayersModel,
  Result,
} from '../seats/interfaces';
import { IMoneyTipsConvert, IPlayerConvert, ITokenConvert } from './interfaces';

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

@AutoBind(IPlayerConvert)
export class PlayerConvert implements IPlayerConvert {
  /** The own seat shows the own balance, which other messages tell. */
  toUserInfos(infos: readonly proto.UserBill[]): IPlayerModel[] {
    const players = objectMgr.Single(IPlayersModel).array;
    for (const { seatNo, chips } of infos) {
      const id = objectMgr.Single(ITokenConvert).toLocal(seatNo);
      const player = players.find(player => player.id === id);
      if (!player || objectMgr.Single(IOwnTokenBus).Test(player)) continue;
      player.info.money = objectMgr.Single(IMoneyBus).ToView(chips);
    }
    return players;
  }
}
