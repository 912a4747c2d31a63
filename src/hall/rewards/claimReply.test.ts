/*
 * Sends claims to the simulated server and checks how the client handles the replies: the items
 * passed to the reward pop-up, the balance requests that follow, the counters at the table and the
 * message after a refusal. `receive` performs one claim, and `shows` collects what would have been
 * displayed since that claim.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { table } from '../../../tests/nodePaths';
import { toasts } from '../../../tests/player';
import { account, enterHall, pass, reconnect, server } from '../../../tests/world';
import { shown, text } from '../../engine/drive';
import { getTypeName, NetMgr, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { AuxiliaryType, IAuxiliaryProto, IGainBus } from './interfaces';

/** Codes of the balance requests that the client sends after each reward. */
const balances = [proto.ReqGetUserInfo.code, proto.ReqExtractTarget.code];

beforeAll(() => enterHall());

const shows: unknown[] = [];
// Replaces the method for the whole file, so these pop-ups don't open. Each call is recorded as
// the name of the pop-up type followed by pairs of reward type and number.
vi.spyOn(objectMgr.Single(IGainBus), 'ShowAfterClosePop').mockImplementation((items, type) => {
  shows.push([getTypeName(type), ...items.map(({ rewardType, rewardNum }) => [rewardType, rewardNum])]);
});

/** Claims a reward and makes the server reply with `answer`. */
async function receive(answer: { data: object } | { json: string }): Promise<void> {
  shows.length = 0;
  server.answer(proto.AckAuxiliaryReward, answer);
  NetMgr.GetNet()?.Send(IAuxiliaryProto, { type: AuxiliaryType.Videos, ad_type: '', auxiliary_sub_id: '' });
  // Discards the frames recorded so far, so that `balanceRequests` looks at those that follow.
  server.frames.length = 0;
  await pass(0.2);
}

const balanceRequests = () => server.frames.map(({ code }) => code).filter(code => balances.includes(code));

// In the expected pairs, 1 is cash, 2 gold, 3 the card recorder and 4 the card hole. The row with
// `free_red_reward` has gold in its entry but no gold item, so the bonus of 20 doesn't appear.
test.each([
  [
    { daily_gift_reward: { cash: 6, card_recorder: 2, watch_hand: 3 } },
    ['DailyPopView', [1, 6], [3, 2], [4, 3]],
  ],
  [{ card_recorder_reward: { reward_num: 5 }, gold: 0 }, ['CardRecorderPopView', [3, 5]]],
  [{ match_reward: { cash: '1.50' } }, ['WinRepeatedlyPopView', [1, '1.50']]],
  [{ lucky_red_reward: { cash: 66 }, gold: 20 }, ['LuckyRedPacketPopView', [1, 66], [2, '20']]],
  [{ free_red_reward: { cash: 1, gold: 5 }, gold: 20 }, ['FreeRedEnvelopePopView', [1, 1]]],
  [{ watch_videos_reward: { gold: 50 }, gold: '20' }, ['DiamondVideoPop', [2, '70']]],
])('the reward pop-up shows the reward %j', async (data, show) => {
  await receive({ data });
  expect(shows).toEqual([show]);
  expect(balanceRequests().slice(0, 2)).toEqual(balances);
});

test('several rewards in one reply are shown in order', async () => {
  const cash = { cash: 1 };
  await receive({
    data: { level_gift: cash, lucky_red_reward: cash, match_reward: null, free_red_reward: cash },
  });
  // The order is that of the handler's own list and not of the reply, which names
  // `lucky_red_reward` before `free_red_reward`. The level reward opens no pop-up, and the `null`
  // entry is skipped.
  expect(shows).toEqual([
    ['FreeRedEnvelopePopView', [1, 1]],
    ['LuckyRedPacketPopView', [1, 1]],
  ]);
  // Three pairs of requests, because the level reward also asks for the balances.
  expect(balanceRequests().slice(0, 6)).toEqual([balances, balances, balances].flat());
});

test('the displayed number of each item changes after a claim and after a login', async () => {
  // Each of the two rewards requests the user info. Both replies are dropped, so that 7 and 9 can
  // only come from the claim itself.
  server.answer(proto.AckGetUserInfo, 'drop', 2);
  await receive({ data: { daily_gift_reward: { watch_hand: 7 }, card_recorder_reward: { reward_num: 9 } } });
  const counts = [`${table}/Looker/CardLooker/Count/countTxt`, `${table}/RecorderView/Btn/Count/countLab`];
  expect(counts.map(text)).toEqual(['7', '9']);
  Object.assign(account(), { lookers: 4, recorders: 5 });
  await reconnect();
  expect(counts.map(text)).toEqual(['4', '5']);
});

test('a prize from the wheel is shown after a delay', async () => {
  // The type arrives as a string but is expected as the number 2 below. The entry has no `gold`
  // field, so the bonus becomes a second item.
  await receive({ data: { turntable_reward: { reward_type: '2', reward_num: 30 }, gold: 5 } });
  expect(shows).toEqual([]);
  await pass(1.5);
  expect(shows).toEqual([['TurnTablePop', [2, 30], [2, '5']]]);

  const notice = 'HallCanvas-used/TurntableExtract/PopUpView/View';
  // A prize of type 5 is shown in a separate notice and doesn't reach the mocked method, so
  // `shows` stays empty.
  await receive({ data: { turntable_reward: { reward_type: 5, reward_num: 0.3 } } });
  await pass(1.5);
  expect([shows, shown(notice), text(`${notice}/Anim/Node/extractLabel`)]).toEqual([[], true, '0.3元']);
});

test("a rejected claim only shows the server's message", async () => {
  vi.spyOn(console, 'error').mockReturnValueOnce();
  // The refusal contains a reward on purpose: a code other than 0 has to outweigh the data.
  await receive({ json: '{"code":7,"message":"今日已领完","data":{"lucky_red_reward":{"cash":1}}}' });
  expect([shows, balanceRequests()]).toEqual([[], []]);
  expect(toasts()).toEqual(['今日已领完']);
});
