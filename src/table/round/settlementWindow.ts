import { IUserInfoProto } from '../../account/interfaces';
import { textOf, Value } from '../../connection';
import { Component, log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  IForeacher,
  type INet,
  type IProtoDealer,
  objectMgr,
  send,
} from '../../framework';
import { IGuideCtrl } from '../../guide/interfaces';
import { type IGoldView, IGoldViewBus, IPopupCloseBus } from '../../hall/rewards/interfaces';
import { IAdRewardBus, IFinishCloseUseGoldAnim, IFinishDialogBus } from '../../hall/settlement/interfaces';
import { ITurnTableModel } from '../../hall/wheel/interfaces';
import { AStateView, type FormatText, IPopUpBus } from '../../toolkit';
import { IRecorderBus } from '../cards/interfaces';
import { IFinishConvert, IFinishNotify, IPlayerConvert, ITableInfo } from '../messages/interfaces';
import {
  IMoneyFormator,
  IMoneyTipBus,
  IMoneyTipsModel,
  IPlayerBus,
  IReachTipBus,
  Result,
} from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import {
  AppUIType,
  FinishPopupView,
  IClearBus,
  IFinishBus,
  type IFinishModel,
  IFinishView,
  IFinishViewBus,
  IGameingBus,
  IHomeBus,
  ISpecalCardCountAnimBus,
  IWinToken,
} from './interfaces';
import { laterInRound } from './laterInRound';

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

/** The window is painted at once and opens when its turn has come. */
export class ShowFinishWindow implements IFinishBus {
  Process(model: IFinishModel): void {
    objectMgr.Single(IPopupCloseBus).SetActive(FinishPopupView, model.isCloseActive);
    objectMgr.Single(IPopUpBus).SetActive(FinishPopupView, true);
    objectMgr.Single(IForeacher).ModelForeachView(IFinishView, IFinishViewBus, model);
  }
}

@AutoBind(IFinishViewBus)
export class FinishViewBus implements IFinishViewBus {
  Process({ money, vedioMoney, gold, win }: IFinishModel, view: IFinishView): void {
    const yuan = objectMgr.Single(IMoneyFormator);
    view.money = yuan.format(money);
    view.videoMoney = yuan.format(vedioMoney);
    objectMgr.Single(IGoldViewBus).Process(gold, view.diamond);
    view.state = win;
  }
}

export class FinishView extends Component implements IFinishView {
  /** One in each look. */
  videoMoneyTxts: FormatText[] = [];
  diamondView!: IGoldView & Component;

  start(): void {
    objectMgr.AddToNewed(IFinishView, this);
  }

  /** The tips at the seats tell it. */
  set money(_v: string) {}

  set videoMoney(v: string) {
    for (const label of this.videoMoneyTxts) label.setString(0, v);
  }

  get diamond(): IGoldView {
    return this.diamondView;
  }

  set state(v: number) {
    const looks = this.node.get(AStateView);
    if (looks) looks.state = v;
  }
}

/** Leads from the closed window back to the home panel. */
export class FinishShowTip extends Component {
  /** In seconds: the player reads the money tips first. */
  readTime!: number;

  start(): void {
    objectMgr
      .Single(IPopUpBus)
      .GetPopup(FinishPopupView)
      ?.onClose.Add(() => this.leave());
  }

  private leave(): void {
    objectMgr.Single(IMoneyTipBus).Process(objectMgr.Single(IMoneyTipsModel).array);
    objectMgr.Single(IPlayerBus).ProcessPlayers();
    objectMgr.Single(IClearBus).Clear();
    objectMgr.Single(IReachTipBus).Run();
    laterInRound(this.readTime, () => objectMgr.Single(IHomeBus).Show(true));
    send(IUserInfoProto);
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
  }
}
