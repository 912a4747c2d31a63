import { proto } from '../src/protocol';
import type { Account, Guest } from './account';
import { cardTypeOf, deck, isBomb, judge, strength } from './cards';
import { choose } from './computerPlayers';
import { type Deal, shuffled, winnable } from './deal';
import type { Fields, Type } from './frames';
import { type Random, randomFrom } from './random';
import { after, MOST_DEALS, Round } from './round';
import { settlement } from './settlementWindow';
import { twoStrangers } from './strangers';
import { TIME, Turns } from './turns';

/** What a test may fix beforehand. */
export interface Setup {
  seed?: number;
  /** The player's own. */
  seat?: number;
  firstBidder?: number;
  /** Only the first deal of a table. */
  deal?: Deal;
  /** Divides all waiting but that for the player. */
  speed: number;
}

export const ROOM = 1;
export const MAP = 7;

const { ChairChange, ChairStatus, GamePhase } = proto;

/** One player and two computer players, from sitting down until the player has seen the result. */
export class Table {
  readonly id: string;
  readonly seat: number;
  private readonly random: Random;
  private readonly guests: Guest[];
  private readonly firstBidder?: number;
  private deal?: Deal;
  private phase = GamePhase.Waiting;
  private round?: Round;
  private deals = 0;
  /** The player has used up a looker item and knows the bottom cards. */
  private looked = false;
  private readonly turns: Turns;
  private gains = [0, 0, 0];
  private extras?: object;
  /** The result is on its way to the player. */
  private told = false;

  constructor(
    private readonly number: number,
    private readonly account: Account,
    setup: Setup,
  ) {
    this.id = `T${number}`;
    this.random = randomFrom(setup.seed ?? Math.random() * 2 ** 32);
    this.seat = setup.seat ?? this.random(3);
    this.firstBidder = setup.firstBidder ?? (account.guide ? this.seat : undefined);
    this.deal = setup.deal;
    this.guests = twoStrangers(this.random);
    this.guests.splice(this.seat, 0, account);
    this.turns = new Turns(this.seat, this.random, setup, {
      bid: (seat, score) => this.bid(seat, score),
      played: (seat, cards) => this.played(seat, cards),
      trust: () => this.notifyTrust(),
    });
  }

  /** All that there is to see for the player; `origin` is where he gets his pictures. */
  snapshot(origin: string): Fields<proto.AckEnterTable> {
    const { round, phase } = this;
    const known = round && (round.landlord >= 0 || this.looked);
    return {
      result: 0,
      userId: this.account.uid,
      tableId: this.id,
      seatNo: this.seat,
      table: {
        tableId: this.id,
        roomId: ROOM,
        roundId: this.stamp.roundId,
        baseScore: round?.highest ?? 0,
        gamePhase: phase,
        chairs: this.guests.map((guest, seat) => ({
          seatNo: seat,
          user: {
            userId: guest.uid,
            nickName: guest.nickname,
            avatar: `${origin}/head/${guest.head}`,
            goldCoin: guest.cash,
            position: guest.nickname,
            extractAmount: Math.floor(guest.withdrawn / 100),
          },
          status: this.status(seat),
          cards: this.visible(seat),
          discard: phase === GamePhase.Playing && round ? round.shown[seat] : [],
          money: Math.max(0, this.gains[seat]!),
          king: Number(round?.landlord === seat),
        })),
        activeSeat: round?.turn ?? -1,
        remainingTime: round && round.turn >= 0 ? this.turns.left : 0,
        leftCard: this.unseen(),
        finalCards: known ? { cards: round.bottom } : undefined,
      },
      norvikStartGameData: this.items,
    };
  }

  /** The player has got his snapshot; a round or a result that waited for him comes a moment later. */
  entered() {
    if (this.phase === GamePhase.Waiting) this.turns.pause(1000, () => this.start());
    if (this.phase === GamePhase.Finished) this.turns.pause(1000, () => this.deliver());
    this.told = false;
  }

  /** Who says something after the result has got it. What was sent into a dead line is sent again. */
  heard() {
    if (this.told) this.leave();
  }

  leave() {
    this.turns.end();
    this.account.table = undefined;
  }

  callScore(score: number): boolean {
    return this.bid(this.seat, score);
  }

  /** Gives what comes after the reply, or nothing when the play is refused. */
  discard(code: number, cards: number[]): (() => void) | undefined {
    return this.round?.play(this.seat, cards, code) ? () => this.played(this.seat, cards) : undefined;
  }

  /** As `discard`. */
  endTrust(): (() => void) | undefined {
    return this.round && this.turns.takeOver(this.round) ? () => this.notifyTrust() : undefined;
  }

  /** What to open the trick with; nothing unless the player is to do that now. */
  recommend(): { cardType: number; discards: number[] } | undefined {
    const { round, seat } = this;
    if (!round || round.landlord < 0 || round.turn !== seat || round.last) return undefined;
    const discards = choose(round, seat);
    return { cardType: cardTypeOf(judge(discards)), discards };
  }

  private start() {
    if (!this.attached) return;
    this.notify(proto.NotStartGame, { ...this.stamp, baseScore: 0, countdown: 0 });
    this.dealCards();
  }

