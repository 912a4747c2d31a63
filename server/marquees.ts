import type { Answer } from './replies';
import { strangers } from './strangers';

const AMOUNTS = [0.3, 0.5, 1, 10, 30, 100];
const oneOf = <T>(list: readonly T[]) => list[Math.floor(Math.random() * list.length)]!;

/** Another player who has just been paid, and how many yuan. */
function lucky(origin: string) {
  const { nickname, head } = oneOf(strangers);
  return { name: nickname, head: `${origin}/head/${head}`, cash: oneOf(AMOUNTS) };
}

/** Passes through the hall. */
export const news = (origin: string): Answer =>
  Array.from({ length: 20 }, () => {
    const { name, head, cash } = lucky(origin);
    return { head, desc: `${name}成功提现${cash}元` };
  });

/** Comes down over the table. */
export function banner(origin: string): Answer {
  const { name, head, cash } = lucky(origin);
  return { is_display: '1', cash, head, nick_name: name };
}
