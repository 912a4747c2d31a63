import { IJson, ToStr, textOf, Value } from '../../connection';
import { log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  type IProtoDealer,
  objectMgr,
} from '../../framework';
import { IGuideCtrl } from '../../guide/interfaces';
import { IAdRewardBus, IFinishCloseUseGoldAnim, IFinishDialogBus } from '../../hall/settlement/interfaces';
import { ITurnTableModel } from '../../hall/wheel/interfaces';
import { proto } from '../../protocol';
import { IMasterModel } from '../bidding/interfaces';
import { IRecorderBus } from '../cards/interfaces';
import {
  IFinishBus,
  type IFinishModel,
  IFinishView,
  IGameingBus,
  ISpecalCardCountAnimBus,
  IWinBus,
  IWinToken,
} from '../round/interfaces';
import { laterInRound } from '../round/laterInRound';
import { IMoneyTipsModel, IToken, Result } from '../seats/interfaces';
import {
  IFinishConvert,
  IFinishNotify,
  IMoneyTipsConvert,
  IPlayerConvert,
  ITableInfo,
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
    return { win, bills, moneyTips, gold: 0, jsonData: this.getJosnData(notice) };
  }

  /** Whatever is wrong with the extras, the round itself must end. */
  private getJosnData({ norvikSettleGameData }: proto.NotSettlement): SettlementData | undefined {
    const text = ToStr(norvikSettleGameData?.jsonResp) ?? '';
    log('诺维结算数据', text);
    try {
      const data = objectMgr.Single(IJson).Parse<SettlementData>(text);
      return data instanceof Object ? data : undefined;
    } catch (error) {
      console.error('settlement data that are no JSON:', error);
      return undefined;
    }
  }
}

@AutoBind(IFinishConvert)
export class FinishConvert implements IFinishConvert {
  toModel({ win, gold, jsonData = {} }: IFinishNotify): IFinishModel {
    return {
      win: objectMgr.Single(IWinBus).getWin(win.id, objectMgr.Single(IToken).id),
      money: Value(Number, jsonData, 'cash'),
      vedioMoney: Value(Number, jsonData, 'video_cash'),
      gold: { gold },
      isCloseActive: this.isCloseBtnActive(jsonData),
    };
  }

  isCloseBtnActive({ force_video }: SettlementData): boolean {
    return Boolean(Number(force_video ?? 0));
  }
}

@autoJoin(IFinishNotify)
export class FinishDealer implements IProtoDealer<IFinishNotify> {
  Deal(_net: INet, notice: IFinishNotify): void {
    log('FinishDealer', notice);
    objectMgr.Single(IPlayerConvert).toUserInfos(notice.bills);
    objectMgr.Single(ITableInfo).id = ''; // with the result the player has left it
    objectMgr.Single(IMoneyTipsModel).array = notice.moneyTips;
    objectMgr.Single(IWinToken).id = notice.win.id;
    objectMgr.Single(IGameingBus).Stop();
    objectMgr.Single(ITurnTableModel).onSettlement();
    this.processFinishBus(notice);
    this.showSpecalEffect();
    const recorder = objectMgr.Single(IRecorderBus);
    recorder.close();
    recorder.openRecorderView(false);
    const { jsonData } = notice;
    if (jsonData) objectMgr.Single(IGuideCtrl).runConfig2(jsonData.guide_flag, jsonData.guide_first_flag);
  }

  /** The window waits until everyone has seen the cards. */
  private processFinishBus(notice: IFinishNotify): void {
    const open = () => {
      const convert = objectMgr.Single(IFinishConvert);
      this.processFinishData(notice);
      objectMgr.Single(IFinishCloseUseGoldAnim).data = convert.toModel(notice);
      objectMgr.Single(IFinishBus).Process(convert.toModel(notice));
      this.processPostFinish(notice);
      this.ProcessDialogs(notice);
    };
    laterInRound(2, open);
  }

  private showSpecalEffect(): void {
    laterInRound(1, () => objectMgr.Single(ISpecalCardCountAnimBus).Show());
  }

  private processFinishData(notice: IFinishNotify): void {
    const { jsonData } = notice;
    if (!jsonData) return;
    log('FinishDeserializabler.data', jsonData);
    const { ad_type } = jsonData;
    if (ad_type) for (const reward of objectMgr.GetNewedObjects(IAdRewardBus)) reward.type = textOf(ad_type);
    notice.gold = Value(Number, jsonData, 'gold');
  }

  /** A new player's first round looks won, whatever came of it. */
  private processPostFinish({ jsonData = {} }: IFinishNotify): void {
    if (Value(Number, jsonData, 'guide_flag') <= 0) return;
    for (const view of objectMgr.GetNewedObjects(IFinishView)) view.state = Result.Win;
  }

  private ProcessDialogs({ jsonData }: IFinishNotify): void {
    if (jsonData) objectMgr.Single(IFinishDialogBus).Process(jsonData);
  }
}
