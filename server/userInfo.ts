/*
 * Builds the reply that describes an account to the client: level, balances, profile, guide flags,
 * and the counts of spins and claimable tasks. It only reads the account.
 */
import { type Account, Guide } from './account';
import { levelOf } from './level';
import { newPlayerPacket } from './newPlayerPacket';
import { claimable } from './tasks';
import { wheelCounts } from './wheel';
import { dateText } from './withdrawal';

/** The player's data for the hall. The link to the avatar starts with `origin`. */
export function userInfo(account: Account, origin: string) {
  // `cash` is in hundredths of a yuan: 10050 becomes 100.5. Both guide flags are 1 at
  // `Guide.RedPacket` and 0 at `Guide.Over`.
  const { cash, gold, guide, created } = account;
  return {
    user_info: {
      ...levelOf(account),
      cash_balance: cash / 100,
      gold_balance: gold,
      gold_balance_yuan: gold / 100,
      wechat_head_image_url: `${origin}/avatar/${account.avatar}`,
      wechat_nick_name: account.nickname,
      gender: '男',
      create_time: dateText(created),
      guide_flag: Number(guide !== Guide.Over),
      guide_first_flag: Number(guide === Guide.RedPacket),
      guide_flag_data: newPlayerPacket,
      is_new_pattern: 1,
    },
    navigation_info: { turntable: wheelCounts(account), task: { task_count: claimable(account) } },
  };
}
