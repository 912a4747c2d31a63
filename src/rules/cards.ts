/** The strength of a single card. The 2 beats the ace, and the jokers beat the 2. */
export enum CardValues {
  VALUE_UNKNOW = -1,
  VALUE_3,
  VALUE_4,
  VALUE_5,
  VALUE_6,
  VALUE_7,
  VALUE_8,
  VALUE_9,
  VALUE_10,
  VALUE_J,
  VALUE_Q,
  VALUE_K,
  VALUE_A,
  VALUE_2,
  VALUE_JOKER_SMALL,
  VALUE_JOKER_BIG,
}

/** The suit of a card. Suits do not affect the strength of a play. */
export enum CardTypes {
  UNKNOW = -1,
  BOXS,
  FLOWERS,
  HEARTS,
  SPADES,
  JOKER,
}

const RANKS = ['3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A', '2'];

export class BaseCard {
  static readonly FULLNAME = true;

  constructor(
    /** The position in a sorted deck of 54 cards, or -1 for a face-down card. */
    public index: number,
    /** The value, one of `CardValues`. */
    public id: number,
    /** The suit, one of `CardTypes`. */
    public type: number,
  ) {}

  toString() {
    if (this.type === CardTypes.JOKER) return ['小', '大'][this.id - CardValues.VALUE_JOKER_SMALL] ?? '?';
    const suit = ['方', '梅', '心', '桃'][this.type];
    return suit ? suit + (RANKS[this.id] ?? '') : '?';
  }
}
