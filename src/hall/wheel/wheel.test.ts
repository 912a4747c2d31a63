/*
 * Plays the lottery wheel as a player does, by tapping nodes of the running client against a
 * simulated server. `openWheel` changes the account on the server and reconnects, so that the
 * client loads the new state, while `server.answer` scripts single replies. The client and the
 * account carry over from one test to the next, which is why tests end by closing their windows.
 * Results are read from the screen, from the messages sent and from the number of videos shown.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { newWheel } from '../../../server/wheel';
import { home, popUp, prize, reward, settlement, startButton } from '../../../tests/nodePaths';
import { enterByWechat, host, logInByWechat, watch } from '../../../tests/phone';
import { leave, playOn, press, start, toasts } from '../../../tests/player';
import { account, pass, reconnect, Socket, sent, server, until } from '../../../tests/world';
import { Button, Label, Sprite } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { ITurnTableModel } from './interfaces';

beforeAll(enterByWechat);

const wheel = `${popUp('Turntable')}/Anim`;
const spinButton = `${wheel}/Node/getRewardBtn`;
/**
 * Sector ids start at 1 and children at 0, so id 3 is `children[2]`.
 */
const sector = (id: number) => find(`${wheel}/Node/rewardLayer`).children[id - 1]!.find('Turn_ItemReward')!;
const picture = (id: number) =>
  sector(id)
    .find('Prizes')!
    .children.find(({ shown }) => shown)?.name;
/**
 * A green value of 240 marks `wonColor`. The label gets it in `stopped`, so waiting for a won
 * sector means waiting for the end of the spin.
 */
const wonSector = () =>
  [1, 2, 3, 4, 5, 6].filter(id => sector(id).find('desTxt')?.get(Label)?.color.g === 240);
/**
 * Finds the sector closest to a mark in world coordinates. This checks what the player sees after
 * the layer has turned, which the angle alone would not prove.
 */
const sectorAt = (mark: 'pointer' | 'selected') => {
  const place = find(`${wheel}/Node/${mark}`).worldPosition;
  const distance = (id: number) => {
    const { x, y } = sector(id).worldPosition;
    return Math.hypot(x - place.x, y - place.y);
  };
  return [1, 2, 3, 4, 5, 6].sort((a, b) => distance(a) - distance(b))[0];
};

/** Brings the server's wheel into this state, and opens the window. */
async function openWheel(state: { missing: number; win_id?: string }): Promise<void> {
  // The state must be changed before the reconnection, because the client learns the new counts
  // from the login.
  Object.assign(account().wheel, state);
  await reconnect();
  tap(`${home}/lotteryBtn`);
  await until(spinButton);
}

/** Starts a video that loads for some seconds, and closes the wheel in the meantime. */
async function leaveBeforeVideo(loads: number): Promise<void> {
  host.script.loads = loads;
  await watch(spinButton);
  host.script.loads = 0;
  tap(`${wheel}/CloseBtn`);
}

const countVideos = () => host.calls.filter(({ method }) => method === 'showRewardVideoAd').length;

beforeEach(() => {
  // Tests count the messages in `sent`, so frames of earlier tests must not remain.
  server.frames.length = 0;
});

