/*
 * Plays the client against a simulated server and phone and checks what the hall offers between
 * rounds: the prize wheel, the task list and the red packet for a row of wins. The player enters
 * once, and the tests then share that session and account, so they depend on their order and have
 * to close the windows they open. A test prepares the server's account or its next answers, lets
 * the client fetch them, taps through the windows and compares the screen with the requests sent.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { enterByWechat, host } from '../../tests/phone';
import { settlement, startButton } from '../../tests/places';
import { playOn, press, start } from '../../tests/player';
import { asked, pass, server, until } from '../../tests/world';
import { ToStr } from '../connection';
import { Label, Sprite } from '../engine';
import { find, shown, tap, text } from '../engine/drive';
import { objectMgr } from '../framework';
import { proto } from '../protocol';
import { ITurnTableModel } from './wheel/interfaces';

const home = 'GameCanvas_used/View/Home/View';
const popUp = (name: string) => `GameCanvas_used/View/PopUps/${name}/PopUpView/View`;
const reward = 'HallCanvas-used/GainPopUp/View/Anim/Node/GainView';
const prize = `${reward}/content/gainItem/num`;

const account = () => server.accounts[0]!;

beforeAll(enterByWechat);
// Only the video script and the recorded frames start afresh. The account, the open scene and the
// wheel's state carry over from the test before.
beforeEach(() => {
  Object.assign(host.script, { video: 'watched', loads: 0 });
  server.frames.length = 0;
});

/** What the client has sent of a request, its texts readable. */
const sent = (type: Parameters<typeof asked>[0]) =>
  asked(type).map(message =>
    Object.fromEntries(
      Object.entries(message).map(([name, value]) => [
        name,
        value instanceof Uint8Array ? ToStr(value) : value,
      ]),
    ),
  );

/** The player comes back to the hall, which asks about him again. */
async function comeBack(): Promise<void> {
  // The client has to reconnect by itself within these three seconds, and it then fetches what the
  // test has changed in the account.
  server.cut();
  await pass(3);
}

/** A video within five seconds of another one does not play. */
async function watch(button: string, video: typeof host.script.video = 'watched'): Promise<void> {
  await pass(5);
  host.script.video = video;
  tap(button);
  await pass(1);
}

const wheel = `${popUp('Turntable')}/Anim`;
const draw = `${wheel}/Node/getRewardBtn`;
/**
 * Prize ids count from 1 and children from 0, so id 3 is the third child, at index 2.
 */
const sector = (id: number) => find(`${wheel}/Node/rewardLayer`).children[id - 1]!.find('Turn_ItemReward')!;
/**
 * The winning sector is told by the colour of its text. The result is a list, so it is empty while
 * the wheel turns, and a second highlighted sector would show up.
 */
const wonSector = () =>
  [1, 2, 3, 4, 5, 6].filter(id => sector(id).find('desTxt')?.get(Label)?.color.g === 240);

test('the round that completes a draw leads to the wheel, which stops on its prize and pays it once', async () => {
  const entry = `${home}/lotteryBtn`;
  const bar = () => find(`${entry}/Bar/Fill`).get(Sprite)?.filled;
  Object.assign(account().wheel, { missing: 1, win_id: '3' });
  await comeBack();
  // One of three rounds is missing, so the bar is filled to 2 / 3.
  expect([text(`${entry}/progressDes`), bar()]).toEqual(['再打1局可抽大奖', 2 / 3]);
  await start();
  await playOn();
  // The draw is complete, but the wheel has to wait until the player closes the result of the
  // round.
  expect([text(`${entry}/progressDes`), bar(), shown(wheel)]).toEqual(['立即抽奖', 1, false]);
  await press('close');
  await until(draw);
  expect([text(`${wheel}/Node/Count/desLabel`), text(sector(3).find('desTxt')!)]).toEqual([
    '剩余1次',
    '记牌器',
  ]);

  await watch(draw, 'skipped');
  await pass(5);
  // A skipped video must neither turn the wheel nor claim the prize, and the draw stays available
  // for the next try.
  expect([find(`${wheel}/Node/ground`).angle, sent(proto.ReqAuxiliaryReward)]).toEqual([0, []]);
  await watch(draw);
  // This tap comes while the wheel is turning and must not close it, as the check for
  // `shown(wheel)` below confirms.
  tap(`${wheel}/CloseBtn`);
  await until(() => wonSector().length > 0);
  expect([wonSector(), shown(wheel)]).toEqual([[3], true]);
  // A sector spans 60 degrees. Prize 3 is two sectors past the first, which gives 120, and four
  // full turns take off 1440, so both layers stop at -1320. They must turn alike, or the prizes
  // would no longer match the ground.
  for (const part of ['ground', 'rewardLayer'])
    expect(find(`${wheel}/Node/${part}`).angle).toBe(2 * 60 - 4 * 360);
  await until(prize);
  expect(find(`${reward}/content/gainItem/skeAni/icon`).get(Sprite)?.picture?.path).toContain('abacus');
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([
    { auxiliary_type: 4, auxiliary_sub_id: '3', ad_type: 'wheel-1', cpm: 0 },
  ]);
  // The wheel closes by itself after the prize has been paid, and the count starts again at three
  // rounds.
  await pass(1);
  expect([account().recorders, shown(wheel), text(`${entry}/progressDes`)]).toEqual([
    3,
    false,
    '再打3局可抽大奖',
  ]);
  tap(`${reward}/gainButton`);
  await until(startButton);
});

