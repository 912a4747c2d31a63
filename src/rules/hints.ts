import { checkTakeCard2 } from './beats';
import { type BaseCard, CardValues } from './cards';
import { type CardAmountInfo, CardsCompositionInfo } from './cardsByValue';
import { LAST_OF_RUN, TakeCardType, type TakeCardTypeInfo } from './plays';

/** Returns the plays that beat `last`, in the order in which the player sees them as hints. */
export function getPromptTakeCard(hand?: CardsCompositionInfo, last?: TakeCardTypeInfo) {
  if (!hand?.cardAmount || !last) return undefined;
  const hints = sameType(hand, last);
  if (!hints) return undefined;

  const bombs =
    last.type === TakeCardType.Bomb ? [] : hand.getValueByAmount(4).map(four => four.cards.slice());
  const jokers = [CardValues.VALUE_JOKER_BIG, CardValues.VALUE_JOKER_SMALL].flatMap(joker =>
    hand.getCardByValue(joker, 1),
  );
  const rocket = jokers.length === 2 ? [jokers] : [];

  // Hints that break up a bomb or the rocket come last.
  const breaksBomb = hints.filter(hint => sharesCard(hint, bombs));
  const breaksRocket = hints.filter(hint => sharesCard(hint, rocket) && !breaksBomb.includes(hint)).reverse();
  const harmless = hints.filter(hint => !sharesCard(hint, bombs) && !sharesCard(hint, rocket));
  const all = [...harmless, ...bombs, ...rocket, ...breaksBomb, ...breaksRocket];
  return all.length > 0 ? all : planesWithEqualKickers(hand, last);
}

const sharesCard = (hint: BaseCard[], groups: BaseCard[][]) =>
  groups.some(group => group.some(card => hint.includes(card)));

function sameType(hand: CardsCompositionInfo, last: TakeCardTypeInfo) {
  const { minKeyValue, maxKeyValue, continuousLen: length } = last;
  const above = (amount: number) =>
    hand.getValueByAmount(amount, false).filter(group => group.cardValue > maxKeyValue);
  const runs = (amount: number) => runsAbove(hand, minKeyValue, length, amount);
  switch (last.type) {
    case TakeCardType.One:
      return take(1, rarestFirst(above(1)));
    case TakeCardType.Two:
      return take(2, rarestFirst(above(2)));
    case TakeCardType.Three:
      return take(3, rarestFirst(above(3)));
    case TakeCardType.Bomb:
      return take(4, above(4));
    case TakeCardType.ThreeAndOne:
      return withKickers(hand, take(3, above(3)), 1, 1);
    case TakeCardType.ThreeAndTwo:
      return withKickers(hand, take(3, above(3)), 1, 2);
    case TakeCardType.FourAndOne:
      return withKickers(hand, take(4, above(4)), 2, 1);
    case TakeCardType.FourAndTwo:
      return withKickers(hand, take(4, above(4)), 2, 2);
    case TakeCardType.OneList:
      return runs(1);
    case TakeCardType.TwoList:
      return runs(2);
    case TakeCardType.ThreeList:
      return runs(3);
    case TakeCardType.ThreeListAndOne:
      return withKickers(hand, runs(3), length, 1);
    case TakeCardType.ThreeListAndTwo:
      return withKickers(hand, runs(3), length, 2);
    default:
      return undefined;
  }
}

const take = (amount: number, groups: CardAmountInfo[]) => groups.map(group => group.cards.slice(0, amount));

/** Puts the smallest groups first, so that hints break up pairs, triples and bombs only if necessary. */
const rarestFirst = (groups: CardAmountInfo[]) => groups.sort((a, b) => a.count - b.count);

function runsAbove(hand: CardsCompositionInfo, minKeyValue: number, length: number, amount: number) {
  const runs: BaseCard[][] = [];
  for (let low = minKeyValue + 1; low + length - 1 <= LAST_OF_RUN; low++) {
    const cards = hand.getCardByRange(low, low + length - 1, amount);
    if (cards.length === length * amount) runs.push(cards);
  }
  return runs;
}

/**
 * Adds `count` kickers to each of the `bodies` (triples, planes or fours of a kind). A kicker consists of
 * `size` cards of the same rank, and all kickers of a body have different ranks. A body is left out if there
 * are not enough kickers.
 */
function withKickers(hand: CardsCompositionInfo, bodies: BaseCard[][], count: number, size: number) {
  const isJoker = (group: CardAmountInfo) => group.cardValue > CardValues.VALUE_2;
  const groups = rarestFirst(hand.getValueByAmount(size, false));
  const joker = groups.filter(isJoker).slice(0, 1); // a joker is only used as a last resort
  const spare = [...groups.filter(group => !isJoker(group)), ...joker];
  return bodies.flatMap(body => {
    const kickers = spare.filter(group => !body.some(card => card.id === group.cardValue)).slice(0, count);
    return kickers.length === count ? [[...body, ...take(size, kickers).flat()]] : [];
  });
}

/** Finds planes with equal kickers, such as 333444 with 55. */
function planesWithEqualKickers(hand: CardsCompositionInfo, last: TakeCardTypeInfo) {
  if (last.type !== TakeCardType.ThreeListAndOne) return [];
  const { minKeyValue, continuousLen: length } = last;
  return runsAbove(hand, minKeyValue, length, 3).flatMap(body => {
    const rest = hand.cardAmountList.map(group => group.cards.filter(card => !body.includes(card)));
    const kickers = [0, 1, 2].flatMap(nth => rest.flatMap(cards => cards[nth] ?? []));
    const play = [...body, ...kickers.slice(0, length)];
    return checkTakeCard2(new CardsCompositionInfo(play), last) ? [play] : [];
  });
}
