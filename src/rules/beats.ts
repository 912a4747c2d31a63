import type { BaseCard } from './cards';
import { CardsCompositionInfo } from './cardsByValue';
import { getTakeCardsType } from './classify';
import { TakeCardType, type TakeCardTypeInfo } from './playTypes';

/** May these cards be played on that hand? Without one, any legal hand may. */
export function checkTakeCard2(myTakeCards?: CardsCompositionInfo, lastTakeCard?: TakeCardTypeInfo) {
  if (lastTakeCard?.type === TakeCardType.TwoKing) return false;
  const hand = myTakeCards && getTakeCardsType(myTakeCards);
  if (!hand) return false;
  if (hand.type === TakeCardType.TwoKing || !lastTakeCard || lastTakeCard.type === TakeCardType.Invalid) {
    return true;
  }
  if (hand.type !== lastTakeCard.type) return hand.type === TakeCardType.Bomb;
  return hand.continuousLen === lastTakeCard.continuousLen && hand.minKeyValue > lastTakeCard.minKeyValue;
}

/** The same for cards that must be in the hand; a last play that is no hand is nothing to beat. */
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
