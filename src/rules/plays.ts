import { type BaseCard, CardValues } from './cards';
import type { CardsCompositionInfo } from './cardsByValue';

/** The types of plays. `ThreeList` is a plane, and `TwoKing` is the rocket. */
export enum TakeCardType {
  Invalid = -1,
  One = 1,
  Two,
  Three,
  ThreeAndOne,
  ThreeAndTwo,
  TwoList,
  ThreeList,
  OneList,
  ThreeListAndOne,
  ThreeListAndTwo,
  Bomb,
  TwoKing,
  FourAndOne,
  FourAndTwo,
}

/** The highest value that a run can contain. */
export const LAST_OF_RUN = CardValues.VALUE_A;
/** The shortest runs: 5 single cards, 3 pairs or 2 triples. The key is the number of cards of each rank. */
export const SHORTEST_RUN = { 1: 5, 2: 3, 3: 2 };

/** A play. Its strength depends on the key values, which are the values of all cards except the kickers. */
export class TakeCardTypeInfo {
  minKeyValue = -1;
  cards: BaseCard[] = [];

  constructor(
    public type: TakeCardType = TakeCardType.Invalid,
    public maxKeyValue = -1,
    public continuousLen = 0,
  ) {
    if (continuousLen >= 0 && maxKeyValue >= 0) this.minKeyValue = maxKeyValue - continuousLen + 1;
  }

  toString() {
    const { type, minKeyValue, maxKeyValue, continuousLen, cards } = this;
    return `type:${type},minKeyValue:${minKeyValue},maxKeyValue:${maxKeyValue},continuousLen:${continuousLen},cards:${cards}`;
  }
}

type Find = (info: CardsCompositionInfo) => TakeCardTypeInfo | undefined;
type Test = (info: CardsCompositionInfo) => boolean;

/**
 * Creates a check for one type of play. The check returns the play that the cards form, if any. The `cards`
 * of this play are only set if `isSortCard` is true.
 */
const createCheck =
  (mainCount: number, find: Find) => (info?: CardsCompositionInfo, isSortCard?: boolean) => {
    const play = info && find(info);
    if (play && isSortCard) play.cards = inOrder(info, mainCount);
    return play;
  };

/** Sorts cards in descending order, but puts all groups of `mainCount` equal cards before the kickers. */
function inOrder(info: CardsCompositionInfo, mainCount: number) {
  const groups = info.cardAmountList.reverse();
  const kickers = groups.filter(group => group.count !== mainCount);
  return [...groups.filter(group => group.count === mainCount), ...kickers].flatMap(group => group.cards);
}

/** Creates a check for plays of `cardCount` cards, of which `mainCount` have the same rank. */
const groupCheck = (type: TakeCardType, cardCount: number, mainCount: number, fits: Test = () => true) =>
  createCheck(mainCount, info => {
    if (info.cardAmount !== cardCount || !fits(info)) return undefined;
    const [key] = info.getValueByAmount(mainCount);
    return key && new TakeCardTypeInfo(type, key.cardValue, 1);
  });

/**
 * Creates a check for runs with `mainCount` cards of each value. `cardsPerValue` also includes the kickers
 * for each value.
 */
const runCheck = (type: TakeCardType, cardsPerValue: number, mainCount: 1 | 2 | 3, fits: Test = () => true) =>
  createCheck(mainCount, info => {
    if (info.cardAmount % cardsPerValue || !fits(info)) return undefined;
    const [run, another] = info[RUNS[mainCount]];
    if (!run || another || run.continuousLen * cardsPerValue !== info.cardAmount) return undefined;
    return new TakeCardTypeInfo(type, run.maxKeyValue, run.continuousLen);
  });

const RUNS = { 1: 'oneContinuousList', 2: 'twoContinuousList', 3: 'threeContinuousList' } as const;

const holdsRocket: Test = info => info.isExistSmallKing && info.isExistBigKing;

export const checkIsOne = groupCheck(TakeCardType.One, 1, 1);
export const checkIsTwo = groupCheck(TakeCardType.Two, 2, 2);
export const checkIsThree = groupCheck(TakeCardType.Three, 3, 3);
export const checkIsThreeAndOne = groupCheck(TakeCardType.ThreeAndOne, 4, 3);
export const checkIsThreeAndTwo = groupCheck(TakeCardType.ThreeAndTwo, 5, 3, info => info.twoAmount === 1);
export const checkIsBomb = groupCheck(TakeCardType.Bomb, 4, 4);
export const checkIsFourAndOne = groupCheck(TakeCardType.FourAndOne, 6, 4, info => !holdsRocket(info));
export const checkIsFourAndTwo = groupCheck(TakeCardType.FourAndTwo, 8, 4, info => info.twoAmount === 2);

export const checkIsOneList = runCheck(TakeCardType.OneList, 1, 1);
export const checkIsTwoList = runCheck(TakeCardType.TwoList, 2, 2);
export const checkIsThreeList = runCheck(TakeCardType.ThreeList, 3, 3);
/** A plane with single kickers. These can be any cards, even both jokers. */
export const checkThreeListAndOne = runCheck(TakeCardType.ThreeListAndOne, 4, 3);
export const checkThreeListAndTwo = runCheck(
  TakeCardType.ThreeListAndTwo,
  5,
  3,
  info => info.twoAmount * 5 === info.cardAmount,
);

export const checkIsTwoKing = createCheck(1, info => {
  if (info.cardAmount !== 2 || !holdsRocket(info)) return undefined;
  const rocket = new TakeCardTypeInfo(TakeCardType.TwoKing, CardValues.VALUE_JOKER_BIG, 1);
  rocket.minKeyValue = CardValues.VALUE_JOKER_SMALL;
  return rocket;
});

const checks = [
  checkIsOne,
  checkIsTwo,
  checkIsTwoKing,
  checkIsThree,
  checkIsThreeAndOne,
  checkIsThreeAndTwo,
  checkIsBomb,
  checkIsFourAndOne,
  checkIsFourAndTwo,
  checkIsOneList,
  checkIsTwoList,
  checkIsThreeList,
  checkThreeListAndOne,
  checkThreeListAndTwo,
];

/** Returns the play that the cards form, if any. */
export function getTakeCardsType(compositionInfo: CardsCompositionInfo, isSortCard = false) {
  for (const check of checks) {
    const play = check(compositionInfo, isSortCard);
    if (play) return play;
  }
  return undefined;
}
