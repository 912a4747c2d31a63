import { proto } from '../src/protocol';
import type { Account, Player } from './account';
import { cardTypeOf, deck, isBomb, judge, strength } from './cards';
import { choose } from './computerPlayers';
import { type Deal, shuffled, winnable } from './deal';
import type { Fields, MessageType } from './frames';
import { payout } from './payout';
import { type Random, randomFrom } from './random';
import { MAX_DEALS, nextSeat, Round } from './round';
import { recordRound } from './settlementWindow';
import { twoStrangers } from './strangers';
import { Turns, turnTime } from './turns';

/** Settings for tests. Omitted settings are random. */
export interface TableSetup {
  seed?: number;
  /** The human player's seat. */
  seat?: number;
  /** The seat that bids first. */
  firstBidder?: number;
  /** The cards for the first deal at a table. Later deals are random. */
  deal?: Deal;
  /** Speed of the server. At a speed of 2, all pauses are half as long. */
  speed: number;
}

export const ROOM = 1;
export const MAP = 7;

const { ChairChange, ChairStatus, GamePhase } = proto;

/**
 * A table for one round, with one human player and two computer players. It exists until the human player
 * has received the result.
 */
export class Table {
  readonly id: string;
  readonly seat: number;
  private readonly random: Random;
  private readonly players: Player[];
  private readonly firstBidder?: number;
  private deal?: Deal;
  private phase = GamePhase.Waiting;
  private round?: Round;
  private deals = 0;
  /** Whether the human player has used a peek item. */
  private looked = false;
  private readonly turns: Turns;
  private gains = [0, 0, 0];
  private settlement?: object;
  /** Whether the settlement has been sent to the player. It may not have arrived yet. */
  private isSettlementSent = false;

  constructor(
    private readonly number: number,
    private readonly account: Account,
    setup: TableSetup,
  ) {
    this.id = `T${number}`;
    this.random = randomFrom(setup.seed ?? Math.random() * 2 ** 32);
    this.seat = setup.seat ?? this.random(3);
    this.firstBidder = setup.firstBidder ?? (account.guide ? this.seat : undefined);
    this.deal = setup.deal;
    this.players = twoStrangers(this.random);
    this.players.splice(this.seat, 0, account);
    this.turns = new Turns(this.seat, this.random, setup, {
      onBid: (seat, score) => this.bid(seat, score),
      onPlay: (seat, cards) => this.played(seat, cards),
      onTrust: () => this.notifyTrust(),
    });
  }

  get isFinished(): boolean {
    return this.phase === GamePhase.Finished;
  }

