/*
 * Plays whole rounds against a simulated server and phone, then checks what the video buttons of
 * the settlement window do. `play` fixes the cards and the settlement data, `host.script` decides
 * how the video goes, and the tests compare requests, balances and visible nodes. The tests share
 * one login and one account, so each test but the last returns to the start button, from which the
 * next round begins.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { deck, strength } from '../../../server/cards';
import { buttons, prize, reward, settlement, startButton, table } from '../../../tests/nodePaths';
import { enterByWechat, host } from '../../../tests/phone';
import { isTurn, look, playOn, start, toasts } from '../../../tests/player';
import { asked, pass, server, until } from '../../../tests/world';
import { ToBytes } from '../../connection';
import { Drawable, Label } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { IGuideModel } from '../../guide/interfaces';
import { proto } from '../../protocol';
import { FinishPopupView } from '../../table/round/interfaces';
import { IPopUpBus } from '../../toolkit';
import { IAdRewardBus } from '../settlement/interfaces';

const claim = proto.ReqGetAdAward;

const video = {
  win: `${settlement}/Anim/Node/Results/Win/videoBtn`,
  loss: `${settlement}/Anim/Node/Results/Loss/videoBtn`,
};
type Outcome = keyof typeof video;
/** The fixed texts of the settlement window. */
const captions = {
  win: ['本局红包', '看视频领取', '普通领取', '只要一半'],
  loss: ['本局损失可减免', '看视频减免', '放弃'],
};
/** The label that shows the player's gain or loss after the reward. */
const tip = (outcome: Outcome) => `${table}/SelfGoldTipView/GoldTipView/View/goldTxt_${outcome}`;

/** Counts the calls of a method of the host application. */
const calls = (name: string) => host.calls.filter(({ method }) => method === name).length;
const videos = () => calls('showRewardVideoAd');

beforeAll(enterByWechat);
// `lasts` is not reset here, so a test that changes it has to restore it.
beforeEach(() => {
  Object.assign(host.script, { video: 'watched', loads: 0 });
});

/** Plays a round until the settlement window opens. `more` contains additional data for the settlement. */
async function play(outcome: Outcome, more: object = {}): Promise<void> {
  // `more` is spread last and can replace `auxiliary_Info`. By default that object is empty, so no
  // offer window opens over the settlement.
  server.answer(proto.NotSettlement, { data: { auxiliary_Info: {}, ...more } });
  const sorted = [...deck].sort((a, b) => strength(b) - strength(a));
  const [best, middle, worst] = [sorted.slice(0, 17), sorted.slice(17, 34), sorted.slice(34, 51)];
  const isWon = outcome === 'win';
  // For a win, seat 0 holds the 17 strongest cards and bids first. For a loss, it holds the 17
  // weakest, while seat 1 has the strongest and bids first. The three weakest cards of the deck
  // are the bottom in both cases.
  server.set({
    seat: 0,
    firstBidder: isWon ? 0 : 1,
    deal: { hands: isWon ? [best, middle, worst] : [worst, best, middle], bottom: sorted.slice(51) },
  });
  await start();
  await playOn();
  // Drops the requests of the round, so that later checks see just what was sent after the
  // settlement.
  server.frames.length = 0;
}

test.each([
  ['win', 0],
  ['loss', 0],
  ['win', 1],
  ['loss', 1],
] as const)('the video after a %s pays a reward despite a server outage of %i s', async (outcome, away) => {
  const { cash } = server.accounts[0]!;
  await play(outcome);
  // Positive after a loss and negative after a win, because `cash` was read before the round.
  const lost = cash - server.accounts[0]!.cash;
  const words = find(settlement).getAllBelow(Label);
  // Labels with digits are left out, because the amounts depend on the round.
  expect(words.flatMap(({ node, text }) => (node.shown && !/\d/.test(text) ? text : []))).toEqual(
    captions[outcome],
  );
  tap(video[outcome]);
  if (away) {
    // The connection breaks shortly after the tap, while the claim is still to be delivered.
    await pass(0.1);
    server.offline(true);
    await pass(away);
    server.offline(false);
  }
  await until(`${reward}/content/gainItem`);
  expect(shown(settlement)).toBe(false);
  const requests = server.frames.filter(
    ({ code }) => code === claim.code || code === proto.ReqAutoLogin.code,
  );
  // The claim must come after any automatic login, and must not be sent twice because of the
  // reconnection.
  expect([asked(claim).length, requests.at(-1)?.code]).toEqual([1, claim.code]);
  expect(asked(claim)[0]).toMatchObject({ cpm: 12.5, ad_id: ToBytes('u1'), dev_token: ToBytes('hs-1') });
  expect(host.events).toContainEqual({
    eventName: 'b_click_video_show',
    param: [{ paramName: 'type', paramValue: `video_finish_${outcome}` }],
  });
  expect(host.events.map(({ eventName }) => eventName)).toContain(
    outcome === 'win' ? 'success_level' : 'failed_level',
  );
  expect(host.calls.map(({ method }) => method)).toContain('showForceToast'); // encourages the player
  // Balances are in hundredths of a yuan. A full refund brings the balance back to its old value,
  // so `won` is 0 and the pop-up shows `lost`: a loss of 200 gives `2元`.
  const won = server.accounts[0]!.cash - cash;
  expect(text(`${reward}/content/gainItem/num`)).toBe(`${(won || lost) / 100}元`);

  tap(`${reward}/gainButton`);
  // A refund equal to the loss leaves 0, which does not exceed zero, so the tip stays a loss and
  // reads `-0.00元`.
  expect([shown(tip(outcome)), text(tip(outcome))]).toEqual([true, won ? `+${won / 100}.00元` : '-0.00元']);
  await until(startButton, 2);
  expect([shown(reward), shown(settlement)]).toEqual([false, false]);
});

