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

/** Both jokers count as cards of this suit. */
const JOKER_SUIT = 5;

/**
 * All cards, encoded as in messages: suit * 16 + point. Suits go from 1 (spades) to 4 (diamonds), and points
 * from 1 (ace) to 13 (king). The jokers have suit 5, and points 14 and 15.
 */
export const deck = [1, 2, 3, 4]
  .flatMap(suit => Array.from({ length: 13 }, (_, i) => suit * 16 + i + 1))
  .concat(JOKER_SUIT * 16 + 14, JOKER_SUIT * 16 + 15);

const toRules = new Map(
  deck.map(card => {
    const [suit, point] = [card >> 4, card & 15];
    return [
      card,
      suit === JOKER_SUIT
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

/** Returns the rank of a card: 0 for a 3, up to 11 for an ace, 12 for a 2, 13 and 14 for the jokers. */
export const strength = (card: number) => rulesCard(card).id;

export const compose = (cards: readonly number[]) => new CardsCompositionInfo(cards.map(rulesCard));

/** Converts cards of the `rules` module to the numbers that messages contain. */
export const encodeCards = (cards: readonly BaseCard[]) => cards.map(card => toMessage.get(card.index) ?? 0);

/** Classifies a play. Returns undefined if the play is invalid or does not beat `last`. */
export function judge(cards: readonly number[], last?: TakeCardTypeInfo): TakeCardTypeInfo | undefined {
  const composition = compose(cards);
  return DDZRule.checkTakeCard2(composition, last) ? DDZRule.getTakeCardsType(composition) : undefined;
}

export const isBomb = ({ type }: TakeCardTypeInfo) =>
  type === TakeCardType.Bomb || type === TakeCardType.TwoKing;

/**
 * Returns the number that stands for the play's type in messages, or the number for a pass if there is no
 * play.
 */
export const cardTypeOf = (play?: TakeCardTypeInfo) => cardTypes[play?.type ?? TakeCardType.Invalid];
