import { deck } from './cards';
import { choose, hintsFor } from './computerPlayers';
import type { Random } from './random';
import { HIGHEST_BID, Round } from './round';

export interface Deal {
  hands: number[][];
  bottom: number[];
}

export function shuffled(random: Random): Deal {
  const cards = [...deck];
  for (let i = cards.length - 1; i > 0; i--) {
    const j = random(i + 1);
    [cards[i], cards[j]] = [cards[j]!, cards[i]!];
  }
  return { hands: [0, 17, 34].map(from => cards.slice(from, from + 17)), bottom: cards.slice(51) };
}

/**
 * Deals cards to a new player at `seat`, who is going to be the landlord. A player who always plays the first
 * hint wins for certain, because the computer players respond to the same plays in the same way. A player who
 * ignores some of the hints wins most of the time.
 */
export function winnable(random: Random, seat: number): Deal {
  const first = () => 0;
  /** Ignores every second hint: plays any other one, or passes. */
  const careless = (count: number) => random(2) * random(count + 1);
  for (;;) {
    const deal = shuffled(random);
    if ([first, careless, careless, careless].every(select => isWon(deal, seat, select))) return deal;
  }
}

/**
 * Simulates a round in which the landlord follows the hints. `select` returns the index of the hint to play; if
 * there is no such hint, the landlord passes.
 */
function isWon(deal: Deal, landlord: number, select: (count: number) => number): boolean {
  const round = new Round(deal, landlord);
  round.bid(landlord, HIGHEST_BID);
  round.confirm();
  while (round.turn >= 0) {
    const { turn, last, hands } = round;
    // When the player leads, the server recommends what it would play itself.
    const hints = turn === landlord && last && hintsFor(hands[turn]!, last.play);
    round.play(turn, hints ? (hints[select(hints.length)] ?? []) : choose(round, turn));
  }
  return round.winner === landlord;
}
