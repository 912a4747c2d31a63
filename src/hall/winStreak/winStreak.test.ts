/*
 * Plays the win streak offer from the settlement window to the claim or forfeit, against a
 * scripted server and phone. The tests share one login, so each test but the last ends by waiting
 * for the start button, from which the next one starts its round. They change the server's offer
 * in `account().match` behind the client's back to check how the client notices.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { popUp, prize, reward, settlement, startButton } from '../../../tests/nodePaths';
import { enterByWechat, host, watch } from '../../../tests/phone';
import { playOn, press, start, toasts } from '../../../tests/player';
import { account, pass, reconnect, Socket, sent, server, until } from '../../../tests/world';
import { Button } from '../../engine';
import { find, shown, tap, text } from '../../engine/drive';
import { proto } from '../../protocol';

beforeAll(enterByWechat);
beforeEach(() => {
  // A test below changes `loads`, and several expect exact numbers of sent messages, so both the
  // script and the recorded frames start afresh.
  Object.assign(host.script, { video: 'watched', loads: 0 });
  server.frames.length = 0;
});

const wheel = `${popUp('Turntable')}/Anim`;
const streak = `${popUp('WinRepeatedly')}/Anim`;

/** Plays a round after which the server offers the win streak reward. */
async function win(more: object = {}): Promise<void> {
  // `more` adds fields next to `game`; with `table_info` the wheel opens instead of the win streak
  // window.
  server.answer(proto.NotSettlement, { data: { auxiliary_Info: { game: {}, ...more } } });
  await start();
  await playOn();
  // The two amounts differ so that the tests can tell them apart: the window shows the maximum, 5,
  // and the claimed prize is 2.
  account().match = { ad_type: 'match-1', cash: 2, max_cash: 5 };
}

test('the player can claim or decline the red packet for a win streak', async () => {
  await win();
  await press('close');
  await until(streak);
  account().match!.ad_type = 'match-2'; // makes the server reject the first claim
  // Silences a single call; later errors still reach the console.
  vi.spyOn(console, 'error').mockReturnValueOnce();
  // The client still holds "match-1", so the server refuses this claim. Sending it also clears the
  // stored `adType`, which is why the next press fetches an offer instead of starting a video.
  await watch(`${streak}/Node/getRewardBtn`);
  expect([shown(reward), toasts()]).toEqual([false, ['奖励已领取']]);
  await watch(`${streak}/Node/getRewardBtn`); // only requests the new offer
  // The delayed reply leaves time to see that the button is disabled while the claim is pending.
  Socket.network.latency = 1000;
  await watch(`${streak}/Node/getRewardBtn`);
  await until(() => !find(`${streak}/Node/getRewardBtn`).get(Button)?.interactable);
  Socket.network.latency = 0;
  await until(prize);
  const claim = { auxiliary_type: 2, auxiliary_sub_id: '', ad_type: 'match-1' };
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([claim, { ...claim, ad_type: 'match-2' }]);
  tap(`${reward}/gainButton`);
  await pass(1);
  // Closing after a completed video must not forfeit the reward, hence no cancel message.
  expect([shown(streak), sent(proto.ReqCancelMatchReward), text(prize)]).toEqual([false, [], '2元']);
  await until(startButton);

  await win();
  await press('close');
  await until(streak);
  await pass(0.5);
  expect(text(`${streak}/Node/Packet/Letter/Amount`)).toBe('5.00元');
  tap(`${streak}/CloseBtn`);
  await until(startButton);
  // The two claims are those from the first half of this test, since frames are cleared only
  // between tests.
  expect([sent(proto.ReqCancelMatchReward).length, sent(proto.ReqAuxiliaryReward).length]).toEqual([1, 2]);
  expect(account().match).toBe(undefined);
});