test('a prize that is paid out at once says so; without a draw the wheel stands still', async () => {
  const notice = 'HallCanvas-used/TurntableExtract/PopUpView/View/Anim/Node';
  Object.assign(account().wheel, { missing: 0, win_id: '6' });
  await comeBack();
  // The second tap comes before the window is open and must not disturb it.
  for (const _ of ['impatient', 'player']) tap(`${home}/lotteryBtn`);
  await until(draw);
  await watch(draw);
  await until(notice);
  expect([text(`${notice}/extractLabel`), account().withdrawals.length]).toEqual(['0.5元', 1]);
  await pass(1);
  tap(`${notice}/continueBtn`);
  await pass(0.5);
  expect([shown(notice), shown(wheel)]).toEqual([false, false]);

  tap(`${home}/lotteryBtn`);
  await until(draw);
  // Calls to the host are compared from here on, because the video watched above is in the same
  // list.
  const videos = host.calls.length;
  await watch(draw);
  expect(host.calls.slice(videos).map(({ method }) => method)).not.toContain('showRewardVideoAd');
  expect(text('CanvasTips/ToastViewEx/CoreToastItemView/Body/txt')).toBe('再打3局可抽大奖');
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
});

test('a draw costs no video before the server has named a prize of the wheel', async () => {
  // The wheel has the ids 1 to 6, so null, 0 and 7 name no prize. These answers are used up one
  // after another before the account's own prize, 4, gets through on the fourth try.
  for (const win_id of [null, 0, 7]) server.answer(proto.AckTurntableInfo, { data: { win_id } });
  Object.assign(account().wheel, { missing: 0, win_id: '4' });
  await comeBack();
  tap(`${home}/lotteryBtn`);
  await until(draw);
  const videos = () => host.calls.filter(({ method }) => method === 'showRewardVideoAd').length;
  const before = videos();
  for (const _ of ['null', '0', '7']) await watch(draw);
  expect(videos()).toBe(before);
  await watch(draw);
  expect(videos()).toBe(before + 1);

  // The line goes while the wheel turns: it pays when the player is logged in again.
  await pass(2);
  // The prize has been drawn but not yet paid. After the player is back online, exactly one claim
  // may have been sent.
  server.offline(true);
  await until(() => wonSector().length > 0);
  await pass(1);
  server.offline(false);
  await until(prize);
  expect([wonSector(), text(prize), sent(proto.ReqAuxiliaryReward).length]).toEqual([[4], '1元', 1]);
  await pass(1);
  tap(`${reward}/gainButton`);
});

// The columns are the rounds needed, the rounds missing, the draws available, the filled share of
// the bar, the label and the glow. With 5 needed and 3 missing the share is (5 - 3) / 5 = 0.4.
// With 0 needed it has to be 0 and not the result of a division by zero.
test.each([
  [5, 3, 0, 0.4, '再打3局可抽大奖', false],
  [5, 1, 0, 0.8, '再打1局可抽大奖', false],
  [5, 0, 2, 1, '立即抽奖', true],
  [5, 0, 0, 1, '再打0局可抽大奖', true],
  [0, 0, 0, 0, '再打0局可抽大奖', false],
])(
  'of %i rounds for a draw %i are missing, and %i draws can be made',
  (need, missing, draws, share, words, calls) => {
    const entry = `${home}/lotteryBtn`;
    const look = () => [
      find(`${entry}/Bar/Fill`).get(Sprite)?.filled,
      text(`${entry}/progressDes`),
      shown(`${entry}/Ani/Glow`),
    ];
    const model = objectMgr.Single(ITurnTableModel);
    model.update(need, missing, draws);
    expect(look()).toEqual([share, words, calls]);
    // A finished round counts at once, without an answer from the server: one missing round
    // becomes a draw and a full bar. With no round missing, nothing changes.
    model.onSettlement();
    if (missing === 0) expect(look()).toEqual([share, words, calls]);
    if (missing === 1) expect(look()).toEqual([1, '立即抽奖', true]);
  },
);

