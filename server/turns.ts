import { bid, choose, thinkingTime } from './computerPlayers';
import type { Random } from './random';
import type { Round } from './round';

/** Of a turn, in seconds. */
export const TIME = { bid: 15, play: 20 };

/** What the table does when the server has decided for a seat. */
interface Decided {
  bid(seat: number, score: number): void;
  played(seat: number, cards: number[]): void;
  trust(): void;
}

/** Gives each turn its time. For an absent player the server plays, as it does for the computer players. */
export class Turns {
  /** The player has let his time run out; until he takes over again, the server plays for him. */
  trust = false;
  private deadline = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    /** The seat of the player. */
    private readonly own: number,
    private readonly random: Random,
    private readonly setup: { speed: number },
    private readonly decided: Decided,
  ) {}

  /** Whole seconds that are left of the turn. */
  get left(): number {
    return Math.max(0, Math.ceil((this.deadline - Date.now()) / 1000));
  }

  begin(round: Round) {
    this.deadline = Date.now() + (round.landlord < 0 ? TIME.bid : TIME.play) * 1000;
    this.expect(round);
  }

  /** False when there was nothing to take over. */
  takeOver(round: Round): boolean {
    if (!this.trust) return false;
    this.trust = false;
    if (round.turn === this.own) this.expect(round);
    return true;
  }

  /** Nobody has a turn any more. */
  end() {
    clearTimeout(this.timer);
    this.trust = false;
  }

  pause(milliseconds: number, step: () => void) {
    this.later(milliseconds / this.setup.speed, step);
  }

  private later(milliseconds: number, step: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(step, milliseconds);
  }

  private expect(round: Round) {
    if (round.turn !== this.own) this.pause(thinkingTime(round, this.random), () => this.act(round));
    else if (this.trust) this.pause(1000, () => this.act(round));
    else this.later(this.deadline + 1000 - Date.now(), () => this.late(round));
  }

  private late(round: Round) {
    if (round.landlord < 0) return this.decided.bid(this.own, 0);
    this.trust = true;
    this.decided.trust();
    this.act(round);
  }

  private act(round: Round) {
    const { turn, hands, highest } = round;
    if (round.landlord < 0) return this.decided.bid(turn, bid(hands[turn]!, highest));
    const cards = choose(round, turn);
    round.play(turn, cards);
    this.decided.played(turn, cards);
  }
}