test('the wheel opens after the required number of rounds, and the player wins one prize', async () => {
  const entry = `${home}/lotteryBtn`;
  const bar = () => find(`${entry}/Bar/Fill`).get(Sprite)?.filled;
  Object.assign(account().wheel, { missing: 1, win_id: '3' });
  await reconnect();
  // With 3 rounds per spin and 1 left, the bar is filled to (3 - 1) / 3.
  expect([text(`${entry}/progressDes`), bar()]).toEqual(['再打1局可抽大奖', 2 / 3]);
  await start();
  await playOn();
  expect([text(`${entry}/progressDes`), bar(), shown(wheel)]).toEqual(['立即抽奖', 1, false]);
  server.answer(proto.AckGetUserInfo, 'drop'); // without this reply, the client counts the rounds itself
  // Nobody taps the lobby button here: the window opens by itself once the settlement is closed.
  await press('close');
  await until(spinButton);
  expect([text(`${wheel}/Node/Count/desLabel`), text(sector(3).find('desTxt')!)]).toEqual([
    '剩余1次',
    '看底牌',
  ]);
  expect([1, 2, 3, 4, 5, 6].map(picture).join()).toBe('Cash,Cash,Looker,Cash,Looker,Gold');

  // A skipped video reaches `onAdFinish` with `isReward` false, so the wheel does not turn and
  // nothing is claimed.
  await watch(spinButton, 'skipped');
  await pass(5);
  expect([find(`${wheel}/Node/ground`).angle, sent(proto.ReqAuxiliaryReward)]).toEqual([0, []]);
  await watch(spinButton);
  expect(find(`${wheel}/CloseBtn`).get(Sprite)?.grey).toBe(true);
  // This tap must have no effect, because `spin` has disabled the button. The wheel is still shown
  // when the spin ends.
  tap(`${wheel}/CloseBtn`);
  await until(() => wonSector().length > 0);
  expect([wonSector(), sectorAt('pointer'), sectorAt('selected'), shown(wheel)]).toEqual([[3], 3, 3, true]);
  expect(find(`${wheel}/CloseBtn`).get(Sprite)?.grey).toBe(false);
  // Prize 3 has index 2, so `spin` asks for 2 * 360 / 6 = 120 degrees. Four whole turns are
  // subtracted, which gives -1320 and leaves the sector in the same place. Both layers need this
  // angle, or the prizes would no longer match their background.
  for (const part of ['ground', 'rewardLayer'])
    expect(find(`${wheel}/Node/${part}`).angle).toBe(2 * 60 - 4 * 360);
  await until(prize);
  expect(find(`${reward}/content/gainItem/skeAni/icon`).get(Sprite)?.picture?.path).toContain('magnifying');
  // `cpm` is 0 although a video was watched, because `claim` turns `isUseAd` off while it sends.
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([
    { auxiliary_type: 4, auxiliary_sub_id: '3', ad_type: 'wheel-1', cpm: 0 },
  ]);
  // The prize appears 1.5 seconds after the reply and the wheel closes after 2, so one more second
  // is enough to see it closed.
  await pass(1);
  expect([account().lookers, shown(wheel), text(`${entry}/progressDes`)]).toEqual([
    1,
    false,
    '再打3局可抽大奖',
  ]);
  tap(`${reward}/gainButton`);
  await until(startButton);
});

test('a notice is shown for a prize that is paid out immediately', async () => {
  const notice = 'HallCanvas-used/TurntableExtract/PopUpView/View/Anim/Node';
  Object.assign(account().wheel, { missing: 0, win_id: '6' });
  await reconnect();
  tap(`${home}/lotteryBtn`);
  tap(`${home}/lotteryBtn`); // a double tap opens only one window
  await until(spinButton);
  // The new prize list resets the colours and the rotation, so nothing is left of the previous
  // spin and the pointer is back at sector 1.
  expect([wonSector(), sectorAt('pointer')]).toEqual([[], 1]);
  await watch(spinButton);
  await until(notice);
  expect([text(`${notice}/extractLabel`), account().withdrawals.length]).toEqual(['0.5元', 1]);
  await pass(1);
  tap(`${notice}/continueBtn`);
  await pass(0.5);
  expect([shown(notice), shown(wheel)]).toEqual([false, false]);
});

test('a notice that covers a round disappears by itself', async () => {
  const notice = 'HallCanvas-used/TurntableExtract/PopUpView/View';
  await openWheel({ missing: 0, win_id: '6' });
  // The video takes 5 seconds to load, which leaves time to enter a round before the spin and its
  // notice.
  await leaveBeforeVideo(5);
  await pass(0.5);
  await start();
  await until(notice);
  // Nothing is tapped: the notice must go away without help, so that the round can be played on.
  await pass(3.1);
  expect(shown(notice)).toBe(false);
  await playOn();
  await leave();
});

test('no video is played if no spin is available', async () => {
  await openWheel({ missing: 3 });
  const videos = countVideos();
  await watch(spinButton);
  // Without an available spin, `onAdButtonClick` shows the toast and returns before it reaches the
  // video.
  expect(countVideos()).toBe(videos);
  expect(toasts()).toEqual(['再打3局可抽大奖']);
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
});

test.each([0, 1000])('a wheel that has ended closes with a latency of %i ms', async latency => {
  const jsonResp = { code: 3, message: '活动已结束', data: null };
  // The wheel can be opened in two ways, by the lobby button and by closing a settlement. The
  // refusal has to close it in both cases.
  const open = [
    () => tap(`${home}/lotteryBtn`),
    async () => {
      server.answer(proto.NotSettlement, { data: { auxiliary_Info: { table_info: {} } } });
      await start();
      await playOn();
      await pass(3);
      // The wheel waits for the settlement to be closed, so no refusal can be seen yet.
      expect([shown(settlement), toasts()]).toEqual([true, []]);
      await press('close');
    },
  ];
  for (const act of open) {
    // A scripted reply is used up by one request, so it is set again for each way of opening.
    server.answer(proto.AckTurntableInfo, { jsonResp });
    Socket.network.latency = latency;
    await act();
    await until(() => toasts().includes('活动已结束'));
    Socket.network.latency = 0;
    await until(startButton);
    await pass(3);
    expect(shown(wheel)).toBe(false);
  }
});

