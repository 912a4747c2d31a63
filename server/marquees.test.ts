/*
 * Checks the invented withdrawals of the banner and the marquee, which are random, by drawing 20
 * of each.
 */
import { expect, test } from 'vitest';
import { banner, news } from './marquees';

test('marquees and banners announce withdrawals of different players, with amounts that can be withdrawn', () => {
  const banners = Array.from({ length: 20 }, () => banner('http://test')) as {
    nick_name: string;
    cash: number;
  }[];
  // Builds the same sentence that the marquee uses, so that both lists can go through the same
  // checks.
  const announced = banners.map(({ nick_name, cash }) => `${nick_name}成功提现${cash}元`);
  const messages = (news('http://test') as { desc: string }[]).map(({ desc }) => desc);
  for (const list of [announced, messages]) {
    expect(new Set(list.map(text => text.split('成功')[0])).size).toBeGreaterThan(1);
    for (const text of list) expect(text).toMatch(/^\S+成功提现(0\.3|0\.5|1|10|100|300)元$/);
  }
});
