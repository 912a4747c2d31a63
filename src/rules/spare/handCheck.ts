// Spare: also checks that the cards are in the player's hand. The game server checks that on its own.

import { checkTakeCard2 } from '../beats';
import type { BaseCard } from '../cards';
import { CardsCompositionInfo } from '../cardsByValue';
import { getTakeCardsType } from '../plays';

/** Whether the cards are in the hand and beat the last play. An invalid last play is ignored. */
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
