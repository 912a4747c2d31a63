/*
 * Checks that the first message above the limit wins, while exactly 100 yuan, an amount in words
 * and a message without the marks yield nothing.
 */
import { expect, test } from 'vitest';
import { WithdrawBarrageConvert } from './newsFromMarquee';

test.each([
  [['甲成功提现50元', '乙成功提现200元'], '乙', 200],
  [['甲成功提现100元', '乙成功提现很多元', '丙'], undefined, undefined],
])('only withdrawals above 100 yuan are found in %j', (messages, name, money) => {
  const convert = new WithdrawBarrageConvert();
  const found = convert.ToModel(messages.map(desc => ({ desc, head: '' })));
  expect([found?.name, found?.money]).toEqual([name, money]);
  expect(convert.removeHead('3分钟前,甲')).toBe('甲');
});
