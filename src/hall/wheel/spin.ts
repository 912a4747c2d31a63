import { IUserInfoProto } from '../../account/interfaces';
import { IDelayRunner, numberOf } from '../../connection';
import { Button, clock, log } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IRewardAd } from '../../host';
import { IPopUpBus, ISoundBus, IToastBus, isPending, type PopupType } from '../../toolkit';
import { AwardBase } from '../rewards/awards';
import {
  AAdFinish,
  AuxiliaryType,
  type AwardEntry,
  type GainItemData,
  IAuxiliaryProto,
  IGainBus,
  IOffer,
  RewardType,
} from '../rewards/interfaces';
import { setClickable } from '../rewards/pendingClaims';
import { AdButtonView } from '../rewards/videoButton';
import { SECTORS, TurnTableResultAni, TurnTableRotationAni } from './animations';
import { TurntableOpenHandler } from './entryButton';
import {
  ITurnTableModel,
  ITurnTableProto,
  ITurnTableUIBus,
  ITurntableExtractBus,
  ITurntableExtractView,
  TurnTablePop,
} from './interfaces';
import { missingRounds } from './roundsToSpin';
import { TurnTableUIView } from './window';

/** The button that starts the video before a spin. */
export class TurnTableAdbuttonView extends AdButtonView implements IOffer {
  onLoad(): void {
    objectMgr.AddToNewed(IOffer, this);
  }

  /** Does nothing from the beginning of a spin until the wheel closes, because the wheel shows the prize. */
  renew(): void {
    const isSpun = this.node.shown && !this.node.get(Button)?.interactable;
    if (isPending(TurnTablePop) && !isSpun) TurntableOpenHandler.requestPrizes();
  }

  override onAdButtonClick(): void {
    const model = objectMgr.Single(ITurnTableModel);
    if (!model.enableChouJiang()) {
      objectMgr.Single(IToastBus).Show(missingRounds(model));
      if (model.surplusNum === 0) send(IUserInfoProto); // the server may have refused the claim for the last spin
    } else if (model.winId) super.onAdButtonClick();
    else send(ITurnTableProto); // the server has not sent the prizes yet
  }
}

/** Spins the wheel to the prize chosen by the server, and then claims the prize. */
export class TurnTableFinish extends AAdFinish {
  /** Id of the prize to which the wheel is turning. */
  private prize?: string;

  /**
   * Updates the number of available spins and the video button whenever the wheel opens. The wheel may still be
   * spinning if the player closed it while the video was loading.
   */
  onEnable(): void {
    setClickable(this.node, this.prize === undefined);
    this.node.closest(TurnTableUIView)?.updTimeDes();
  }

  /** If the login expires during the spin, the wheel disappears. The player has won the prize nevertheless. */
  onDestroy(): void {
    this.claimPrize();
  }

  override get offer(): string | undefined {
    return objectMgr.Single(ITurnTableModel).winId;
  }

  override onAdFinish(isReward: boolean, offer?: string): void {
    if (!isReward) return;
    setClickable(this.node, false);
    log('请求转盘奖励');
    const model = objectMgr.Single(ITurnTableModel);
    // If the player has reopened the wheel during the video, its prizes may not have arrived yet.
    model.winId ??= offer;
    this.prize = model.winId;
    const view = this.alive && this.node.closest(TurnTableUIView);
    if (view) this.spin(view);
    else this.claimPrize(); // the login has expired during the video
  }

  private spin(view: TurnTableUIView): void {
    const { rewardItemList = [] } = objectMgr.Single(ITurnTableModel);
    const sector = rewardItemList.findIndex(({ id }) => id === this.prize);
    view.updTimeDes();
    view.setCloseBtnEnable(false);
    view.resultAni.get(TurnTableResultAni)?.playPointAniByName('animation2');
    objectMgr.Single(ISoundBus).Play({ url: 'audios/core/luckyWhell2' });
    view.node.get(TurnTableRotationAni)?.rotation((sector * 360) / SECTORS, () => this.stopped(view));
  }

  private stopped(view: TurnTableUIView): void {
    const result = view.resultAni.get(TurnTableResultAni);
    result?.play();
    result?.playPointAniByName('animation2');
    view.setCloseBtnEnable(true);
    view.setSelectItemColor();
    objectMgr.Single(ISoundBus).Play({ url: 'audios/core/luckyWhell' });
    this.claimPrize();
  }

  /** Claims the prize as soon as the client is connected. The connection may have been lost during the spin. */
  private claimPrize(): void {
    const { prize } = this;
    if (prize === undefined) return;
    this.prize = undefined;
    const { ad_type = '' } = objectMgr.Single(ITurnTableModel);
    log(`动画结束后 winid:${prize}, type:${ad_type}`);
    objectMgr.Single(IDelayRunner).Enqueue(() => this.claim(prize, ad_type));
  }

  /** Claims the prize. Turns `isUseAd` off for a moment, so that the claim contains no advertisement data. */
  private claim(auxiliary_sub_id: string, ad_type: string): void {
    // The spin is used up. The player's data, which contain the new number, may arrive seconds later.
    objectMgr.Single(ITurnTableModel).available_quantity--;
    const ad = objectMgr.Single(IRewardAd);
    const { isUseAd } = ad;
    ad.isUseAd = false;
    try {
      send(IAuxiliaryProto, { type: AuxiliaryType.Turntable, auxiliary_sub_id, ad_type });
    } finally {
      ad.isUseAd = isUseAd;
    }
  }
}

/** Seconds between the server's reply to the claim and the display of the prize. */
const PRIZE_DELAY = 1.5;
/** Seconds between the server's reply to the claim and the closing of the wheel. */
const CLOSE_DELAY = 2;

export class TurnTableAward extends AwardBase {
  readonly key = 'turntable_reward';

  protected override getAwardArray({ reward_type, reward_num }: AwardEntry): GainItemData[] {
    return [{ rewardType: numberOf(reward_type), rewardNum: reward_num }];
  }

  protected getPopUpType(): PopupType {
    return TurnTablePop;
  }

  override dealData(entry: AwardEntry): void {
    if (numberOf(entry.reward_type) === RewardType.Extract)
      clock.after(PRIZE_DELAY, () => this.showPaidOut(entry));
    else {
      const items = this.getItems(entry);
      clock.after(PRIZE_DELAY, () => this.showReward(items));
    }
    clock.after(CLOSE_DELAY, () => objectMgr.Single(IPopUpBus).SetActive(TurnTablePop, false));
  }

  private showReward(items: GainItemData[]): void {
    objectMgr.Single(IGainBus).ShowAfterClosePop(items, this.getPopUpType(), () => {
      objectMgr.Single(ITurnTableUIBus).onGotReward();
      log('获取奖励窗口关闭');
    });
  }

  private showPaidOut({ reward_num }: AwardEntry): void {
    const bus = objectMgr.Single(ITurntableExtractBus);
    for (const view of objectMgr.GetNewedObjects(ITurntableExtractView))
      bus.Process({ money: numberOf(reward_num) }, view);
  }
}
