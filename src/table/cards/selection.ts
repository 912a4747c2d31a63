/*
 * Keeps track of which cards of the player's hand are selected and shows that on the card views.
 * Selections are lists of ids, and an id is an index into `ownCards`. Touch code changes the ids
 * through `ICardSelectTri`, which passes the model on to the views: first the highlight, then the
 * raised position. `CardSelectBus` replaces the hand, removes played cards and turns ids back into
 * cards. The id arrays are changed in place, so code that holds a reference sees the changes.
 */
import type { Class } from '../../engine';
import {
  AutoBind,
  Clear,
  ComponentProxy,
  FromChildCollectionView,
  objectMgr,
  ProxyHelper,
  Remove,
} from '../../framework';
import { ICompareBus } from '../plays/interfaces';
import { RoundState } from '../round/roundState';
import { IOwnTokenBus } from '../seats/interfaces';
import { Cards } from './cardLists';
import {
  ICardBus,
  type ICardModel,
  ICardSelectBus,
  ICardSelectTri,
  type ICardSelectView,
  type ICards,
  ICardsBus,
  ICardsSelectModel,
  ICardsSelectView,
  ICardsSelectViewBus,
  ICardsView,
} from './interfaces';
import { CardSelectView } from './selectableCard';

@RoundState(ICardsSelectModel)
export class DefaultCardsSelectModel implements ICardsSelectModel {
  selectedCardIds: number[] = [];
  /**
   * Ids of the cards still held. It shrinks as cards are played.
   */
  ownCardsIds: number[] = [];
  /**
   * The hand as it was last set. Played cards stay in it, because removing one would shift the
   * index, and so the id, of each card after it.
   */
  ownCards: ICardModel[] = [];
}

/** Returns the cards with these ids from the player's hand. */
function cardsOf(ids: readonly number[]): ICardModel[] {
  const { ownCards } = objectMgr.Single(ICardsSelectModel);
  return ids.map(id => ownCards[id]!);
}

@AutoBind(ICardSelectBus)
export class CardSelectBus implements ICardSelectBus {
  UpdateOwnCards(cards: ICards): void {
    if (!objectMgr.Single(IOwnTokenBus).Test(cards)) return;
    const model = objectMgr.Single(ICardsSelectModel);
    model.ownCards = cards.cards;
    model.ownCardsIds = [...cards.cards.keys()];
    // Old ids would point at different cards in the new hand, so the selection cannot be kept.
    this.ClearView();
  }

  ClearView(): void {
    Clear(objectMgr.Single(ICardsSelectModel).selectedCardIds);
    objectMgr.Single(ICardsSelectView).Clear();
  }

  ClearSelectedCards(cards: ICards): void {
    const own = objectMgr.Single(IOwnTokenBus);
    if (!own.Test(cards)) return;
    // Borrows the selection to hold the ids of the played cards. Whatever the player had selected
    // is lost.
    this.LoadSelectIndex(cards.cards);
    const hand = objectMgr.GetNewedObjects(ICardsView).find(view => own.Test(view));
    const { selectedCardIds, ownCardsIds } = objectMgr.Single(ICardsSelectModel);
    for (const id of selectedCardIds) {
      // The view goes first, while `ownCardsIds` still contains this id; the sort bus filters it
      // out by itself. Ids from earlier passes must already be gone from `ownCardsIds`, or the
      // split would count them again.
      hand?.Remove(id);
      objectMgr.Single(ICardsSelectView).Remove(id);
      Remove(ownCardsIds, id);
    }
    Clear(selectedCardIds);
  }

  takeSelectCards(): ICards {
    const cards = cardsOf(objectMgr.Single(ICardsSelectModel).selectedCardIds);
    // `cardsOf` returns a new array, so sorting changes neither the hand nor the order of the
    // selected ids.
    objectMgr.Single(ICardsBus).Sort(cards);
    return new Cards(0, cards);
  }

  takeHandCards(): ICardModel[] {
    return cardsOf(objectMgr.Single(ICardsSelectModel).ownCardsIds);
  }

  LoadSelectIndex(cards: ICardModel[]): void {
    const { selectedCardIds, ownCardsIds, ownCards } = objectMgr.Single(ICardsSelectModel);
    const bus = objectMgr.Single(ICardBus);
    Clear(selectedCardIds);
    for (const card of cards) {
      // Searches the held ids, not all of `ownCards`, so a card that was already played cannot be
      // selected again.
      const id = ownCardsIds.find(id => bus.Equal(ownCards[id]!, card));
      if (id !== undefined) selectedCardIds.push(id);
    }
  }
}

@AutoBind(ICardSelectTri)
export class CardSelectTri implements ICardSelectTri {
  Apply(): void {
    const model = objectMgr.Single(ICardsSelectModel);
    const views = objectMgr.Single(ICardsSelectViewBus);
    // Runs before the views are updated, so that they show any change it makes to the selection.
    objectMgr.Single(ICompareBus).Process(model);
    views.Preview(model);
    views.Process(model);
  }

  Do(id: number): void {
    const model = objectMgr.Single(ICardsSelectModel);
    // Toggles the id: with [3] selected, `Do(3)` gives [] and `Do(5)` gives [3, 5]. The card is
    // only highlighted until `Apply` raises it.
    if (!Remove(model.selectedCardIds, id)) model.selectedCardIds.push(id);
    objectMgr.Single(ICardsSelectViewBus).Preview(model);
  }
}

@AutoBind(ICardsSelectViewBus)
export class CardsSelectViewBus implements ICardsSelectViewBus {
  Preview({ selectedCardIds }: ICardsSelectModel): void {
    for (const view of objectMgr.Single(ICardsSelectView).array) {
      view.isSelected = selectedCardIds.includes(view.id);
    }
  }

  Process({ selectedCardIds }: ICardsSelectModel): void {
    for (const view of objectMgr.Single(ICardsSelectView).array) {
      view.isApplyed = selectedCardIds.includes(view.id);
    }
  }
}

/** The views of the cards in the player's hand. */
export class CardsSelectView extends FromChildCollectionView<ICardSelectView> implements ICardsSelectView {
  override get array(): readonly ICardSelectView[] {
    // Drops the collected views before each read, so the list follows the cards that are in the
    // hand now.
    this.Clear();
    return super.array;
  }

  start(): void {
    ProxyHelper.AddTo(ICardsSelectView, this);
  }

  /** Does nothing, because `array` never contains cards that have left the hand. */
  Remove(): void {}

  protected getItemViewType(): Class<CardSelectView> {
    return CardSelectView;
  }
}

@AutoBind(ICardsSelectView)
// biome-ignore lint/suspicious/noShadowRestrictedNames: this file does not use the global `Proxy`
export class Proxy extends ComponentProxy<ICardsSelectView> implements ICardsSelectView {
  get array(): readonly ICardSelectView[] {
    // Empty until a view has registered in `start`, so `Preview` and `Process` then have nothing
    // to update.
    return this.v?.array ?? [];
  }

  get Length(): number {
    return this.array.length;
  }

  Get(id: number): ICardSelectView | undefined {
    return this.v?.Get(id);
  }

  Remove(id: number): void {
    this.v?.Remove(id);
  }

  Clear(): void {
    this.v?.Clear();
  }
}
