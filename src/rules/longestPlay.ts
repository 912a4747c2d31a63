import { type BaseCard, CardValues } from './cards';
import { CardsCompositionInfo } from './cardsByValue';
import type { TakeCardTypeInfo } from './plays';

/** The value of each card in a play. */
type Values = number[];

export const RuleCardTip = {
  /** Finds the longest play in the selected cards. Returns the positions of its cards in `selected`. */
  ProcessSelectCard(selected: readonly BaseCard[]) {
    const longest = candidates(new CardsCompositionInfo(selected)).reduce((best, play) =>
      play.length > best.length ? play : best,
    );
    return selected.flatMap(({ id }, position) => {
      const index = longest.indexOf(id);
      if (index >= 0) longest.splice(index, 1);
      return index >= 0 ? [position] : [];
    });
  },
};

/**
 * Returns one play of each type, or an empty list for a type that the cards do not contain. The order
 * matters: if several plays are equally long, the caller takes the first one.
 */
function candidates(info: CardsCompositionInfo): Values[] {
  const cards = info.cardAmountList.flatMap(group => group.cards.map(card => card.id));
  const plane = longestRun(info.threeContinuousList, 3);
  const four = lowestGroup(info, 4);
  const three = lowestGroup(info, 3);
  const rocket = info.isExistSmallKing && info.isExistBigKing;
  return [
    withKickers(plane, plane.length / 3, 2, cards),
    withKickers(plane, plane.length / 3, 1, cards),
    plane,
    longestRun(info.twoContinuousList, 2),
    longestRun(info.oneContinuousList, 1),
    withKickers(four, 2, 2, cards),
    withKickers(four, 2, 1, cards),
    four,
    withKickers(three, 1, 2, cards),
    withKickers(three, 1, 1, cards),
    three,
    rocket ? [CardValues.VALUE_JOKER_SMALL, CardValues.VALUE_JOKER_BIG] : [],
    lowestGroup(info, 2),
    lowestGroup(info, 1),
  ];
}

function longestRun(runs: TakeCardTypeInfo[], thickness: number): Values {
  const length = Math.max(...runs.map(run => run.continuousLen));
  const run = runs.find(run => run.continuousLen === length);
  return run
    ? Array.from({ length: length * thickness }, (_, i) => run.minKeyValue + Math.floor(i / thickness))
    : [];
}

function lowestGroup(info: CardsCompositionInfo, amount: number): Values {
  const [group] = info.getValueByAmount(amount, false);
  return group && group.cardValue <= CardValues.VALUE_2 ? Array(amount).fill(group.cardValue) : [];
}

/**
 * Adds the lowest kickers to a triple, a plane or four of a kind. Each kicker consists of `size` cards of the
 * same value. Returns an empty list if there are not enough kickers.
 */
function withKickers(body: Values, count: number, size: number, cards: Values): Values {
  const rest = [...cards];
  for (const value of body) rest.splice(rest.indexOf(value), 1);
  const kickers: Values = [];
  for (let i = 0; i + size <= rest.length && kickers.length < count * size; ) {
    if (rest[i] === rest[i + size - 1]) kickers.push(...rest.splice(i, size));
    else i++;
  }
  return body.length && kickers.length === count * size ? [...body, ...kickers] : [];
}