test('the wheel cannot be spun again if it is closed during the video and opened during the spin', async () => {
  await openWheel({ missing: 0, win_id: '4' });
  await leaveBeforeVideo(1);
  await pass(2);
  tap(`${home}/lotteryBtn`);
  await until(spinButton);
  // The video has ended and `prize` is set, so `onEnable` keeps the button disabled when the
  // window is opened again. Otherwise a second video could start during the spin.
  expect(find(spinButton).get(Button)?.interactable).toBe(false);
  await until(prize);
  await pass(1);
  tap(`${reward}/gainButton`);
});

test('a player who reopens the wheel during the video wins the prize, even if the prizes are late', async () => {
  await openWheel({ missing: 0, win_id: '4' });
  await leaveBeforeVideo(4);
  await pass(0.5);
  // Two replies are lost, one for the opening and one for the tap below. The model then has no
  // `winId` when the video ends, and `onAdFinish` falls back on the offer remembered from the
  // click.
  server.answer(proto.AckTurntableInfo, 'drop', 2);
  tap(`${home}/lotteryBtn`);
  await until(spinButton);
  await pass(0.5);
  tap(spinButton); // requests the prizes again
  await until(prize);
  expect(text(prize)).toBe('1元');
  await pass(1);
  tap(`${reward}/gainButton`);
});

test.each([
  ['during the video', 0],
  ['during the spin', 3],
])('a player whose login expires %s wins the prize after the next login', async (_, seconds) => {
  await openWheel({ missing: 0, win_id: '4' });
  const expire = () => server.answer(proto.AckAutoLogin, { jsonResp: { code: 12003, message: '' } });
  // The refused login must be scripted before the video starts in the first case, but in the
  // second only when the wheel is already turning.
  if (!seconds) expire();
  await watch(spinButton);
  if (seconds) {
    await pass(seconds - 1);
    expire();
    server.cut();
  }
  await logInByWechat();
  await until(prize);
  // The claim can come from `onAdFinish` or from `onDestroy`. `claimPrize` clears `prize` before
  // it queues the claim, so one spin leads to one claim.
  expect([text(prize), sent(proto.ReqAuxiliaryReward).length]).toEqual(['1元', 1]);
  await pass(1);
  tap(`${reward}/gainButton`);
});

test('an open wheel shows what is on offer after a login, but keeps turning during a spin', async () => {
  await openWheel({ missing: 0, win_id: '3' });
  account().wheel = { ...newWheel(50), missing: 0, win_id: '4' }; // the player has used another phone
  // The wheel has not been spun yet, so `renew` requests the prizes and the window changes from
  // prize 3 to prize 4.
  await reconnect();
  await watch(spinButton);
  await pass(2);
  const requests = sent(proto.ReqTurntableInfo).length;
  // This time the button is disabled by the spin, so `renew` must not send a request. A new prize
  // list would reset the wheel while it turns.
  await reconnect();
  await until(prize);
  expect([text(prize), wonSector(), sent(proto.ReqTurntableInfo).length - requests]).toEqual(['1元', [4], 0]);
  await pass(1);
  tap(`${reward}/gainButton`);
});

test('no video is played until the server has sent a valid prize', async () => {
  server.answer(proto.AckTurntableInfo, 'drop');
  // None of these ids belongs to a prize on the wheel, so `winId` stays undefined and the wheel
  // cannot be spun.
  for (const win_id of [null, 0, 7]) server.answer(proto.AckTurntableInfo, { data: { win_id } });
  await openWheel({ missing: 0, win_id: '4' });
  const videos = countVideos();
  // Each name tells which reply came last before the tap. A tap plays no video but requests the
  // prizes again: the first one gets null, the second 0, the third 7 and the fourth the real prize
  // 4.
  for (const _ of ['lost', 'null', '0', '7']) await watch(spinButton);
  expect(countVideos()).toBe(videos);
  await watch(spinButton);
  expect(countVideos()).toBe(videos + 1);

  // The connection drops during the spin, so the prize is paid after the next login.
  await pass(2);
  server.offline(true);
  // The spin needs no connection and ends as usual. The claim waits in `IDelayRunner` until the
  // client is online again.
  await until(() => wonSector().length > 0);
  await pass(1);
  server.offline(false);
  await until(prize);
  expect([wonSector(), text(prize), sent(proto.ReqAuxiliaryReward).length]).toEqual([[4], '1元', 1]);
  await pass(1);
  tap(`${reward}/gainButton`);
});

