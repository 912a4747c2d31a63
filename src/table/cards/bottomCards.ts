/*
 * Holds the bottom cards of a round and merges them into the player's hand. LastCardBus displays
 * either the revealed cards or three placeholders and records the revealed ones in
 * ILastCardsModel. MasterCardsBus reads that model, so the cards must be stored there before it
 * runs.
 */
import { AutoBind, objectMgr } from '../../framework';
import { RoundState } from '../round/roundState';
import { IConfig, IOwnTokenBus, type IToken } from '../seats/interfaces';
import { CardModel } from './cardFace';
import { Cards } from './cardLists';
import {
  ICardBus,
  type ICardModel,
  type ICards,
  ICardsBus,
  ICardsSelectModel,
  ILastCardAnimBus,
  ILastCardBus,
  ILastCardsModel,
  IMasterCardsBus,
  type MaybeCards,
} from './interfaces';

@RoundState(ILastCardsModel)
export class LastCardsModel implements ILastCardsModel {
  models: ICardModel[] = [];
  modelIds: number[] = [];
}

/** Whether these cards come from the deal that the client already knows. */
export function isKnownDeal(hand: readonly ICardModel[]): boolean {
  const known = [
    ...objectMgr.Single(ICardsSelectModel).ownCards,
    ...objectMgr.Single(ILastCardsModel).models,
  ];
  // An empty hand counts as known, because `every` is true for an empty list.
  return hand.every(card => objectMgr.Single(ICardBus).Includes(known, card));
}

@AutoBind(ILastCardBus)
export class LastCardBus implements ILastCardBus {
  Process({ id, cards }: MaybeCards): void {
    if (cards) {
      // The model must be filled before Show, since the large cards turn over only if it holds
      // cards.
      this.UpdateLastCard({ id, cards });
      objectMgr.Single(ILastCardAnimBus).Show();
    } else {
      const secret = [new CardModel(), new CardModel(), new CardModel()];
      objectMgr.Single(ICardsBus).Process(new Cards(objectMgr.Single(IConfig).lastCardId, secret));
      objectMgr.Single(ILastCardsModel).models = [];
    }
  }

  UpdateLastCard(modle: ICards): void {
    // Sorts the array in place, so the model below keeps the cards in display order.
    objectMgr.Single(ICardsBus).Process(modle);
    objectMgr.Single(ILastCardsModel).models = modle.cards;
  }
}

@AutoBind(IMasterCardsBus)
export class MasterCardsBus implements IMasterCardsBus {
  Process(token: IToken): void {
    if (!objectMgr.Single(IOwnTokenBus).Test(token)) return;
    const last = objectMgr.Single(ILastCardsModel);
    const { ownCards } = objectMgr.Single(ICardsSelectModel);
    const hand = objectMgr.Single(ICardsBus);
    const bus = objectMgr.Single(ICardBus);
    // After a disconnect, the hand may already contain these cards.
    ownCards.push(...last.models.filter(card => !bus.Includes(ownCards, card)));
    hand.Sort(ownCards);
    // Positions refer to the sorted hand. With 5♠ 5♥ 3♠ in hand and J♦ 5♠ 5♣ at the bottom, the
    // hand becomes J♦ 5♠ 5♥ 5♣ 3♠ and the positions are 0, 1 and 3. They apply only while the hand
    // is redrawn below.
    last.modelIds = last.models.map(card => ownCards.findIndex(own => bus.Equal(own, card)));
    hand.Process(new Cards(token.id, ownCards));
    last.modelIds = [];
  }
}