  private dealCards() {
    // The guide makes a new player the landlord, whatever he holds.
    const fresh = () => (this.account.guide ? winnable(this.random, this.seat) : shuffled(this.random));
    const round = new Round(this.deal ?? fresh(), this.firstBidder ?? this.random(3));
    this.deal = undefined;
    this.deals++;
    this.round = round;
    this.phase = GamePhase.Bidding;
    this.looked = this.account.lookers > 0;
    if (this.looked) this.account.lookers--;
    this.turns.begin(round);
    this.notify(proto.NotDealCard, {
      ...this.stamp,
      cards: round.hands[this.seat],
      nextSeat: round.turn,
      countdown: TIME.bid,
      cardCount: round.hands.map(hand => hand.length),
      leftCard: this.unseen(),
      finalCards: this.looked ? { cards: round.bottom } : undefined,
      norvikStartGameData: this.items,
    });
  }

  private bid(seat: number, score: number): boolean {
    const { round } = this;
    if (!round?.bid(seat, score)) return false;
    if (round.turn >= 0) this.turns.begin(round);
    else
      this.turns.pause(1000, () =>
        round.allPassed && this.deals < MOST_DEALS ? this.dealCards() : this.confirm(round),
      );
    this.notify(proto.NotCallScore, {
      ...this.stamp,
      nextSeat: round.turn,
      countdown: TIME.bid,
      lastActionSeat: seat,
      callScore: score,
    });
    return true;
  }

  private confirm(round: Round) {
    round.confirm();
    this.phase = GamePhase.Playing;
    this.turns.begin(round);
    this.notify(proto.NotConfirmKing, {
      ...this.stamp,
      baseScore: round.highest,
      nextSeat: round.turn,
      countdown: TIME.play,
      dealseat: round.landlord,
      bottomCard: round.bottom,
      cardCount: round.hands.map(hand => hand.length),
      leftCard: this.unseen(),
    });
    // The confirmation opens no turn; an empty play does.
    this.notifyPlay(round, after(after(round.turn)), []);
  }

  private played(seat: number, cards: number[]) {
    const { round } = this;
    if (!round) return;
    if (round.turn >= 0) this.turns.begin(round);
    this.notifyPlay(round, seat, cards);
    if (cards.length && round.last && isBomb(round.last.made))
      this.notify(proto.NotBalance, { ...this.stamp, type: 1, userBills: this.bills([0, 0, 0]) });
    if (round.turn < 0) this.finish(round);
  }

  private finish(round: Round) {
    this.turns.end();
    this.phase = GamePhase.Finished;
    // They are laid open: the strongest cards first, and the suits in their order.
    for (const hand of round.hands) hand.sort((a, b) => strength(b) - strength(a) || a - b);
    // The game tells a new player that he has won, whatever came of it.
    this.gains =
      this.account.guide && !round.won(this.seat)
        ? round.consolation()
        : round.settle(this.seat, Math.floor(this.account.cash / 100));
    this.guests.forEach((guest, seat) => {
      guest.cash += this.gains[seat]! * 100;
    });
    this.extras = settlement(this.account, this.gains[this.seat]!);
    this.deliver();
  }

  /** The result waits here for a player who is away. */
  private deliver() {
    const { round } = this;
    if (!round || !this.attached) return;
    const cards = round.hands.map((handCards, seatNo) => ({ seatNo, handCards }));
    this.notify(proto.NotShowCards, { ...this.stamp, cards });
    if (!this.attached) return;
    this.told = true;
    this.notify(proto.NotSettlement, {
      ...this.stamp,
      winnerSeat: round.winner,
      userBills: this.bills(this.gains),
      norvikSettleGameData: { jsonResp: { code: 0, message: '', data: this.extras } },
    });
  }

  private get attached() {
    return this.account.session?.attached === true;
  }

  private notify<M extends object>(type: Type<M>, fields: Fields<M>) {
    if (this.attached) this.account.session?.send(type, fields);
  }

  private notifyTrust() {
    const chair = { seatNo: this.seat, status: this.status(this.seat) };
    this.notify(proto.NotChairStatus, {
      tableId: this.id,
      type: this.turns.trust ? ChairChange.TrustBegins : ChairChange.TrustEnds,
      chair,
    });
  }

  private notifyPlay(round: Round, seat: number, cards: number[]) {
    this.notify(proto.NotDiscard, {
      ...this.stamp,
      seatNo: seat,
      cardType: cardTypeOf(cards.length ? round.last?.made : undefined),
      discards: cards,
      lastActionSeat: seat,
      nextSeat: round.turn,
      countdown: TIME.play,
      cardCount: round.hands.map(hand => hand.length),
      leftCard: this.unseen(),
    });
  }

  private get stamp() {
    return { tableId: this.id, roundId: `${this.number}` };
  }

  private get items() {
    return { card_recorder_num: this.account.recorders, watch_hand_num: this.account.lookers };
  }

  private bills(gains: number[]) {
    return this.guests.map(({ uid, cash }, seatNo) => ({
      userId: uid,
      seatNo,
      changeChips: gains[seatNo]! * 100,
      chips: cash,
    }));
  }

  private status(seat: number) {
    return this.turns.trust && seat === this.seat ? ChairStatus.InTrust : ChairStatus.Present;
  }

  /** Strangers' cards are zeros until the round is over. */
  private visible(seat: number): number[] {
    const cards = this.round?.hands[seat] ?? [];
    return seat === this.seat || this.phase === GamePhase.Finished ? cards : cards.map(() => 0);
  }

  /** For the card counter: what is neither played nor in the player's hand, by point from the 3 to the jokers. */
  private unseen() {
    const { round, seat } = this;
    const others = round?.hands.filter((_, at) => at !== seat).flat() ?? deck;
    const cards = round && round.landlord < 0 ? [...others, ...round.bottom] : others;
    const point = Array.from({ length: 15 }, (_, i) => i + 3);
    return { point, count: point.map(p => cards.filter(card => strength(card) + 3 === p).length) };
  }
}
