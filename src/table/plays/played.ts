/*
 * Shows plays on the table and sends the player's own plays and passes to the server. A play from
 * a seat is sorted, painted and stored as the new target, and then the selection and the hints are
 * brought up to date. In the other direction, the current selection is sent together with its
 * type. Per-seat counters record who has played cards.
 */
import { AutoBind, IForeacher, IIdFilter, objectMgr, send } from '../../framework';
import { AnimView } from '../../toolkit';
import { Cards, CardsView } from '../cards/cardLists';
import {
  type ICardModel,
  ICardSelectBus,
  ICardSelectTri,
  type ICards,
  ICardsBus,
  ICardsViewBus,
  IOutCardBus,
  IOutCardCount,
  IOutCardCountBus,
  IOutCardSorter,
  IOutCardsTri,
  IOutCardsView,
} from '../cards/interfaces';
import { IDiscardReq, ITokenTaker } from '../messages/interfaces';
import { IOutCardSound, IPassSound } from '../seats/interfaces';
import type { ICardCountModel } from '../turns/interfaces';
import { ICardTipBus, ICompareBus, IRuleCardConvert, IRules, RuleType } from './interfaces';

/** A seat's latest play, which pops in. */
export class OutCardsView extends CardsView implements IOutCardsView {
  start(): void {
    objectMgr.AddToNewed(IOutCardsView, this);
  }

  override Clear(): void {
    super.Clear();
    this.node.get(AnimView)?.Play();
  }
}

@AutoBind(IOutCardSorter)
export class OutCardSorter implements IOutCardSorter {
  /**
   * The cards must already be sorted by rank, because only neighbours form a group. `sort` is
   * stable, so groups of the same size keep their order: K, T, 4, 4, 4 becomes 4, 4, 4, K, T.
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
    // Runs before the sound, so that `Play` receives the cards in their grouped order.
    this.MuteProcess(modle);
    objectMgr.Single(IOutCardSound).Play(modle);
  }

  /**
   * The order of the steps matters. Sorting by rank has to precede the grouping, and the new
   * target has to be stored before the button and the hints are refreshed, since both depend on
   * the play to beat.
   */
  MuteProcess(modle: ICards): void {
    objectMgr.Single(ICardsBus).Sort(modle.cards);
    // Writes the grouped list back into the caller's object, so later users of `modle` see the
    // same order as the table.
    modle.cards = objectMgr.Single(IOutCardSorter).Sort(modle.cards);
    this.paint(modle);
    objectMgr.Single(ICompareBus).UpdateTarget(modle);
    objectMgr.Single(ICardSelectBus).ClearSelectedCards(modle);
    objectMgr.Single(ICardSelectTri).Apply();
    objectMgr.Single(ICardTipBus).Clear();
    this.paint(new Cards(objectMgr.Single(ITokenTaker).Next(modle.id))); // whose turn it is now
  }

  Clear(): void {
    for (const view of objectMgr.GetNewedObjects(IOutCardsView)) view.Clear();
  }

  private paint(cards: ICards): void {
    objectMgr.Single(IForeacher).Model(IOutCardsView, IIdFilter, ICardsViewBus, cards);
  }
}

@AutoBind(IOutCardsTri)
export class OutCardTri implements IOutCardsTri {
  Do(): void {
    const { cards } = objectMgr.Single(ICardSelectBus).takeSelectCards();
    // An empty selection has the type `None`, the same type that `Pass` sends.
    const cardType = objectMgr.Single(IRules).getRule(cards).type;
    send(IDiscardReq, { cardType, cards });
  }

  Pass(): void {
    send(IDiscardReq, { cardType: RuleType.None, cards: [] });
    objectMgr.Single(IPassSound).Play();
  }
}

@AutoBind(IOutCardCount)
export class OutCardCount implements IOutCardCount {
  constructor(
    public id = 0,
    public count = 0,
  ) {}
}

@AutoBind(IOutCardCountBus)
export class OutCardCountBus implements IOutCardCountBus {
  private readonly array: ICardCountModel[] = [];

  Inc(token: number): void {
    // The first play of a seat creates its entry with a count of 1, and later plays raise that
    // count.
    const seat = this.find(token);
    if (seat) seat.count++;
    else this.array.push(new OutCardCount(token, 1));
  }

  Clear(): void {
    this.array.length = 0;
  }

  isRunFirst(): boolean {
    return this.array.length === 0;
  }

  /**
   * A seat without an entry has not played any cards, hence 0.
   */
  getCount(token: number): number {
    return this.find(token)?.count ?? 0;
  }

  private find(token: number): ICardCountModel | undefined {
    return this.array.find(({ id }) => id === token);
  }
}
