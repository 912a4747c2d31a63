import { cardTypes } from '../src/protocol';
import {
  type BaseCard,
  CardFactory,
  CardsCompositionInfo,
  CardTypes,
  DDZRule,
  TakeCardType,
  type TakeCardTypeInfo,
} from '../src/rules';

const JOKERS = 5;

/**
 * All cards as messages encode them: suit * 16 + point. Suits go from 1 (spades) to 4 (diamonds), points from
 * 1 (ace) to 13 (king).
 */
export const deck = [1, 2, 3, 4]
  .flatMap(suit => Array.from({ length: 13 }, (_, i) => suit * 16 + i + 1))
  .concat(JOKERS * 16 + 14, JOKERS * 16 + 15);

const toRules = new Map(
  deck.map(card => {
    const [suit, point] = [card >> 4, card & 15];
    return [
      card,
      suit === JOKERS
        ? CardFactory.createByTypeAndId(CardTypes.JOKER, point - 1)
        : CardFactory.createByTypeAndId(CardTypes.SPADES + 1 - suit, (point + 10) % 13),
    ];
  }),
);
const toMessage = new Map([...toRules].map(([card, { index }]) => [index, card]));

const rulesCard = (card: number): BaseCard => {
  const found = toRules.get(card);
  if (!found) throw new RangeError(`there is no card ${card}`);
  return found;
};

/** 0 for a 3 up to 11 for an ace, 12 for a 2, 13 and 14 for the jokers. */
export const strength = (card: number) => rulesCard(card).id;

export const compose = (cards: readonly number[]) => new CardsCompositionInfo(cards.map(rulesCard));

/** Encodes the rules' cards for messages. */
export const encodeCards = (cards: readonly BaseCard[]) => cards.map(card => toMessage.get(card.index) ?? 0);

/** Classifies a play; undefined if it is not a valid one or does not beat `last`. */
export function judge(cards: readonly number[], last?: TakeCardTypeInfo): TakeCardTypeInfo | undefined {
  const composition = compose(cards);
  return DDZRule.checkTakeCard2(composition, last) ? DDZRule.getTakeCardsType(composition) : undefined;
}

export const isBomb = ({ type }: TakeCardTypeInfo) =>
  type === TakeCardType.Bomb || type === TakeCardType.TwoKing;

/** The message code of a play, or of a pass if there is none. */
export const cardTypeOf = (play?: TakeCardTypeInfo) => cardTypes[play?.type ?? TakeCardType.Invalid];
