import type { Account } from './account';
import type { Round } from './round';

/** The most that a farmer can win or lose in a round, in yuan. The landlord can win or lose twice as much. */
export const HIGHEST_STAKE = 16;

/**
 * Returns the gain or loss of each seat in a finished round, in yuan. The player at `seat` never loses more
 * than the balance of their account.
 */
export function payout(
  round: Round,
  seat: number,
  { cash, guide }: Pick<Account, 'cash' | 'guide'>,
): number[] {
  const isLost = !round.won(seat);
  if (isLost && guide) return consolation(round);
  let stake = Math.min(round.highest * 2 ** (round.bombs + Number(isSpring(round))), HIGHEST_STAKE);
  if (isLost) stake = Math.min(stake, Math.floor(cash / 100 / stakes(round, seat)));
  return round.hands.map((_, at) =>
    round.won(at) ? stakes(round, at) * stake : 0 - stakes(round, at) * stake,
  );
}

/**
 * The payout if a new player loses their first round. The winners then pay the losers, because the guide
 * always presents the first round as a win. Bombs and springs do not double this payout.
 */
const consolation = (round: Round): number[] =>
  round.hands.map((_, seat) => stakes(round, seat) * (round.won(seat) ? -round.highest : round.highest));

/** Whether the losers have played no cards. The first lead of a losing landlord does not count. */
const isSpring = (round: Round): boolean =>
  round.playCounts.every((count, seat) => round.won(seat) || count === (seat === round.landlord ? 1 : 0));

/** Number of stakes that a seat plays for: two for the landlord, one for a farmer. */
const stakes = (round: Round, seat: number): number => (seat === round.landlord ? 2 : 1);
