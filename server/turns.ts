import { bid, choose, thinkingTime } from './computerPlayers';
import type { Random } from './random';
import type { Round } from './round';

/** Time for a turn, in seconds. */
export const TURN_TIME = { bid: 15, play: 20 };

/** Callbacks for what the server does on behalf of a seat. */
interface TurnCallbacks {
  onBid(seat: number, score: number): void;
  onPlay(seat: number, cards: number[]): void;
  onTrust(): void;
}

/** Limits the time of each turn, and acts for the computer players and for a player who runs out of time. */
export class Turns {
  /** The player has run out of time. The server plays for them until they take over again. */
  trust = false;
  private deadline = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    /** The seat of the player. */
    private readonly seat: number,
    private readonly random: Random,
    private readonly setup: { speed: number },
    private readonly callbacks: TurnCallbacks,
  ) {}

  /** Seconds left in this turn, rounded up. */
  get secondsLeft(): number {
    return Math.max(0, Math.ceil((this.deadline - performance.now()) / 1000));
  }

  begin(round: Round) {
    this.deadline = performance.now() + (round.landlord < 0 ? TURN_TIME.bid : TURN_TIME.play) * 1000;
    this.scheduleAction(round);
  }

  /** Returns false if the player was already playing themselves. */
  takeOver(round: Round): boolean {
    if (!this.trust) return false;
    this.trust = false;
    if (round.turn === this.seat) this.scheduleAction(round);
    return true;
  }

  end() {
    clearTimeout(this.timer);
    this.trust = false;
  }

  /** Schedules the next step after a pause of the server's own, which `speed` shortens. */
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
