/*
 * Pays the one-time gifts that are claimed with an `ad_type`. `claimExtra` picks the handler by
 * type, and a handler pays only while the account still holds the matching state. It uses up that
 * state before paying, so repeating a claim gives `CLAIMED`.
 */
import { proto } from '../src/protocol';
import { type Account, Guide } from './account';
import { CLAIMED, pay } from './payments';
import type { Answer } from './platform';
import { advance, Goal } from './tasks';
import { draw } from './wheel';

const { AuxiliaryType } = proto;

/** For a row of wins: every second one brings an offer. */
export const newMatchOffer = ({ streak, rounds }: Account): Account['match'] =>
  streak > 0 && streak % 2 === 0 ? { ad_type: `match-${rounds}`, cash: 2, max_cash: 2 } : undefined;

/**
 * Without an offer, the answer is a message string instead of an object.
 */
export const matchOffer = ({ match }: Account): Answer => match ?? '暂无连胜奖励';

function claimMatch(account: Account, ad_type: string): Answer {
  const { match } = account;
  // With no open offer the left side is undefined, which equals no string, so this also rejects a
  // second claim.
  if (match?.ad_type !== ad_type) return CLAIMED;
  account.match = undefined;
  pay(account, match);
  advance(account, Goal.Watch);
  return { match_reward: { cash: match.cash } };
}

/** For new players. */
export const redPacket = { max_cash: 66, ad_type: 'guide', auxiliary_type: AuxiliaryType.Lucky };

function openRedPacket(account: Account, ad_type: string): Answer {
  // The guide stage is what limits this gift to one payment, because `ad_type` is the same for
  // everybody.
  if (account.guide !== Guide.RedPacket || ad_type !== redPacket.ad_type) return CLAIMED;
  account.guide = Guide.FirstRound;
  pay(account, { cash: redPacket.max_cash });
  return { lucky_red_reward: { cash: redPacket.max_cash } };
}

/** Claims by their `AuxiliaryType`; the gifts that no scene offers pay nothing. */
export function claimExtra(account: Account, type: number, id: string, ad_type: string): Answer {
  if (type === AuxiliaryType.Match) return claimMatch(account, ad_type);
  if (type === AuxiliaryType.Turntable) return draw(account, id, ad_type);
  if (type === AuxiliaryType.Lucky) return openRedPacket(account, ad_type);
  return {};
}
