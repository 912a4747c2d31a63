// Spare: judges a play by the hand, too. The game server knows the hands and asks only what beats what.

import { checkTakeCard2 } from '../beats';
import type { BaseCard } from '../cards';
import { CardsCompositionInfo } from '../cardsByValue';
import { getTakeCardsType } from '../plays';

/** Whether these cards are in the hand and beat the last play; one that is none is nothing to beat. */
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
