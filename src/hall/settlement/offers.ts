/*
 * Distributes the server's offers after a round to the handlers that open the matching windows.
 * The dispatcher looks up each registered handler's key in `auxiliary_Info` and passes on the
 * entry that it finds. Handlers have to be registered by the binder first, and their registration
 * order decides the order of the windows.
 */
import { log } from '../../engine';
import { AutoBind, type IBinder, objectMgr, Pair } from '../../framework';
import { IFinishConvert } from '../../table/messages/interfaces';
import type { PopupType } from '../../toolkit';
import {
  type CardRecorderOffer,
  CardRecorderPopView,
  type DailyOffer,
  DailyPopView,
  DiamondVideoPop,
  FreeRedEnvelopePopView,
  ICardRecorderBus,
  IDailyViewBus,
  LevelRewardPop,
  LuckyRedPacketPopView,
} from '../gifts/interfaces';
import { IPopupCloseBus } from '../rewards/interfaces';
import { TurntableOpenHandler } from '../wheel/entryButton';
import { TurnTablePop } from '../wheel/interfaces';
import { IWinRepeatedlyModel, WinRepeatedlyPopView } from '../winStreak/interfaces';
import { IFinishDialogBus, IFinishPopKeyUIBinder } from './interfaces';

/** Passes each offer to its handler. */
@AutoBind(IFinishDialogBus)
export class FinishDialogBus implements IFinishDialogBus {
  get key(): string {
    throw new Error('Method not implemented.');
  }

  Process({ auxiliary_Info }: { auxiliary_Info?: object }): void {
    if (!auxiliary_Info) return;
    // The loop runs over the handlers, not the offers. With `table_info`, `daily` and `card`
    // present, the card window comes first, then daily, then the wheel. An offer without a
    // handler, such as `gold`, is ignored.
    for (const offer of objectMgr.GetNewedObjects(IFinishDialogBus)) {
      const entry = Reflect.get(auxiliary_Info, offer.key);
      if (entry) offer.Process(entry);
    }
    // The model gets the whole object, even if it contains no `game` entry, so it learns about
    // rounds without a streak offer, too.
    objectMgr.Single(IWinRepeatedlyModel).onSettlement(auxiliary_Info);
  }

  /** Unused: sets whether the close button of an offer's window starts a video. */
  ActiveCloseBtn(bus: IFinishDialogBus, data: object): void {
    const startsVideo = objectMgr.Single(IFinishConvert).isCloseBtnActive(data);
    const type = objectMgr.Single(IFinishPopKeyUIBinder).getView(bus.key);
    if (type) objectMgr.Single(IPopupCloseBus).SetActive(type, startsVideo);
  }
}

@AutoBind(IFinishPopKeyUIBinder)
export class FinishPopKeyUIBinder implements IFinishPopKeyUIBinder {
  private readonly views: Pair<string, PopupType>[] = [
    new Pair('card', CardRecorderPopView),
    new Pair('daily', DailyPopView),
    new Pair('gold', DiamondVideoPop),
    new Pair('free_package', FreeRedEnvelopePopView),
    new Pair('level', LevelRewardPop),
    new Pair('lucky', LuckyRedPacketPopView),
    new Pair('table_info', TurnTablePop),
    new Pair('game', WinRepeatedlyPopView),
  ];

  getView(key: string): PopupType | undefined {
    // An unknown key gives undefined, so callers have to check the result.
    return this.views.find(pair => pair.key === key)?.value;
  }
}

/** Only logs the offer, because winStreak/offer.ts opens the window for the win streak reward. */
export class WinRepeatedlyDialogBus implements IFinishDialogBus {
  readonly key = 'game';

  Process(): void {
    log('调起连胜奖励');
  }
}

export class CardRecorderDialogBus implements IFinishDialogBus {
  readonly key = 'card';

  Process(data: CardRecorderOffer): void {
    objectMgr.Single(ICardRecorderBus).openCardRecord(data);
  }
}

export class DailyDialogBus implements IFinishDialogBus {
  readonly key = 'daily';

  Process(data: DailyOffer): void {
    objectMgr.Single(IDailyViewBus).openDaily(data);
  }
}

export class TurnTableDialogBus implements IFinishDialogBus {
  readonly key = 'table_info';

  /**
   * The entry's content is not used. Its presence alone opens the wheel.
   */
  Process(): void {
    TurntableOpenHandler.open();
  }
}

export class FinishDialogBusBinder implements IBinder {
  Bind(): void {
    // Changing this order changes the order in which the windows open. Registering a handler twice
    // would process its offer twice.
    for (const offer of [WinRepeatedlyDialogBus, CardRecorderDialogBus, DailyDialogBus, TurnTableDialogBus])
      objectMgr.AddToNewed(IFinishDialogBus, new offer());
  }
}
