/*
 * Runs the real hall against a test server and checks how the player's balance and the withdrawal
 * target turn into the bar, the percentage and the texts. The hall is entered once, so the cases
 * share one player model and each case sets the balance before it calls UpdateTarget, which reads
 * it.
 */
import { beforeAll, expect, test } from 'vitest';
import { home } from '../../../tests/nodePaths';
import { account, enterHall, pass } from '../../../tests/world';
import { Label } from '../../engine';
import { find, shown, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IOwnUserModel } from '../../table/seats/interfaces';
import { IWithdrawProcessBus } from './interfaces';

const bar = 'GameCanvas_used/View/UI/WithdrawProcess/View';

beforeAll(() => enterHall());

// Percentages are cut, not rounded: 29.99 of 300 yuan is 9.997 % and shows 9%. The goal has no
// decimals, so 29999 hundredths show as 300元 while the missing 199.99元 stay exact.
test.each([
  [29.99, 30000, false, '9%', '270.01元', '300元'],
  [30, 30000, true, '10%', '270.00元', '300元'],
  [33.3, 10000, true, '33%', '66.70元', '100元'],
  [300, 30000, false, '100%', '0.00元', '300元'],
  [350, 30000, false, '100%', '0.00元', '300元'],
  [100, 29999, true, '33%', '199.99元', '300元'],
  [100, 0, false, '100%', '0.00元', '0元'],
])(
  'the withdrawal progress is correct for a balance of %d yuan and a target of %d hundredths of a yuan',
  (money, target, shows, share, missing, goal) => {
    objectMgr.Single(IOwnUserModel).userInfo.money = money;
    objectMgr.Single(IWithdrawProcessBus).UpdateTarget(target);
    const words = find(`${bar}/popTip`).getAllBelow(Label);
    expect([shown(`${bar}/popTip`), text(`${bar}/bar/percentTxt`)]).toEqual([shows, share]);
    expect(words.map(({ text }) => text)).toEqual(['再赚', missing, '提现', goal]);
  },
);

test('an update of the progress keeps the balance of gold ingots', async () => {
  // The first update can arrive before the player's data.
  for (const diamond of [account().gold, undefined]) {
    Object.assign(objectMgr.Single(IOwnUserModel), { diamond });
    objectMgr.Single(IWithdrawProcessBus).Update();
    await pass(0.1);
    expect(text(`${home}/GoldView/goldTxt`)).toBe(`${account().gold}`);
  }
});
