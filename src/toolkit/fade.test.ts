/*
 * Taps through the screens in simulated time, to check that a touch meant for what was there
 * before does not trigger what has just appeared. The player enters once for all tests, and
 * `leave` runs before each of them. Outcomes are read from the ad calls on the host, the room
 * requests and what is shown.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { buttons, home, startButton } from '../../tests/nodePaths';
import { enterByWechat, host } from '../../tests/phone';
import { leave, playOn, start } from '../../tests/player';
import { account, asked, pass, server } from '../../tests/world';
import { store } from '../engine';
import { drag, point, shown } from '../engine/drive';
import { proto } from '../protocol';

const page = 'HallCanvas-used/ExtractViewPopUp/PopUp/View';
const videos = () => host.calls.filter(({ method }) => method === 'showRewardVideoAd').length;
const rounds = () => asked(proto.ReqEnterRoom).length;

/** Taps a point twice, like a player who does not see in time what the first tap has changed. */
async function tapTwice(button: string, gap: number): Promise<void> {
  // The point is looked up once, so the second tap lands on the same spot even if the button has
  // gone by then.
  const at = point(button);
  drag([at]);
  await pass(gap);
  drag([at]);
  await pass(0.5);
}

/** Plays a round. `offers` contains the offers that follow the settlement window. */
async function finishRound(offers: object): Promise<void> {
  server.answer(proto.NotSettlement, { data: { auxiliary_Info: offers } });
  await start();
  await playOn();
  server.frames.length = 0;
}

beforeAll(async () => {
  store.set('guide_isOpenExtract', '1');
  await enterByWechat();
  Object.assign(account().wheel, { missing: 0, win_id: '6' });
});
beforeEach(leave);

test.each([
  ['video', { table_info: {} }],
  ['round', {}],
])('a second tap on the closed settlement window does not start a %s', async (_, offers) => {
  await finishRound(offers);
  await tapTwice(buttons.close, 1.6);
  expect([videos(), rounds()]).toEqual([0, 0]);
});

test('a double tap opens the withdrawal page, but does not close it again', async () => {
  // 0.3 s is within the default `reactionTime` of 0.35 s in `Fade`.
  await tapTwice(`${home}/GoldView/OpenExtraBtn/Button`, 0.3);
  expect(shown(page)).toBe(true);
  drag([point(`${page}/Anim/CloseBtn`)]);
  expect(shown(page)).toBe(false);
});

test('a fast player can start the next round 0.4 s after the home panel has appeared', async () => {
  await finishRound({});
  drag([point(buttons.close)]);
  // Advancing by a sixtieth of a second keeps the start of the 0.4 s close to the moment of
  // appearance, just beyond the default 0.35 s.
  while (!shown(home)) await pass(1 / 60);
  await pass(0.4);
  drag([point(startButton)]);
  await pass(0.5);
  expect(rounds()).toBe(1);
});