test('a refused claim leaves the wheel on its prize until the player closes it', async () => {
  server.answer(proto.AckTurntableInfo, { data: { win_id: 2, ad_type: 7 } });
  // Setting the model directly gives the player a draw without a round or a reconnect.
  objectMgr.Single(ITurnTableModel).update(3, 0, 1);
  tap(`${home}/lotteryBtn`);
  await until(draw);
  await watch(draw);
  await until(() => wonSector().length > 0);
  await pass(3);
  expect([wonSector(), shown(wheel), shown(reward)]).toEqual([[2], true, false]);
  // The server names `ad_type` as a number, but the claim has to send it as text.
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([{ auxiliary_sub_id: '2', ad_type: '7' }]);
  server.answer(proto.AckTurntableInfo, { json: '' });
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
  tap(`${home}/lotteryBtn`);
  await until(draw);
  expect(text(sector(1).find('desTxt')!)).toBe('0.3元');
  tap(`${wheel}/CloseBtn`);
  await pass(0.5);
});

const tasks = `${popUp('TaskPopUp')}/Anim`;
const rows = () => find(`${tasks}/Node/List/content`).children;
const looks = () =>
  rows().map(row => [
    text(row.find('taskDes')!),
    text(row.find('progressDesTxt')!),
    row.find('stateLayer')!.children.find(state => state.active)?.name,
  ]);

test('a finished task pays after a video; an unfinished one leads to the table', async () => {
  const offer = `${popUp('TaskGainPopUp')}/Anim`;
  const attention = `${home}/TaskGameEntryBtn/Ani/Glow`;
  const [play, win, look] = account().tasks;
  // Status 1 is a task in progress and 2 a finished one whose reward is still to be collected. The
  // finished task is listed first although it comes second in the account.
  Object.assign(play!, { already_finish_num: 1, task_status: 1 });
  Object.assign(win!, { already_finish_num: 2, task_status: 2 });
  Object.assign(look!, { already_finish_num: 0, task_status: 1 });
  await comeBack();
  expect(shown(attention)).toBe(true);
  tap(`${home}/TaskGameEntryBtn`);
  await until(() => rows().length === 3);
  expect(looks().slice(0, 2)).toEqual([
    ['赢2局', '100%', 'awardBtn'],
    ['打5局', '20%', 'goBtn'],
  ]);
  // The account counts in hundredths of a yuan, so a reward of 3元 adds 300.
  const { cash } = account();
  tap(rows()[0]!.find('stateLayer/awardBtn')!);
  await until(offer);
  expect(text(`${offer}/Node/Packet/Letter/Amount`)).toBe('3元');
  await watch(`${offer}/Node/videoBtn`, 'skipped');
  expect([shown(offer), sent(proto.ReqReceiveTask)]).toEqual([true, []]);
  await watch(`${offer}/Node/videoBtn`);
  await until(prize);
  expect([text(prize), account().cash - cash, shown(offer)]).toEqual(['3元', 300, false]);
  expect(sent(proto.ReqReceiveTask)).toMatchObject([
    { task_id: win!.task_id, cpm: 12.5, ad_id: 'u1', dev_token: 'hs-1' },
  ]);
  tap(`${reward}/gainButton`);
  await pass(0.5);
  // A collected task moves to the end of the list, and the entry stops glowing as no other reward
  // is waiting.
  expect([looks().at(-1), shown(attention)]).toEqual([['赢2局', '100%', 'done'], false]);

  // This settlement names neither a row of wins nor a draw, so closing the result leads straight
  // back to the start button.
  server.answer(proto.NotSettlement, { data: { auxiliary_Info: {} } });
  tap(rows()[0]!.find('stateLayer/goBtn')!);
  await pass(1);
  expect([shown(tasks), rows().length, shown(home)]).toEqual([false, 0, false]);
  await playOn();
  await press('close');
  await until(startButton);
});

