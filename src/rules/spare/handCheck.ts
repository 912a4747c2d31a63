// Unused: checks whether a play beats the previous play and consists of cards from the player's hand.

import { checkTakeCard2 } from '../beats';
import type { BaseCard } from '../cards';
import { CardsCompositionInfo } from '../cardsByValue';
import { getTakeCardsType } from '../plays';

/** If `lastTakeCard` is empty or not a valid play, any valid play from the hand is allowed. */
export function checkTakeCard(
  handCards: readonly BaseCard[],
  myTakeCards: readonly BaseCard[],
  lastTakeCard: readonly BaseCard[] = [],
) {
  return (
    checkCardIsExist(handCards, myTakeCards) &&
    checkTakeCard2(
      new CardsCompositionInfo(myTakeCards),
      getTakeCardsType(new CardsCompositionInfo(lastTakeCard)),
    )
  );
}

function checkCardIsExist(totalCards: readonly BaseCard[], targetCards: readonly BaseCard[]) {
  return targetCards.every(card =>
    totalCards.some(held => held.id === card.id && held.index === card.index && held.type === card.type),
  );
}
