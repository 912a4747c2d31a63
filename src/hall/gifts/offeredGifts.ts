/*
 * Opens the windows for card counters and for the daily gift and fills them from the server's
 * offer. Both buses activate the window first, then write the claims left to the registered views,
 * and keep the offer's ad_type for the claim that follows. The rewards of the daily gift go to the
 * items bus instead of the view.
 */
import { maybeNumber, numberOf, type PlatformNumber, type PlatformText } from '../../connection';
import { AutoBind, objectMgr } from '../../framework';
import { IPopUpBus } from '../../toolkit';
import { IItemsBus, ItemsType } from '../rewards/interfaces';
import {
  type CardRecorderOffer,
  CardRecorderPopView,
  type DailyOffer,
  DailyPopView,
  type ICardRecorder,
  ICardRecorderBus,
  ICardRecorderView,
  type IDaily,
  IDailyView,
  IDailyViewBus,
  type IGiftView,
} from './interfaces';

@AutoBind(ICardRecorderBus)
export class CardRecorderBus implements ICardRecorderBus {
  adType?: PlatformText;

  openCardRecord({ reward_num, surplus_times, ad_type }: CardRecorderOffer): void {
    objectMgr.Single(IPopUpBus).SetActive(CardRecorderPopView, true);
    this.Process({ itemNum: reward_num, leftTimes: surplus_times });
    this.adType = ad_type;
  }

  Process({ itemNum, leftTimes }: ICardRecorder): void {
    // Without a usable amount this becomes -1 and the view keeps its former text, whereas an
    // amount of 0 is shown as "x0".
    const offered = maybeNumber(itemNum) ?? -1;
    for (const view of objectMgr.GetNewedObjects(ICardRecorderView)) {
      if (offered >= 0) view.itemNum = `x${offered}`;
      showTimes(view, leftTimes);
    }
  }
}

@AutoBind(IDailyViewBus)
export class DailyViewBus implements IDailyViewBus {
  adType?: PlatformText;

  openDaily({ list, surplus_times, ad_type }: DailyOffer): void {
    objectMgr.Single(IPopUpBus).SetActive(DailyPopView, true);
    this.setViewData(list, surplus_times, ad_type);
  }

  /** Ignores an offer without a list of rewards. */
  setViewData(...[list, surplus_times, ad_type]: Parameters<IDailyViewBus['setViewData']>): void {
    // The return also leaves adType at the value of the previous offer. An empty list is still an
    // offer and passes this check.
    if (!list) return;
    const array = list.map(({ reward_type, reward_num }) => ({
      id: numberOf(reward_type),
      count: numberOf(reward_num),
    }));
    objectMgr.Single(IItemsBus).Process({ id: ItemsType.Daily, array });
    this.Process({ freeTimes: surplus_times });
    this.adType = ad_type;
  }

  Process({ freeTimes }: IDaily): void {
    for (const view of objectMgr.GetNewedObjects(IDailyView)) showTimes(view, freeTimes);
  }
}

function showTimes(view: IGiftView, times?: PlatformNumber): void {
  // Text and button get the same converted number, so they can't disagree.
  const left = numberOf(times);
  view.leftTimes = `今日剩余${left}次`;
  view.updateAdBtnState(left);
}
