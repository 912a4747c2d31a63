import type { Account } from './account';
import type { Round } from './round';

/** In yuan. */
export const HIGHEST_STAKE = 16;

/**
 * Returns the gain or loss of each seat in a finished round, in yuan. The account is that of the player at
 * `seat`, who never loses more than their balance.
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
 * The game tells new players that they have won their first round, whatever its result. If they lost, the
 * losers are paid: the plain stake, without doubling for bombs or a spring.
 */
const consolation = (round: Round): number[] =>
  round.hands.map((_, seat) => stakes(round, seat) * (round.won(seat) ? -round.highest : round.highest));

/** Whether the losers made no play, apart from the landlord's opening one. */
const isSpring = (round: Round): boolean =>
  round.playCounts.every((count, seat) => round.won(seat) || count === (seat === round.landlord ? 1 : 0));

/** The landlord plays for two stakes, a farmer for one. */
const stakes = (round: Round, seat: number): number => (seat === round.landlord ? 2 : 1);
