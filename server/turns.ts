import { bid, choose, thinkingTime } from './computerPlayers';
import type { Random } from './random';
import type { Round } from './round';

/** The time limit of a turn, in seconds: for a bid, or for a play. */
export const turnTime = ({ landlord }: Round) => (landlord < 0 ? 15 : 20);

/** Functions to call when the server acts for a seat. */
interface TurnCallbacks {
  /** Called when the server has chosen a bid for a seat. The callback has to place that bid. */
  onBid(seat: number, score: number): void;
  /** Called after the server has played for a seat. */
  onPlay(seat: number, cards: number[]): void;
  /** Called when autoplay begins. */
  onTrust(): void;
}

/** Limits the time of each turn. Acts for computer players, and for a player who has run out of time. */
export class Turns {
  /** Whether autoplay is on. */
  trust = false;
  private deadline = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    /** The human player's seat. */
    private readonly seat: number,
    private readonly random: Random,
    private readonly setup: { speed: number },
    private readonly callbacks: TurnCallbacks,
  ) {}

  /** The remaining time of the turn, in seconds. Rounded up. */
  get secondsLeft(): number {
    return Math.max(0, Math.ceil((this.deadline - performance.now()) / 1000));
  }

  begin(round: Round) {
    this.deadline = performance.now() + turnTime(round) * 1000;
    this.scheduleAction(round);
  }

  /** Ends autoplay. Returns false if autoplay was off. */
  endTrust(round: Round): boolean {
    if (!this.trust) return false;
    this.trust = false;
    if (round.turn === this.seat) this.scheduleAction(round);
    return true;
  }

  end() {
    clearTimeout(this.timer);
    this.trust = false;
  }

  /** Schedules the next step after a pause. The setting `speed` shortens pauses, but not the time limits. */
  pause(milliseconds: number, step: () => void) {
    this.schedule(milliseconds / this.setup.speed, step);
  }

  private schedule(milliseconds: number, step: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(step, milliseconds);
  }

  private scheduleAction(round: Round) {
    if (round.turn !== this.seat) this.pause(thinkingTime(round, this.random), () => this.act(round));
    else if (this.trust) this.pause(1000, () => this.act(round));
    else this.schedule(this.deadline + 1000 - performance.now(), () => this.timeOut(round));
  }

  private timeOut(round: Round) {
    if (round.landlord < 0) return this.callbacks.onBid(this.seat, 0);
    this.trust = true;
    this.callbacks.onTrust();
    this.act(round);
  }

  private act(round: Round) {
    const { turn, hands, highest } = round;
    if (round.landlord < 0) return this.callbacks.onBid(turn, bid(hands[turn]!, highest));
    const cards = choose(round, turn);
    round.play(turn, cards);
    this.callbacks.onPlay(turn, cards);
  }
}
