/*
 * Decides after a round whether the win streak reward is offered, then requests the offer and
 * shows it. The settlement data sets `enablePop`, which is read when the settlement window closes,
 * so the data must be processed before that. The window opens without waiting for the reply, and
 * `onGetPacketData` fills in the amounts later.
 */
import { maybeNumber, numberOf, textOf } from '../../connection';
import { Component, log } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { IRewardAd } from '../../host';
import { FinishPopupView } from '../../table/round/interfaces';
import { IPopUpBus } from '../../toolkit';
import { forgetRefusal } from '../rewards/refusals';
import {
  IWinRepeatedlyHandler,
  IWinRepeatedlyModel,
  IWinRepeatedlyProto,
  IWinRepeatedlyUIBus,
  IWinRepeatedlyUIView,
  type MatchReward,
  WinRepeatedlyPopView,
} from './interfaces';

@AutoBind(IWinRepeatedlyModel)
export class WinRepeatedlyModel extends IWinRepeatedlyModel {
  videoComplete = false;
  enablePop = false;

  /** If the server sends `table_info`, the wheel opens, and the win streak reward is not offered. */
  onSettlement({ game, table_info }: Parameters<IWinRepeatedlyModel['onSettlement']>[0]): void {
    // An empty object counts as present: `{ game: {} }` gives true, while `{ game: {}, table_info:
    // {} }` gives false.
    this.enablePop = game != null && table_info == null;
    log(`连胜游戏结算处理结果:${this.enablePop}`);
  }
}

@AutoBind(IWinRepeatedlyHandler)
export class WinRepeatedlyHandler implements IWinRepeatedlyHandler {
  reqRedPacketData(openWindow = false): void {
    send(IWinRepeatedlyProto);
    // Without `openWindow`, the stored offer stays until a reply replaces it.
    if (!openWindow) return;
    const model = objectMgr.Single(IWinRepeatedlyModel);
    model.adType = undefined; // the server would reject the value of an earlier offer
    model.videoComplete = false;
    forgetRefusal(WinRepeatedlyPopView);
    // The empty offer clears the amount of an earlier one, so the label reads "?元" until the reply
    // arrives.
    this.show({});
    objectMgr.Single(IPopUpBus).SetActive(WinRepeatedlyPopView, true);
  }

  onGetPacketData(data: MatchReward): void {
    objectMgr.Single(IWinRepeatedlyModel).adType = textOf(data.ad_type);
    this.show(data);
  }

  /**
   * The amounts go straight to the registered views and are not kept in the model.
   */
  private show({ cash, max_cash }: MatchReward): void {
    const views = objectMgr.GetNewedObjects(IWinRepeatedlyUIView);
    log(`连胜UI窗口数量：${views.length}`);
    const reward = { moneyReward: numberOf(cash), maxReward: maybeNumber(max_cash) };
    for (const view of views) objectMgr.Single(IWinRepeatedlyUIBus).Process(view, reward);
  }
}

/** Offers the win streak reward when the settlement window closes. */
export class WinRepeatedlyPopListener extends Component {
  /**
   * Whether the last video since the settlement window opened was watched to the end. It is reset
   * on opening because `IRewardAd` also reports videos that were started elsewhere.
   */
  private isWatch = false;

  start(): void {
    log('对局红包监听组件');
    const settlement = objectMgr.Single(IPopUpBus).GetPopup(FinishPopupView);
    settlement?.onOpen.Add(() => {
      this.isWatch = false;
    });
    settlement?.onClose.Add(() => this.onSettled());
    objectMgr.Single(IRewardAd).onClose.Add(isReward => {
      log(`连胜看视频监听：${isReward}`);
      this.isWatch = isReward;
    });
  }

  private onSettled(): void {
    log(`结算窗口关闭了:${this.isWatch}`);
    // A skipped video leaves `isWatch` false, so the offer still follows.
    if (this.isWatch || !objectMgr.Single(IWinRepeatedlyModel).enablePop) return;
    objectMgr.Single(IWinRepeatedlyHandler).reqRedPacketData(true);
  }
}