test.each([
  ['before its window opens', 0],
  ['while its window opens', 1000],
  ['during the video', 0],
])('the player learns that the offer has ended %s', async (moment, latency) => {
  await win();
  const isWatching = moment === 'during the video';
  // The settlement data has already allowed the pop-up, so the client still asks for the offer and
  // learns only from the reply that it is gone.
  if (!isWatching) account().match = undefined;
  Socket.network.latency = latency;
  await press('close');
  if (isWatching) {
    await until(streak);
    account().match = undefined;
    // This claim is refused and leaves `adType` undefined. The tap below therefore requests the
    // offer again, and that refusal closes the window.
    await watch(`${streak}/Node/getRewardBtn`);
    expect(toasts()).toEqual(['奖励已领取']);
    tap(`${streak}/Node/getRewardBtn`);
  }
  await until(() => toasts().includes('暂无连胜奖励'));
  Socket.network.latency = 0;
  await until(startButton);
  expect([shown(streak), sent(proto.ReqCancelMatchReward)]).toEqual([false, []]);
});

test('after a login, the open window shows the current offer, or closes if the offer has ended', async () => {
  await win();
  await press('close');
  await until(streak);
  // Only the server's copy changes, so the new amount can appear only if the login makes the
  // client renew its offer.
  Object.assign(account().match!, { ad_type: 'match-2', max_cash: 8 });
  await reconnect();
  expect(text(`${streak}/Node/Packet/Letter/Amount`)).toBe('8.00元');
  account().match = undefined; // the player has used another phone
  await reconnect();
  expect(shown(streak)).toBe(false);
  await until(startButton);
});

test('the video button requests the offer again if the offer has not arrived', async () => {
  await win();
  // Without this reply `adType` stays undefined, so the first press on the video button fetches
  // the offer and the second one starts the video.
  server.answer(proto.AckMatchRewardInfo, 'drop');
  await press('close');
  await until(streak);
  await pass(0.5);
  const amount = `${streak}/Node/Packet/Letter/Amount`;
  const videos = () => host.calls.filter(({ method }) => method === 'showRewardVideoAd').length;
  const before = videos();
  expect(text(amount)).toBe('?元');
  await watch(`${streak}/Node/getRewardBtn`);
  expect([videos(), text(amount)]).toEqual([before, '5.00元']);
  await watch(`${streak}/Node/getRewardBtn`);
  await until(prize);
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([{ ad_type: 'match-1' }]);
  tap(`${reward}/gainButton`);
  await until(startButton);
});

test.each([
  ['watched', 1, 0],
  ['skipped', 0, 1],
] as const)(
  'a %s video leads to %i claims and %i cancellations if the player closes the window early',
  async (video, claims, cancels) => {
    await win();
    await press('close');
    await until(streak);
    host.script.loads = 3;
    await watch(`${streak}/Node/getRewardBtn`, video);
    tap(`${streak}/CloseBtn`);
    await pass(1);
    // The video is still playing, so closing the window does not decide anything yet.
    expect(sent(proto.ReqCancelMatchReward)).toEqual([]);
    await pass(10);
    // The end of the video decides: a watched one claims the reward, and a skipped one forfeits it
    // because the window is already closed.
    expect([sent(proto.ReqAuxiliaryReward).length, sent(proto.ReqCancelMatchReward).length]).toEqual([
      claims,
      cancels,
    ]);
    if (claims) tap(`${reward}/gainButton`);
    await until(startButton);
  },
);

test('the win streak reward is not offered after a settlement video or together with the wheel', async () => {
  await win();
  // The video button sits under a different node for a won and a lost round.
  await watch(
    `${settlement}/Anim/Node/Results/${shown(`${settlement}/Anim/Node/Results/Win`) ? 'Win' : 'Loss'}/videoBtn`,
  );
  await until(prize);
  tap(`${reward}/gainButton`);
  await until(startButton);
  // Leaves time for a window that wrongly opens late to show up.
  await pass(2);
  expect(shown(streak)).toBe(false);

  await win({ table_info: {} });
  await press('close');
  await until(wheel);
  tap(`${wheel}/CloseBtn`);
  await pass(2);
  expect(shown(streak)).toBe(false);
});
