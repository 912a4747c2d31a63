import { deck } from './cards';
import { choose } from './computerPlayers';
import type { Random } from './random';
import { HIGHEST_BID, Round } from './round';

/** Maximum number of deals that `winnable` tries out. */
const MAX_TRIES = 30;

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

/** Deals cards so that `seat` wins as the landlord if the computer plays all three hands. */
export function winnable(random: Random, seat: number): Deal {
  let deal = shuffled(random);
  for (let tries = 1; tries < MAX_TRIES && !isWon(deal, seat); tries++) deal = shuffled(random);
  return deal;
}

function isWon(deal: Deal, landlord: number): boolean {
  const round = new Round(deal, landlord);
  round.bid(landlord, HIGHEST_BID);
  round.confirm();
  while (round.turn >= 0 && round.play(round.turn, choose(round, round.turn)));
  return round.winner === landlord;
}
