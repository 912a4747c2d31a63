import type { CardsCompositionInfo } from './cardsByValue';
import { getTakeCardsType, TakeCardType, type TakeCardTypeInfo } from './plays';

/** Whether the cards are a valid play, and beat the previous play if there is one. */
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
