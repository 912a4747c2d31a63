import type { BaseCard } from './cards';
import { CardsCompositionInfo } from './cardsByValue';
import { getTakeCardsType, TakeCardType, type TakeCardTypeInfo } from './plays';

/** Whether these cards may be played on the last play; without one, any play may. */
export function checkTakeCard2(myTakeCards?: CardsCompositionInfo, lastTakeCard?: TakeCardTypeInfo) {
  if (lastTakeCard?.type === TakeCardType.TwoKing) return false;
  const play = myTakeCards && getTakeCardsType(myTakeCards);
  if (!play) return false;
  if (play.type === TakeCardType.TwoKing || !lastTakeCard || lastTakeCard.type === TakeCardType.Invalid) {
    return true;
  }
  if (play.type !== lastTakeCard.type) return play.type === TakeCardType.Bomb;
  return play.continuousLen === lastTakeCard.continuousLen && play.minKeyValue > lastTakeCard.minKeyValue;
}

/** The same for cards that must be in the hand; a last play that is none is nothing to beat. */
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
