import { IJson, numberOf, ToStr } from '../../connection';
import { log } from '../../engine';
import { AutoBind, bindProto, type IDeserializable, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IMasterModel } from '../bidding/interfaces';
import { type IFinishModel, ITableInfo, IWinBus } from '../round/interfaces';
import { IOwnTokenBus, IOwnUserModel, IToken, Place } from '../seats/interfaces';
import {
  IFinishConvert,
  IFinishNotify,
  IMoneyTipsConvert,
  ITokenConvert,
  type SettlementData,
} from './interfaces';

@bindProto(IFinishNotify)
export class FinishDeserializabler implements IDeserializable<IFinishNotify> {
  Deserialize(body: Uint8Array): IFinishNotify {
    const notice = proto.NotSettlement.decode(body);
    if (objectMgr.Single(IMasterModel).id === Place.Nobody) this.findSeat(notice);
    log('FinishDeserializabler', notice, 'master', objectMgr.Single(IMasterModel).id);
    const win = { id: objectMgr.Single(ITokenConvert).toLocal(notice.winnerSeat) };
    log('FinishDeserializabler', win);
    const bills = notice.userBills;
    const moneyTips = objectMgr.Single(IMoneyTipsConvert).toMoneyTips(bills);
    const tableId = ToStr(notice.tableId) || objectMgr.Single(ITableInfo).id;
    const roundId = ToStr(notice.roundId);
    return { tableId, roundId, win, bills, moneyTips, gold: 0, jsonData: this.getJosnData(notice) };
  }

  /** Finds the player's seat if the client does not know the table, because it has missed the end of the round. */
  private findSeat({ userBills }: proto.NotSettlement): void {
    const { userId } = objectMgr.Single(IOwnUserModel);
    const own = userBills.find(bill => userId && bill.userId === userId);
    if (own) objectMgr.Single(ITokenConvert).seat = own.seatNo;
  }

  /** Returns undefined for invalid data. An error would prevent the round from ending. */
  private getJosnData({ norvikSettleGameData }: proto.NotSettlement): SettlementData | undefined {
    const text = ToStr(norvikSettleGameData?.jsonResp) ?? '';
    log('诺维结算数据', text);
    try {
      const data = objectMgr.Single(IJson).Parse<SettlementData>(text);
      return data instanceof Object ? data : undefined;
    } catch (error) {
      console.error('settlement data are not valid JSON:', error);
      return undefined;
    }
  }
}

@AutoBind(IFinishConvert)
export class FinishConvert implements IFinishConvert {
  toModel({ win, gold, moneyTips, jsonData = {} }: IFinishNotify): IFinishModel {
    // Without a landlord, only the player's own gain or loss tells who has won.
    const own =
      objectMgr.Single(IMasterModel).id === Place.Nobody
        ? moneyTips.find(tip => objectMgr.Single(IOwnTokenBus).Test(tip))
        : undefined;
    return {
      win: own?.win ?? objectMgr.Single(IWinBus).getWin(win.id, objectMgr.Single(IToken).id),
      money: numberOf(jsonData.cash),
      vedioMoney: numberOf(jsonData.video_cash),
      gold: { gold },
      isCloseActive: this.isCloseBtnActive(jsonData),
    };
  }

  isCloseBtnActive({ force_video }: SettlementData): boolean {
    return numberOf(force_video) !== 0;
  }
}
