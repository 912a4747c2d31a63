import type { TakeCardTypeInfo } from '../src/rules';
import { cardTypeOf, isBomb, judge } from './cards';
import type { Deal } from './deal';

export const HIGHEST_BID = 2;
const HIGHEST_STAKE = 16;
/** Until somebody wants to be the landlord; the last time somebody has to. */
export const MOST_DEALS = 3;

export const after = (seat: number) => (seat + 1) % 3;

/** The course of one deal: what each seat holds, whose turn it is, and whether a bid or a play is good. */
export class Round {
  readonly hands: number[][];
  readonly bottom: number[];
  /** What lies before each seat since its last turn; nothing after a pass. */
  readonly shown: number[][] = [[], [], []];
  /** -1 when nobody is to act. */
  turn: number;
  highest = 0;
  landlord = -1;
  winner = -1;
  /** The play to beat; none for the one who leads. */
  last?: { seat: number; made: TakeCardTypeInfo };
  private bidder = -1;
  private bids = 0;
  private readonly plays = [0, 0, 0];
  private bombs = 0;

  constructor(
    deal: Deal,
    private readonly first: number,
  ) {
    this.hands = deal.hands.map(hand => [...hand]);
    this.bottom = [...deal.bottom];
    this.turn = first;
  }

  get allPassed() {
    return this.turn < 0 && this.bidder < 0;
  }

  bid(seat: number, score: number): boolean {
    const good = score === 0 || (score > this.highest && score <= HIGHEST_BID);
    if (!good || seat !== this.turn || this.landlord >= 0) return false;
    if (score > 0) {
      this.highest = score;
      this.bidder = seat;
    }
    this.turn = ++this.bids === 3 || score === HIGHEST_BID ? -1 : after(seat);
    return true;
  }

  /** The highest bidder becomes the landlord; when all passed, the first one has to, for one point. */
  confirm() {
    this.landlord = this.bidder < 0 ? this.first : this.bidder;
    this.highest ||= 1;
    this.hands[this.landlord]!.push(...this.bottom);
    this.turn = this.landlord;
  }

  /** No cards are a pass. `code` is what the player says that he plays. */
  play(seat: number, cards: readonly number[], code?: number): boolean {
    const hand = this.hands[seat];
    if (!hand || seat !== this.turn || this.landlord < 0) return false;
    if (new Set(cards).size < cards.length || !cards.every(card => hand.includes(card))) return false;
    const made = cards.length ? judge(cards, this.last?.made) : undefined;
    if (cards.length ? !made : !this.last) return false;
    if (code !== undefined && code !== cardTypeOf(made)) return false;

    if (made) {
      this.hands[seat] = hand.filter(card => !cards.includes(card));
      this.last = { seat, made };
      this.plays[seat]!++;
      if (isBomb(made)) this.bombs++;
      if (cards.length === hand.length) this.winner = seat;
    }
    this.shown[seat] = [...cards];
    this.turn = this.winner < 0 ? after(seat) : -1;
    if (this.turn >= 0) this.shown[this.turn] = [];
    if (this.turn === this.last?.seat) this.last = undefined;
    return true;
  }

  won(seat: number): boolean {
    return (seat === this.landlord) === (this.winner === this.landlord);
  }

  /**
   * What each seat wins or loses, in yuan: the landlord two stakes, a farmer one. The player at `seat` never
   * loses more than his `purse`.
   */
  settle(seat: number, purse: number): number[] {
    const spring = this.plays.every((count, at) => this.won(at) || count === (at === this.landlord ? 1 : 0));
    let stake = Math.min(this.highest * 2 ** (this.bombs + Number(spring)), HIGHEST_STAKE);
    if (!this.won(seat)) stake = Math.min(stake, Math.floor(purse / this.share(seat)));
    return this.hands.map((_, at) => (this.won(at) ? this.share(at) * stake : 0 - this.share(at) * stake));
  }

  /** As `settle`, but the losers are paid: the plain stake, whatever bombs and springs there were. */
  consolation(): number[] {
    return this.hands.map((_, at) => this.share(at) * (this.won(at) ? -this.highest : this.highest));
  }

  private share(seat: number): number {
    return seat === this.landlord ? 2 : 1;
  }
}
