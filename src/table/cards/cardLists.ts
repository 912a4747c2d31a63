/*
 * Orders lists of cards and displays them. CardsBus sorts a list, updates the player's own cards
 * and then passes the list to the views that IIdFilter selects. CardsViewBus rebuilds such a view
 * card by card, and CardsView tells its listeners after each card that is added or removed.
 */
import type { SceneNode } from '../../engine';
import { Action, AutoBind, IForeacher, IIdFilter, joinIn, objectMgr } from '../../framework';
import { ListView } from '../../toolkit';
import { IConfig, ITokenViewBus } from '../seats/interfaces';
import { CardView } from './cardFace';
import {
  ICardBus,
  type ICardModel,
  ICardSelectBus,
  ICards,
  ICardsBus,
  ICardsView,
  ICardsViewBus,
  ICardViewBus,
  IShowCardsView,
} from './interfaces';

@AutoBind(ICardBus)
export class CardBus implements ICardBus {
  Compare(a: ICardModel, b: ICardModel): number {
    // Higher num comes first, then higher color: 5♠ (2, 3) against 5♥ (2, 2) gives 2 - 3 = -1, so
    // 5♠ leads. Equal relies on 0 meaning the same rank and suit.
    return b.num - a.num || b.color - a.color;
  }

  Equal(a: ICardModel, b: ICardModel): boolean {
    return this.Compare(a, b) === 0;
  }

  Includes(list: readonly ICardModel[], card: ICardModel): boolean {
    return list.some(other => this.Equal(other, card));
  }
}

@AutoBind(ICards)
export class Cards implements ICards {
  constructor(
    public id = 0,
    public cards: ICardModel[] = [],
  ) {}
}

export class CardsView extends ListView<CardView> implements ICardsView {
  readonly onAdd = new Action();
  readonly onRemove = new Action();

  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  override Add(item: CardView): void {
    super.Add(item);
    this.onAdd.Invoke();
  }

  Remove(id: number): void {
    // Cards keep the id they got when the view was filled, so id and position drift apart: once
    // card 0 is gone, card 2 sits at position 1.
    const at = this.items.findIndex(item => item.id === id);
    if (at < 0) return;
    this.items.splice(at, 1);
    // Items and nodes are parallel lists, so both must lose the same position.
    const [node] = this.nodes.splice(at, 1);
    node?.destroy();
    this.onRemove.Invoke();
  }

  protected getItemViewComponent(node: SceneNode): CardView {
    const view = node.get(CardView);
    if (!view) throw new Error(`"${node.name}" has no CardView`);
    return view;
  }
}

@AutoBind(ICardsViewBus)
export class CardsViewBus implements ICardsViewBus {
  Process({ cards }: ICards, view: ICardsView): void {
    const viewBus = objectMgr.Single(ICardViewBus);
    view.Clear();
    cards.forEach((card, id) => {
      const item = view.New();
      viewBus.Process(card, item);
      // Has to be set before Add, whose listeners then see a finished card.
      item.id = id;
      view.Add(item);
    });
  }
}

@AutoBind(ICardsBus)
export class CardsBus implements ICardsBus {
  Process(cards: ICards): void {
    // Reorders the caller's own array, not a copy.
    this.Sort(cards.cards);
    // This has to come first, because the view of the player's hand reads the updated model.
    objectMgr.Single(ICardSelectBus).UpdateOwnCards(cards);
    objectMgr.Single(IForeacher).Model(ICardsView, IIdFilter, ICardsViewBus, cards);
  }

  Sort(list: ICardModel[]): void {
    const bus = objectMgr.Single(ICardBus);
    list.sort((a, b) => bus.Compare(a, b));
  }

  Clear(): void {
    const { lastSmallCardId } = objectMgr.Single(IConfig);
    // Spares the strip of small bottom cards, which stays until ClearLast.
    for (const view of objectMgr.GetNewedObjects(ICardsView)) if (view.id !== lastSmallCardId) view.Clear();
  }

  ClearLast(): void {
    for (const view of objectMgr.GetNewedObjects(ICardsView)) view.Clear();
  }
}

export class CardsJoinIn extends joinIn(ICardsView, CardsView) {}

/** A hand that is revealed at the end of a round. `ICardsBus` does not clear it. */
export class ShowCardsIoin extends joinIn(IShowCardsView, CardsView) {}