test('skipping the video leaves the result unchanged', async () => {
  await play('win');
  const { cash } = server.accounts[0]!;
  host.script.video = 'skipped';
  tap(video.win);
  await until(startButton);
  // `cash` was read after the settlement, so it includes the gain, and skipping the video must not
  // change it.
  expect([asked(claim), server.accounts[0]!.cash, shown(reward)]).toEqual([[], cash, false]);
  expect(host.calls).toContainEqual({ method: 'showToast', args: ['跳过视频，领取奖励失败!'] });
});

test('if a video starts late, during the next round, skipping it does not interrupt that round', async () => {
  await play('win');
  Object.assign(host.script, { video: 'skipped', loads: 12 });
  const closed = vi.fn();
  // Counts how often the settlement window closes. The late skip must not close it a second time.
  objectMgr.Single(IPopUpBus).GetPopup(FinishPopupView)?.onClose.Add(closed);
  tap(video.win);
  tap(buttons.close);
  await until(startButton, 2);
  await start();
  await until(isTurn);
  // The toast for the skipped video is not there yet, which proves that the video ends during the
  // new round.
  expect(host.calls.at(-1)?.method).not.toBe('showToast');
  await until(() => host.calls.at(-1)?.method === 'showToast');
  await pass(5);
  expect([look().hand.length > 0, shown(startButton)]).toEqual([true, false]);
  expect(closed).toHaveBeenCalledTimes(1);
  await playOn();
  tap(buttons.close);
  await until(startButton, 2);
});

test('a reward that covers the next round disappears by itself after three seconds', async () => {
  await play('win');
  const { cash } = server.accounts[0]!; // already includes the gain
  host.script.loads = 12;
  tap(video.win);
  tap(buttons.close);
  await until(startButton, 2);
  await start();
  await until(isTurn);
  await until(prize);
  // The gain was already credited when the window closed, so the prize shows just the extra. If
  // the reward is 4 yuan including a gain of 2, it shows 2.
  expect(text(prize)).toBe(`${(server.accounts[0]!.cash - cash) / 100}元`);
  const { hand } = look();
  const coins = () => find('HallCanvas-used').find('goldAnim')?.children.length ?? 0;
  // The two checks enclose the limit of three seconds: at 2.9 s the pop-up is still open, at 3.1 s
  // it is gone and 16 coins fly.
  await pass(2.9);
  expect([shown(reward), coins()]).toEqual([true, 0]);
  await pass(0.2);
  expect([shown(reward), coins()]).toEqual([false, 16]);
  // Neither the pop-up nor its disappearance may play a card or use up the turn.
  expect([look().hand, isTurn()]).toEqual([hand, true]);
  await playOn();
  tap(buttons.close);
  await until(startButton, 2);
});

test('a slow video that ends after the next round is paid for its own round', async () => {
  await play('win');
  Object.assign(host.script, { loads: 12, lasts: 300 });
  tap(video.win);
  tap(buttons.close);
  await until(startButton, 2);
  await start();
  // The limit has to exceed loading and playing time together, 12 + 300.
  await until(() => asked(claim).length, 400);
  await pass(1);
  Object.assign(host.script, { loads: 0, lasts: 0 });
  // The second round is not dealt by `play`, so its outcome is open. Tap whichever video button is
  // visible.
  tap(Object.values(video).find(shown)!);
  await until(prize);
  expect([asked(claim).length, server.accounts[0]!.videoRewards]).toEqual([2, []]);
  tap(`${reward}/gainButton`);
  await until(startButton, 2);
});

test('no video is offered if there is nothing to refund', async () => {
  const [player] = server.accounts;
  const { cash } = player!;
  // An account without cash cannot lose any, so there is nothing to refund. The balance is
  // restored below for the following tests.
  player!.cash = 0;
  await play('loss');
  expect([shown(settlement), shown(video.loss)]).toEqual([true, false]);
  player!.cash = cash;
  tap(buttons.close);
  await until(startButton, 2);
});