test('tasks come in order, however many there are, and again when the window opens anew', async () => {
  // The columns are status, type, rounds needed and the expected position, which doubles as the
  // description. Status decides first, in the order 0, 2, 1, 3. Within status 1, type 1 comes
  // before type 2 although it needs 10 rounds and the other only 5.
  const known = [
    [1, 2, 5, '3'],
    [2, 3, 1, '1'],
    [1, 1, 10, '2'],
    [3, 1, 1, '4'],
    [0, 1, 3, '0'],
  ] as const;
  const more = Array.from({ length: 15 }, (_, i) => [3, 2, 10 + i, `${5 + i}`] as const);
  const list = [...known, ...more].map(([task_status, task_type, need_finish_num, desc]) => {
    // All tasks share one id, so the order cannot come from the ids.
    return { task_id: 1, task_type, need_finish_num, max_reward: 8, task_status, desc };
  });
  // The second pass shows that closing has emptied the list: rows left over would make 40 instead
  // of 20. The double tap must not add rows twice either.
  for (const _ of ['first', 'again']) {
    server.answer(proto.AckTaskList, { data: { list } });
    for (const _ of ['impatient', 'player']) tap(`${home}/TaskGameEntryBtn`);
    await until(() => shown(tasks) && rows().length === list.length);
    expect(looks().map(([words]) => Number(words))).toEqual(list.map((_, i) => i));
    expect(
      looks()
        .slice(0, 5)
        .map(([, , state]) => state),
    ).toEqual([undefined, 'awardBtn', 'goBtn', 'goBtn', 'done']);
    tap(`${tasks}/CloseBtn`);
    await pass(0.5);
    expect(rows().length).toBe(0);
  }
});

const streak = `${popUp('WinRepeatedly')}/Anim`;

/** Ends a round with an offer for a row of wins. */
async function win(more: object = {}): Promise<void> {
  server.answer(proto.NotSettlement, { data: { auxiliary_Info: { game: {}, ...more } } });
  await start();
  await playOn();
  // The offer shows `max_cash`, here 5.00元, while a claim pays `cash`, here 2元.
  account().match = { ad_type: 'match-1', cash: 2, max_cash: 5 };
}

test('a row of wins offers a red packet after the result; who closes it gives it up', async () => {
  await win();
  await press('close');
  await until(streak);
  await pass(0.5);
  expect(text(`${streak}/Node/Packet/Letter/Amount`)).toBe('5.00元');
  tap(`${streak}/CloseBtn`);
  await until(startButton);
  // Closing the offer sends one cancellation and no claim, and the server then forgets the offer.
  expect([sent(proto.ReqCancelMatchReward).length, sent(proto.ReqAuxiliaryReward), account().match]).toEqual([
    1,
    [],
    undefined,
  ]);

  await win();
  await press('close');
  await until(streak);
  await watch(`${streak}/Node/getRewardBtn`);
  await until(prize);
  expect(sent(proto.ReqAuxiliaryReward)).toMatchObject([
    { auxiliary_type: 2, auxiliary_sub_id: '', ad_type: 'match-1' },
  ]);
  tap(`${reward}/gainButton`);
  await pass(1);
  // The single cancellation is the one from the first half of the test; claiming the reward adds
  // none.
  expect([shown(streak), sent(proto.ReqCancelMatchReward).length, text(prize)]).toEqual([false, 1, '2元']);
  await until(startButton);
});

test.each([
  ['watched', 1, 0],
  ['skipped', 0, 1],
] as const)(
  'who closes the offer while its video loads has not given it up: %s',
  async (video, claims, cancels) => {
    await win();
    await press('close');
    await until(streak);
    // The video needs longer to load than the second that `watch` waits, so the tap on the close
    // button falls into the loading time.
    host.script.loads = 3;
    await watch(`${streak}/Node/getRewardBtn`, video);
    tap(`${streak}/CloseBtn`);
    await pass(1);
    // The offer is not given up yet: only the outcome of the video decides between a claim and a
    // cancellation.
    expect(sent(proto.ReqCancelMatchReward)).toEqual([]);
    await pass(10);
    expect([sent(proto.ReqAuxiliaryReward).length, sent(proto.ReqCancelMatchReward).length]).toEqual([
      claims,
      cancels,
    ]);
    if (claims) tap(`${reward}/gainButton`);
    await until(startButton);
  },
);

test('one offer after a round: none for who has watched the video of the result, none beside the wheel', async () => {
  await win();
  // The round may end either way, so the button is taken from whichever look of the result is
  // visible.
  await watch(
    `${settlement}/Anim/Node/Looks/${shown(`${settlement}/Anim/Node/Looks/Win`) ? 'Win' : 'Loss'}/videoBtn`,
  );
  await until(prize);
  tap(`${reward}/gainButton`);
  await until(startButton);
  // The offer would have had time to open within these two seconds.
  await pass(2);
  expect(shown(streak)).toBe(false);

  // With `table_info` the same settlement also completes a draw. The wheel then takes precedence,
  // and the offer does not follow after it is closed.
  await win({ table_info: {} });
  await press('close');
  await until(wheel);
  tap(`${wheel}/CloseBtn`);
  await pass(2);
  expect(shown(streak)).toBe(false);
});
