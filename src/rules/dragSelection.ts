import { type BaseCard, CardValues } from './cards';
import { CardsCompositionInfo } from './cardsByValue';
import type { TakeCardTypeInfo } from './plays';

/** Cards as their values. */
type Values = number[];

export const RuleCardTip = {
  /** The longest play among cards swept up by a drag, as positions in their list. */
  ProcessSelectCard(selected: readonly BaseCard[]) {
    const left = candidates(new CardsCompositionInfo(selected)).reduce((best, play) =>
      play.length > best.length ? play : best,
    );
    return selected.flatMap(({ id }, position) => {
      const at = left.indexOf(id);
      if (at >= 0) left.splice(at, 1);
      return at >= 0 ? [position] : [];
    });
  },
};

/** One play of each kind, made of the lowest values, or none; of plays of one size the earlier is preferred. */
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

/** Adds the lowest `count` kickers of `size` equal cards; two pairs may come from one bomb. */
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
