/*
 * Handles the server's notice that a seat has played or passed and shows the result on the table.
 * The notice first passes a check for repeats, then goes to the cards, the effects, automatic play
 * and finally the countdown of the next turn. Showing a play sorts and groups its cards, stores it
 * as the play to beat and refreshes the selection and the hints. Grouping rests on a conversion
 * that turns a list of cards into runs of equal rank.
 */
import { log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  IForeacher,
  IIdFilter,
  type INet,
  type IProtoDealer,
  objectMgr,
} from '../../framework';
import { Cards } from '../cards/cardLists';
import { RowsView } from '../cards/fitOnTable';
import {
  type ICardModel,
  ICardSelectBus,
  ICardSelectTri,
  type ICards,
  ICardsBus,
  ICardsViewBus,
  IRecorderBus,
} from '../cards/interfaces';
import { ISimpleAIChatBus } from '../chat/interfaces';
import { IDiscardNotify } from '../messages/interfaces';
import { ICardCountBus, ITokenTaker } from '../seats/interfaces';
import { IGameSound, IOutCardSound } from '../sounds/interfaces';
import {
  ICountDownBus,
  IOutCardTipTaker,
  IUserOperationBus,
  IUserOperationTipBus,
} from '../turns/interfaces';
import {
  IAutoOutCard,
  ICardsTypeBus,
  ICardTipBus,
  ICompareBus,
  IOutCardBus,
  IOutCardSorter,
  IOutCardsView,
  type IRuleCard,
  IRuleCardConvert,
} from './interfaces';

/** The latest play of a seat. */
export class OutCardsView extends RowsView implements IOutCardsView {
  start(): void {
    objectMgr.AddToNewed(IOutCardsView, this);
  }
}

@AutoBind(IOutCardSorter)
export class OutCardSorter implements IOutCardSorter {
  /**
   * Expects cards sorted by rank. Sorting the groups leaves `cards` itself untouched, so each
   * `index` still points to the right slice. Groups of the same size keep their rank order because
   * `sort` is stable: K, K, T, 4, 4, 4 becomes 4, 4, 4, K, K, T.
   */
  Sort(cards: ICardModel[]): ICardModel[] {
    const groups = objectMgr.Single(IRuleCardConvert).convertToRuleCards(cards);
    return groups
      .sort((a, b) => b.count - a.count)
      .flatMap(({ index, count }) => cards.slice(index, index + count));
  }
}

@AutoBind(IOutCardBus)
export class OutCardBus implements IOutCardBus {
  Process(modle: ICards): void {
    this.MuteProcess(modle);
    // `modle.cards` was replaced by the grouped list in `MuteProcess`, so the sound gets that
    // order.
    objectMgr.Single(IOutCardSound).Play(modle);
  }

  MuteProcess(modle: ICards): void {
    objectMgr.Single(ICardsBus).Sort(modle.cards);
    modle.cards = objectMgr.Single(IOutCardSorter).Sort(modle.cards);
    this.render(modle);
    // Must come before `Apply` and the clearing of the hints, because the play button and the
    // hints are judged against the stored target.
    objectMgr.Single(ICompareBus).UpdateTarget(modle);
    objectMgr.Single(ICardSelectBus).ClearSelectedCards(modle);
    objectMgr.Single(ICardSelectTri).Apply();
    objectMgr.Single(ICardTipBus).Clear();
    // Clears the old play of the next seat, whose turn it is now.
    this.render(new Cards(objectMgr.Single(ITokenTaker).Next(modle.id)));
  }

  Clear(): void {
    for (const view of objectMgr.GetNewedObjects(IOutCardsView)) view.Clear();
  }

  private render(cards: ICards): void {
    objectMgr.Single(IForeacher).Model(IOutCardsView, IIdFilter, ICardsViewBus, cards);
  }
}

export class RuleCard implements IRuleCard {
  /**
   * The card that opens a run is already counted.
   */
  count = 1;

  constructor(
    public index: number,
    public num = 0,
  ) {}
}

@AutoBind(IRuleCardConvert)
export class RuleCardConvert implements IRuleCardConvert {
  /**
   * Only neighbours are merged, so 3, 5, 3 gives three runs, while Q, Q, Q, 9 gives a run of three
   * at index 0 and a run of one at index 3. An empty list gives no runs.
   */
  convertToRuleCards(src: ICardModel[]) {
    const runs: RuleCard[] = [];
    src.forEach(({ num }, index) => {
      // Undefined for the first card, which therefore opens a run.
      const last = runs.at(-1);
      if (last?.num === num) last.count++;
      else runs.push(new RuleCard(index, num));
    });
    return runs;
  }
}

/** Shows a play or a pass, then starts the next turn. */
@autoJoin(IDiscardNotify)
export class DiscardProtoDealer implements IProtoDealer<IDiscardNotify> {
  Deal(_net: INet, notice: IDiscardNotify): void {
    log('DiscardProtoDealer');
    const { outcard, countdown } = notice;
    // A new play or pass ends the turn. If the turn stays the same, the table already shows the play or pass.
    if (objectMgr.Single(IUserOperationBus).isCurrent(countdown)) return;
    objectMgr.Single(ICardCountBus).Process(notice.cardCounts);
    // Has to run before `TryRun`, which needs the new play to beat and the hand without the cards
    // just played.
    objectMgr.Single(IOutCardBus).Process(outcard);
    objectMgr.Single(ICardsTypeBus).Process(notice.cardsType);
    objectMgr.Single(IUserOperationTipBus).Process(objectMgr.Single(IOutCardTipTaker).getOutCardTip(notice));
    objectMgr.Single(IAutoOutCard).TryRun(outcard);
    objectMgr.Single(IUserOperationBus).OutCardState(countdown.id);
    objectMgr.Single(ICountDownBus).Process(countdown);
    objectMgr.Single(ICardSelectTri).Apply();
    objectMgr.Single(IRecorderBus).Process(notice.recorder);
    objectMgr.Single(IGameSound).Play('discard');
    objectMgr.Single(ISimpleAIChatBus).Chat(countdown);
  }
}