test('a failed video can be retried after five seconds', async () => {
  const { cash } = server.accounts[0]!;
  await play('loss');
  const lost = cash - server.accounts[0]!.cash;
  const before = videos();
  const events = host.events.length;
  host.script.video = 'failed';
  tap(video.loss);
  await pass(1);
  expect(host.events.slice(events)).toEqual([]); // the analytics count only videos that were shown
  // Set before the blocked tap, so that a video started too early would be watched and show up as
  // a claim.
  host.script.video = 'watched';
  tap(video.loss);
  await pass(3.5);
  // 4.5 seconds have passed since the failure, so the second tap must have had no effect. After
  // another 0.6 s, the button works again.
  expect([videos() - before, shown(video.loss), asked(claim)]).toEqual([1, true, []]);
  await pass(0.6);
  server.answer(proto.AckGetAdAward, { data: { cash: 0.05 } }); // less than the loss
  tap(video.loss);
  await until(`${reward}/content/gainItem`);
  expect([videos() - before, asked(claim).length]).toEqual([2, 1]);
  tap(`${reward}/gainButton`);
  // 0.05 yuan are 5 hundredths. A loss of 200 becomes 195, shown as `-1.95元`.
  expect(text(tip('loss'))).toBe(`-${(lost - 5) / 100}元`);
  await until(startButton, 2);
});

test('the player can watch another video if claiming the reward has failed', async () => {
  await play('win');
  const isGrey = () => find(video.win).get(Drawable)?.grey;
  const before = videos();
  // In order: a refusal with a message, a reward for another `ad_type`, a broken connection and a
  // missing reply.
  const failures = [
    () => server.push(proto.AckGetAdAward, { jsonResp: '{"code":7,"message":"今日已领完"}' }),
    () => server.push(proto.AckGetAdAward, { jsonResp: '{"code":0,"data":{"ad_type":"other","cash":1}}' }),
    () => server.cut(),
    () => pass(5), // ten seconds in total: a claim without a reply now counts as lost
  ];
  for (const [i, fail] of failures.entries()) {
    server.answer(proto.AckGetAdAward, 'drop');
    tap(video.win);
    // Six seconds exceed the lock after a failed video, so the second tap can be blocked just by
    // the pending claim.
    await pass(6);
    tap(video.win);
    expect([videos() - before, isGrey()]).toEqual([i + 1, true]);
    await fail();
    await pass(0.5);
    expect(toasts()).toEqual(i === 0 ? ['今日已领完'] : []);
    // The first three cases end after 9 seconds, before a claim counts as lost, so the failure
    // itself must release the button. The fourth takes 14 seconds.
    await pass(2.5);
    expect([isGrey(), shown(reward)]).toEqual([false, false]);
  }
  tap(video.win);
  await pass(1);
  expect(videos() - before).toBe(failures.length + 1);
  tap(buttons.close);
  await until(startButton, 2);
});

test('with `force_video`, the close button of the settlement window starts the video', async () => {
  await play('win', { force_video: true });
  const tips = calls('showForceToast');
  tap(buttons.close);
  await until(`${reward}/content/gainItem`);
  expect([asked(claim).length, calls('showForceToast') - tips]).toEqual([1, 1]);
  tap(`${reward}/gainButton`);
  await until(startButton, 2);

  // Neither a missing reply nor a refusal may trap the player: the first tap on the close button
  // starts the video, the second closes the window.
  for (const answer of ['drop', { json: '{"code":1}' }] as const) {
    await play('win', { force_video: true, ad_type: 7 });
    server.answer(proto.AckGetAdAward, answer);
    tap(buttons.close);
    await pass(3);
    expect([asked(claim).length, shown(settlement)]).toEqual([1, true]);
    tap(buttons.close);
    await until(startButton, 2);
  }

  await play('loss', { force_video: true });
  // Here the video itself fails, which must also turn the close button back into a normal one.
  host.script.video = 'failed';
  tap(buttons.close);
  await pass(1);
  expect(shown(settlement)).toBe(true);
  tap(buttons.close);
  await until(startButton, 2);

  await play('win');
  tap(buttons.close);
  await until(startButton, 2);
  expect(asked(claim)).toEqual([]);
});

test('the settlement window closes after the video if the guide suppresses the reward pop-up', async () => {
  await play('win');
  // Without the reward pop-up, nothing else would hide the settlement window, so the handler has
  // to close it. The model is shared, so the flag is set back at the end.
  objectMgr.Single(IGuideModel).isShowGainView = false;
  tap(video.win);
  await until(startButton, 5);
  expect([shown(reward), asked(claim).length]).toEqual([false, 1]);
  objectMgr.Single(IGuideModel).isShowGainView = true;
});

test('if a reward arrives after the settlement window has closed, only the balance changes', async () => {
  await play('win');
  tap(buttons.close);
  await until(startButton, 2);
  await start();
  await until(isTurn);
  const [late] = objectMgr.GetNewedObjects(IAdRewardBus);
  server.frames.length = 0;
  // The type matches, but the window is closed, so the handler requests the account data instead
  // of changing the tip.
  late!.Process({ ad_type: late!.type, cash: 2, gold: 0 });
  await pass(2);
  expect(asked(proto.ReqGetUserInfo).length).toBe(1);
  const { hand } = look();
  tap(`${reward}/gainButton`);
  await pass(2);
  expect([look().hand, shown(startButton)]).toEqual([hand, false]);
});
