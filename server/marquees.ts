import type { Outcome } from './replies';
import { strangers } from './strangers';

/** Possible withdrawals, in yuan. */
const AMOUNTS = [0.3, 0.5, 1, 10, 100, 300];
const oneOf = <T>(list: readonly T[]) => list[Math.floor(Math.random() * list.length)]!;

/** Invents a withdrawal by one of the computer players. */
function randomPayout(origin: string) {
  const { nickname, avatar } = oneOf(strangers);
  return { name: nickname, head: `${origin}/avatar/${avatar}`, cash: oneOf(AMOUNTS) };
}

/** The messages of the marquee in the hall. */
export const news = (origin: string): Outcome =>
  Array.from({ length: 20 }, () => {
    const { name, head, cash } = randomPayout(origin);
    return { head, desc: `${name}成功提现${cash}元` };
  });

/** The banner above the table, which announces one withdrawal. */
export function banner(origin: string): Outcome {
  const { name, head, cash } = randomPayout(origin);
  return { is_display: '1', cash, head, nick_name: name };
}