  /** The state of the table, without hidden cards. The links to the avatars start with `origin`. */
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
        chairs: this.players.map((player, seat) => ({
          seatNo: seat,
          user: {
            userId: player.uid,
            nickName: player.nickname,
            avatar: `${origin}/avatar/${player.avatar}`,
            goldCoin: player.cash,
            position: player.nickname,
            extractAmount: Math.floor(player.withdrawn / 100),
          },
          status: this.status(seat),
          cards: this.visible(seat),
          discard: phase === GamePhase.Playing && round ? round.shown[seat] : [],
          money: Math.max(0, this.gains[seat]!),
          king: Number(round?.landlord === seat),
        })),
        activeSeat: round?.turn ?? -1,
        remainingTime: round && round.turn >= 0 ? this.turns.secondsLeft : 0,
        leftCard: this.unseen(),
        finalCards: known ? { cards: round.bottom } : undefined,
      },
      norvikStartGameData: this.items,
    };
  }

  /** Has to be called after sending a snapshot. Starts the round, or sends the result of a finished round. */
  entered() {
    if (this.phase === GamePhase.Waiting) this.turns.pause(1000, () => this.start());
    if (this.isFinished) this.turns.pause(1000, () => this.deliver());
    this.isSettlementSent = false;
  }

  /**
   * Has to be called for every message from the client. Any message that follows the settlement proves that
   * the settlement has arrived, so the player leaves the table.
   */
  confirmDelivery() {
    if (this.isSettlementSent) this.leave();
  }

  /**
   * Has to be called when the player claims the reward of the latest round. The claim proves that the client
   * has received the settlement, so the table is no longer needed.
   */
  rewardClaimed() {
    if (this.isFinished) this.leave();
  }

  leave() {
    this.turns.end();
    this.account.table = undefined;
  }

  callScore(score: number): boolean {
    return this.bid(this.seat, score);
  }

  /** Plays `cards`. Returns a function that announces the play, or undefined if the play is invalid. */
  discard(code: number, cards: number[]): (() => void) | undefined {
    return this.round?.play(this.seat, cards, code) ? () => this.played(this.seat, cards) : undefined;
  }

  /** Ends autoplay. Returns a function that notifies the client, or undefined if autoplay was off. */
  endTrust(): (() => void) | undefined {
    return this.round && this.turns.endTrust(this.round) ? () => this.notifyTrust() : undefined;
  }

  /** Recommends a lead. Returns undefined unless it is the player's turn to lead. */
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
    // New players should win their first round.
    const newDeal = () => (this.account.guide ? winnable(this.random, this.seat) : shuffled(this.random));
    const round = new Round(this.deal ?? newDeal(), this.firstBidder ?? this.random(3));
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
      countdown: turnTime(round),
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
        round.allPassed && this.deals < MAX_DEALS ? this.dealCards() : this.confirm(round),
      );
    this.notify(proto.NotCallScore, {
      ...this.stamp,
      nextSeat: round.turn,
      countdown: turnTime(round),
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
      countdown: turnTime(round),
      dealseat: round.landlord,
      bottomCard: round.bottom,
      cardCount: round.hands.map(hand => hand.length),
      leftCard: this.unseen(),
    });
    // Clients start a turn only after a play, so the first turn needs an empty play before it.
    this.notifyPlay(round, nextSeat(nextSeat(round.turn)), []);
  }

  private played(seat: number, cards: number[]) {
    const { round } = this;
    if (!round) return;
    if (round.turn >= 0) this.turns.begin(round);
    this.notifyPlay(round, seat, cards);
    if (cards.length && round.last && isBomb(round.last.play))
      this.notify(proto.NotBalance, { ...this.stamp, type: 1, userBills: this.bills([0, 0, 0]) });
    if (round.turn < 0) this.finish(round);
  }

  private finish(round: Round) {
    this.turns.end();
    this.phase = GamePhase.Finished;
    // The player now sees all remaining cards, so they are sorted by strength and then by suit.
    for (const hand of round.hands) hand.sort((a, b) => strength(b) - strength(a) || a - b);
    this.gains = payout(round, this.seat, this.account);
    this.players.forEach((player, seat) => {
      player.cash += this.gains[seat]! * 100;
    });
    this.settlement = recordRound(this.account, this.gains[this.seat]!);
    this.deliver();
  }

  /** Sends the result to the player. Does nothing while the player is offline. */
  private deliver() {
    const { round } = this;
    if (!round || !this.attached) return;
    const cards = round.hands.map((handCards, seatNo) => ({ seatNo, handCards }));
    this.notify(proto.NotShowCards, { ...this.stamp, cards });
    if (!this.attached) return;
    this.isSettlementSent = true;
    this.notify(proto.NotSettlement, {
      ...this.stamp,
      winnerSeat: round.winner,
      userBills: this.bills(this.gains),
      norvikSettleGameData: { jsonResp: { code: 0, message: '', data: this.settlement } },
    });
  }

  private get attached() {
    return this.account.session?.attached === true;
  }

  private notify<M extends object>(type: MessageType<M>, fields: Fields<M>) {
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
      cardType: cardTypeOf(cards.length ? round.last?.play : undefined),
      discards: cards,
      lastActionSeat: seat,
      nextSeat: round.turn,
      countdown: turnTime(round),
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
    return this.players.map(({ uid, cash }, seatNo) => ({
      userId: uid,
      seatNo,
      changeChips: gains[seatNo]! * 100,
      chips: cash,
    }));
  }

  private status(seat: number) {
    return this.turns.trust && seat === this.seat ? ChairStatus.InTrust : ChairStatus.Present;
  }

  /** The cards of a seat, as the client may see them: until the round is over, hidden cards are zeros. */
  private visible(seat: number): number[] {
    const cards = this.round?.hands[seat] ?? [];
    return seat === this.seat || this.isFinished ? cards : cards.map(() => 0);
  }

  /** Counts the cards of each rank that have not been played and that the player does not hold. */
  private unseen() {
    const { round, seat } = this;
    const others = round?.hands.filter((_, at) => at !== seat).flat() ?? deck;
    const cards = round && round.landlord < 0 ? [...others, ...round.bottom] : others;
    const point = Array.from({ length: 15 }, (_, i) => i + 3);
    return { point, count: point.map(p => cards.filter(card => strength(card) + 3 === p).length) };
  }
}
