import { maybeNumber, numberOf, textOf } from '../../connection';
import { log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  getTypeName,
  type IBinder,
  type INet,
  type IProtoDealer,
  objectMgr,
} from '../../framework';
import { IGuideCtrl } from '../../guide/interfaces';
import { IGameEvent, IPopEnent } from '../../hall/reports/interfaces';
import { IFinishCloseUseGoldAnim } from '../../hall/rewards/interfaces';
import { IAdRewardBus, IFinishDialogBus } from '../../hall/settlement/interfaces';
import { ITaskHandler } from '../../hall/tasks/interfaces';
import { ITurnTableModel } from '../../hall/wheel/interfaces';
import { IRecorderBus } from '../cards/interfaces';
import { IChatsViewTri } from '../chat/interfaces';
import { IFinishConvert, IFinishNotify } from '../messages/interfaces';
import { ICardCountBus, IMoneyTipsModel, IPlayerConvert, Result } from '../seats/interfaces';
import { IGameSound } from '../sounds/interfaces';
import { ICountDownBus, ISystemOpBus } from '../turns/interfaces';
import {
  FinishPopupView,
  IFinishBus,
  type IFinishModel,
  IFinishView,
  ISpecalCardCountAnimBus,
  IWinToken,
} from './interfaces';
import { laterInRound } from './laterInRound';
import { ShowFinishWindow } from './settlementWindow';
import { whereabouts } from './whereabouts';

@autoJoin(IFinishNotify)
export class FinishDealer implements IProtoDealer<IFinishNotify> {
  Deal(_net: INet, notice: IFinishNotify): void {
    log('FinishDealer');
    whereabouts.whenOpen(() => this.settle(notice));
  }

  private settle(notice: IFinishNotify): void {
    const hasBegun = whereabouts.at === 'playing';
    if (!whereabouts.settle(notice, () => this.processFinishBus(notice))) return;
    objectMgr.Single(IPlayerConvert).toUserInfos(notice.bills);
    objectMgr.Single(IMoneyTipsModel).array = notice.moneyTips;
    objectMgr.Single(IWinToken).id = notice.win.id;
    log('FinishDealer.goldTips', notice.moneyTips);
    log('结算dealer:', notice);
    // The player's data, which arrive after each login, already include a round that ended before.
    if (hasBegun) objectMgr.Single(ITurnTableModel).onSettlement();
    this.showSpecalEffect();
    const recorder = objectMgr.Single(IRecorderBus);
    recorder.close();
    recorder.openRecorderView(false);
    const { jsonData } = notice;
    if (!jsonData) return;
    const { guide_flag, guide_first_flag } = jsonData;
    objectMgr.Single(IGuideCtrl).runConfig2(maybeNumber(guide_flag), maybeNumber(guide_first_flag));
  }

  /** Opens the settlement window. */
  private processFinishBus(notice: IFinishNotify): void {
    const convert = objectMgr.Single(IFinishConvert);
    this.processFinishData(notice);
    objectMgr.Single(IFinishCloseUseGoldAnim).data = convert.toModel(notice);
    objectMgr.Single(IFinishBus).Process(convert.toModel(notice));
    this.processPostFinish(notice);
    this.ProcessDialogs(notice);
  }

  private showSpecalEffect(): void {
    laterInRound(1, () => objectMgr.Single(ISpecalCardCountAnimBus).Show());
  }

  private processFinishData(notice: IFinishNotify): void {
    const { jsonData } = notice;
    if (!jsonData) return;
    log('FinishDeserializabler.data', jsonData);
    const { ad_type } = jsonData;
    if (ad_type) {
      for (const reward of objectMgr.GetNewedObjects(IAdRewardBus)) {
        log('ProcessJson.award', reward);
        reward.type = textOf(ad_type);
      }
    }
    notice.gold = numberOf(jsonData.gold);
  }

  /** Presents a new player's first round as a win, whatever the result. */
  private processPostFinish({ jsonData = {} }: IFinishNotify): void {
    if (numberOf(jsonData.guide_flag) <= 0) return;
    for (const view of objectMgr.GetNewedObjects(IFinishView)) view.state = Result.Win;
  }

  private ProcessDialogs({ jsonData }: IFinishNotify): void {
    if (jsonData) objectMgr.Single(IFinishDialogBus).Process(jsonData);
  }
}

@AutoBind(IFinishBus)
export class FinishBus implements IFinishBus {
  Process(model: IFinishModel): void {
    for (const observer of objectMgr.GetNewedObjects(IFinishBus)) {
      try {
        observer.Process(model);
      } catch (error) {
        console.error(error);
      }
    }
  }
}

/** The steps that end a round, in order of execution. */
const finishObservers = {
  ShowFinishWindow,
  ClaerOpView() {
    objectMgr.Single(ISystemOpBus).Clear();
  },
  /** Does nothing, because `FinishDealer` has already stopped the round. */
  StopGame() {},
  ClearCountDown() {
    objectMgr.Single(ICountDownBus).Clear();
  },
  HideCardCountView() {
    objectMgr.Single(ICardCountBus).Show(false);
  },
  PlayFinishSound({ win }: IFinishModel) {
    objectMgr.Single(IGameSound).Play(`finish${win}`);
  },
  TaskGameFinish() {
    objectMgr.Single(ITaskHandler).reqTaskList();
  },
  HideChat() {
    objectMgr.Single(IChatsViewTri).Close();
  },
  AnalizeFinish({ win }: IFinishModel) {
    const page = `${getTypeName(FinishPopupView)}_${win === Result.Win ? 'win' : 'loss'}`;
    objectMgr.Single(IPopEnent).Start(page);
  },
  AnalizeFinish2({ win }: IFinishModel) {
    objectMgr.Single(IGameEvent).End(win === Result.Win);
  },
  /** Does nothing, because the win-streak reward is only offered when the settlement window closes. */
  WinRepeatedlyGameFinish() {},
};

export class FinishBinder implements IBinder {
  Bind(): void {
    log('bind');
    for (const Process of Object.values(finishObservers)) objectMgr.AddToNewed(IFinishBus, { Process });
  }
}