// The share is (need - missing) / need, so 3 of 5 rounds left give 0.4, and a need of 0 counts as
// an empty bar. The words depend on the available spins but the glow on the full bar, which is why
// the fourth row glows without offering a spin.
test.each([
  [5, 3, 0, 0.4, '再打3局可抽大奖', false],
  [5, 1, 0, 0.8, '再打1局可抽大奖', false],
  [5, 0, 2, 1, '立即抽奖', true],
  [5, 0, 0, 1, '再打0局可抽大奖', true],
  [0, 0, 0, 0, '再打0局可抽大奖', false],
])(
  'the wheel button shows the progress for %i rounds per spin, %i rounds left and %i available spins',
  (need, missing, spins, share, words, calls) => {
    const entry = `${home}/lotteryBtn`;
    const look = () => [
      find(`${entry}/Bar/Fill`).get(Sprite)?.filled,
      text(`${entry}/progressDes`),
      shown(`${entry}/Ani/Glow`),
    ];
    const model = objectMgr.Single(ITurnTableModel);
    model.update(need, missing, spins);
    expect(look()).toEqual([share, words, calls]);
    model.onSettlement();
    // With no rounds left, `onSettlement` returns early and nothing changes. With 1 left, the
    // round earns the spin.
    if (missing === 0) expect(look()).toEqual([share, words, calls]);
    if (missing === 1) expect(look()).toEqual([1, '立即抽奖', true]);
  },
);

test('the winning prize is always on the wheel even if the server sends too many prizes', async () => {
  const list = Array.from({ length: 8 }, (_, i) => ({ id: 10 + i, reward_type: '1', desc: `${i}` }));
  // The winner 17 is the eighth prize, but there are 6 sectors. `fitOnWheel` keeps 10 to 14 and
  // puts 17 in the last sector, so the wheel turns to index 5, or 300 degrees.
  server.answer(proto.AckTurntableInfo, { data: { list, win_id: 17 } });
  objectMgr.Single(ITurnTableModel).update(3, 0, 1);
  tap(`${home}/lotteryBtn`);
  await until(spinButton);
  await watch(spinButton);
  await until(() => wonSector().length > 0);
  expect([wonSector(), text(sector(6).find('desTxt')!)]).toEqual([[6], '7']);
  expect(find(`${wheel}/Node/ground`).angle).toBe(5 * 60 - 4 * 360);
  await pass(1);
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
});

test('without a reply to the claim, the balance still includes the prize, and the spin is used up', async () => {
  await openWheel({ missing: 0, win_id: '4' });
  const { cash } = account();
  // The reply starts the timers that show the prize and close the wheel. Without it, the window
  // has to be closed by hand.
  server.answer(proto.AckAuxiliaryReward, 'drop');
  await watch(spinButton);
  await until(() => account().cash === cash + 100);
  await pass(1);
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
  tap(`${home}/lotteryBtn`);
  await until(spinButton);
  const videos = countVideos();
  await watch(spinButton);
  // `claim` has already taken the spin off `available_quantity`, so no video starts even though
  // the server has not answered.
  expect(countVideos()).toBe(videos);
  await pass(10);
  // The account counts in hundredths: 100 more in `cash` is 1元 more on the screen.
  expect(text(`${home}/HomeMoneyView/card/cashTxt`)).toBe(`${cash / 100 + 1}元`);
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
});

test('after a rejected claim, the wheel stays open, and can be spun again if the server allows it', async () => {
  // The client is told that it wins prize 2 while the account holds prize 4, so the server rejects
  // the claim. The numbers 2 and 7 also show that ids and `ad_type` are turned into text.
  server.answer(proto.AckTurntableInfo, { data: { win_id: 2, ad_type: 7 } });
  await openWheel({ missing: 0, win_id: '4' });
  await watch(spinButton);
  await until(() => wonSector().length > 0);
  await pass(3);
  expect([wonSector(), shown(wheel), shown(reward)]).toEqual([[2], true, false]);
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([{ auxiliary_sub_id: '2', ad_type: '7' }]);
  server.answer(proto.AckTurntableInfo, { json: '' });
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
  tap(`${home}/lotteryBtn`);
  await until(spinButton);
  expect(text(sector(1).find('desTxt')!)).toBe('0.3元');
  await watch(spinButton);
  // `claim` had lowered the count, so a spin on display means that the server's count has replaced
  // the local one.
  expect(text(`${wheel}/Node/Count/desLabel`)).toBe('剩余1次');
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
});
