import type { TakeCardTypeInfo } from '../src/rules';
import { cardTypeOf, isBomb, judge } from './cards';
import type { Deal } from './deal';

export const HIGHEST_BID = 2;
/** After this number of deals without a bid, somebody becomes the landlord anyway. */
export const MAX_DEALS = 3;

export const nextSeat = (seat: number) => (seat + 1) % 3;

/** The state of a round from the deal to the last card. Accepts only valid bids and plays. */
export class Round {
  readonly hands: number[][];
  readonly bottom: number[];
  /** The latest play of each seat. It stays visible until the seat's next turn. Empty after a pass. */
  readonly shown: number[][] = [[], [], []];
  /** The seat whose turn it is; -1 between the phases and at the end. */
  turn: number;
  /** The highest bid. This is also the stake of the round, before any doubling. */
  highest = 0;
  landlord = -1;
  winner = -1;
  /** The play to beat; undefined if the next play is a lead. */
  last?: { seat: number; play: TakeCardTypeInfo };
  /** Number of plays by each seat. Passes do not count. */
  readonly playCounts = [0, 0, 0];
  bombs = 0;
  private highestBidder = -1;
  private bids = 0;

  constructor(
    deal: Deal,
    private readonly firstBidder: number,
  ) {
    this.hands = deal.hands.map(hand => [...hand]);
    this.bottom = [...deal.bottom];
    this.turn = firstBidder;
  }

  get allPassed() {
    return this.turn < 0 && this.highestBidder < 0;
  }

  bid(seat: number, score: number): boolean {
    const isValid = score === 0 || (score > this.highest && score <= HIGHEST_BID);
    if (!isValid || seat !== this.turn || this.landlord >= 0) return false;
    if (score > 0) {
      this.highest = score;
      this.highestBidder = seat;
    }
    this.turn = ++this.bids === 3 || score === HIGHEST_BID ? -1 : nextSeat(seat);
    return true;
  }

  /**
   * Makes the highest bidder the landlord. If everybody passed, the player who was asked first becomes the
   * landlord, with a bid of one point.
   */
  confirm() {
    this.landlord = this.highestBidder < 0 ? this.firstBidder : this.highestBidder;
    this.highest ||= 1;
    this.hands[this.landlord]!.push(...this.bottom);
    this.turn = this.landlord;
  }

  /**
   * Plays cards, or passes if `cards` is empty. Returns false if the play is invalid, or if the client has
   * sent the wrong type of play in `code`.
   */
  play(seat: number, cards: readonly number[], code?: number): boolean {
    const hand = this.hands[seat];
    if (!hand || seat !== this.turn || this.landlord < 0) return false;
    if (new Set(cards).size < cards.length || !cards.every(card => hand.includes(card))) return false;
    const play = cards.length ? judge(cards, this.last?.play) : undefined;
    if (cards.length ? !play : !this.last) return false;
    if (code !== undefined && code !== cardTypeOf(play)) return false;

    if (play) {
      this.hands[seat] = hand.filter(card => !cards.includes(card));
      this.last = { seat, play };
      this.playCounts[seat]!++;
      if (isBomb(play)) this.bombs++;
      if (cards.length === hand.length) this.winner = seat;
    }
    this.shown[seat] = [...cards];
    this.turn = this.winner < 0 ? nextSeat(seat) : -1;
    if (this.turn >= 0) this.shown[this.turn] = [];
    if (this.turn === this.last?.seat) this.last = undefined;
    return true;
  }

  won(seat: number): boolean {
    return (seat === this.landlord) === (this.winner === this.landlord);
  }
}
