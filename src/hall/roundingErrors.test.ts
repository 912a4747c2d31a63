/*
 * Feeds an amount with a floating-point error through several server messages and checks what the
 * player sees. Two answers are prepared before login and the rest are pushed afterwards, so the
 * amount reaches the balance, withdrawal, banner and reward labels in one run.
 */
import { expect, test } from 'vitest';
import { enterByWechat, host } from '../../tests/phone';
import { pass, server } from '../../tests/world';
import { Label } from '../engine';
import { find } from '../engine/drive';
import { proto } from '../protocol';

test('rounding errors in the amounts from the server are not displayed', async () => {
  const cash = 0.1 + 0.7; // 0.7999999999999999
  // The withdrawal messages carry hundredths, so about 80 here must also appear as 0.8.
  const hundredths = 100 * cash;
  server.answer(proto.AckGetUserInfo, { data: { user_info: { cash_balance: cash } } }, 2);
  server.answer(proto.AckExtractTarget, { data: { extract_cash: { cash_balance: hundredths } } }, 9);
  await enterByWechat();
  const replies = {
    AckExtractDashboard: { extract_cash: { extract_list: [{ amount: hundredths }] } },
    AckExtractNotice: { is_display: 1, cash },
    AckReceiveTask: { cash },
  };
  for (const [name, data] of Object.entries(replies))
    server.push(proto[name as keyof typeof replies], { jsonResp: JSON.stringify({ code: 0, data }) });
  await pass(1);
  const labels = ['GameCanvas_used', 'HallCanvas-used'].flatMap(canvas => find(canvas).getAllBelow(Label));
  // The pattern also matches 0.7, so a label that shows the unrounded 0.7999999999999999 would
  // enter the list and fail the test.
  const amounts = labels
    .map(({ node, text }) => `${node.name}: ${text}`)
    .filter(text => /0\.[78]/.test(text));
  expect(amounts.sort()).toEqual([
    'amountTxt2: 0.8', // tier
    'amountTxt: 0.8',
    'cashTxt: 0.8元', // home panel
    'countLab: 0.8元', // withdrawal page
    'descTxt: 红包提现0.8元，微信打款已到账', // banner
    'moneyTxt: 0.8',
    'moneyTxt: 0.8', // seat
    'num: 0.8元', // reward
    'txt: 0.80元', // upper bar
  ]);
  // The balance reported to analytics must be rounded as well.
  expect(host.events).toContainEqual({
    eventName: 'user_balance',
    param: [{ coin_balance: '0.8', user_id: '10000001' }],
  });
});
