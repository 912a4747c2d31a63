import { IJson, numberOf, ToStr } from '../../connection';
import { log } from '../../engine';
import { AutoBind, bindProto, type IDeserializable, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IMasterModel } from '../bidding/interfaces';
import { type IFinishModel, ITableInfo, IWinBus } from '../round/interfaces';
import { IToken } from '../seats/interfaces';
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
    log('FinishDeserializabler', notice, 'master', objectMgr.Single(IMasterModel).id);
    const win = { id: objectMgr.Single(ITokenConvert).toLocal(notice.winnerSeat) };
    log('FinishDeserializabler', win);
    const bills = notice.userBills;
    const moneyTips = objectMgr.Single(IMoneyTipsConvert).toMoneyTips(bills);
    const tableId = ToStr(notice.tableId) || objectMgr.Single(ITableInfo).id;
    return { tableId, win, bills, moneyTips, gold: 0, jsonData: this.getJosnData(notice) };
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
  toModel({ win, gold, jsonData = {} }: IFinishNotify): IFinishModel {
    return {
      win: objectMgr.Single(IWinBus).getWin(win.id, objectMgr.Single(IToken).id),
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
