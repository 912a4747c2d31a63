import { proto } from '../src/protocol';
import { type Account, Guide } from './account';
import { CLAIMED, type Outcome } from './replies';

/** The red packet that new players open at the start of the guide. */
export const newPlayerPacket = {
  max_cash: 66,
  ad_type: 'guide',
  auxiliary_type: proto.AuxiliaryType.Lucky,
};

export function openPacket(account: Account, ad_type: string): Outcome {
  if (account.guide !== Guide.RedPacket || ad_type !== newPlayerPacket.ad_type) return CLAIMED;
  account.guide = Guide.FirstRound;
  account.pay({ cash: newPlayerPacket.max_cash });
  return { lucky_red_reward: { cash: newPlayerPacket.max_cash } };
}
