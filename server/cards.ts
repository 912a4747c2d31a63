import {
  type BaseCard,
  CardFactory,
  CardsCompositionInfo,
  DDZRule,
  TakeCardType,
  type TakeCardTypeInfo,
} from '../src/rules';

const JOKERS = 5;

/** All cards as they travel: suit * 16 + point; suits 1 spades to 4 diamonds, points 1 ace to 13 king. */
export const deck = [1, 2, 3, 4]
  .flatMap(suit => Array.from({ length: 13 }, (_, i) => suit * 16 + i + 1))
  .concat(JOKERS * 16 + 14, JOKERS * 16 + 15);

const known = new Map(
  deck.map(card => {
    const [suit, point] = [card >> 4, card & 15];
    return [
      card,
      suit === JOKERS
        ? CardFactory.createByTypeAndId(4, point - 1)
        : CardFactory.createByTypeAndId(4 - suit, (point + 10) % 13),
    ];
  }),
);
const travelling = new Map([...known].map(([card, { index }]) => [index, card]));

const rulesCard = (card: number): BaseCard => {
  const found = known.get(card);
  if (!found) throw new RangeError(`there is no card ${card}`);
  return found;
};

/** 0 for a 3, 11 for an ace, 12 for a 2, 13 and 14 for the jokers. */
export const strength = (card: number) => rulesCard(card).id;

export const compose = (cards: readonly number[]) => new CardsCompositionInfo(cards.map(rulesCard));

/** The cards of a hint, as they travel. */
export const numbers = (cards: readonly BaseCard[]) => cards.map(card => travelling.get(card.index) ?? 0);

/** What the cards are when they may be played on `last`, else nothing. */
export function judge(cards: readonly number[], last?: TakeCardTypeInfo): TakeCardTypeInfo | undefined {
  const composition = compose(cards);
  return DDZRule.checkTakeCard2(composition, last) ? DDZRule.getTakeCardsType(composition) : undefined;
}

export const isBomb = ({ type }: TakeCardTypeInfo) =>
  type === TakeCardType.Bomb || type === TakeCardType.TwoKing;

/** The client's names for what was played, by the rules' type. */
const typeCodes = [0, 1, 2, 5, 7, 8, 4, 6, 3, 9, 9, 11, 12, 10, 10];
export const typeCode = (made?: TakeCardTypeInfo) => typeCodes[made?.type ?? 0];
