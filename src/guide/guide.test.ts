/*
 * Plays the guide from login to withdrawal against a simulated server and phone. `enter` builds a
 * fresh game for each test and returns helpers, of which `follow` carries out one pointed step and
 * `expectNoGuide` checks that the guide has cleaned up. The tests then disturb this path with lost
 * connections, unrelated windows, an aborted round and late player data. Time advances through
 * `pass` and `until`, so the waits have to match the delays in the guide's steps.
 */
import { expect, test, vi } from 'vitest';
import { delay } from '../../tests/habits/login';
import { buttons, own, reward, settlement, startButton } from '../../tests/nodePaths';
import '../../tests/world'; // compiles the modules now, so that the first test does not time out
import { proto } from '../protocol';

/**
 * The node paths here have to match the paths in the guide's steps, because `follow` compares the
 * position of the hole with that of the target.
 */
const claim = 'HallCanvas-used/guideRedPacketPopUp/View/Anim/Node/guideRedPacket/getRewardBtn';
const withdrawalPage = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim';
const withdraw = `${withdrawalPage}/Node/ExtractViewNew/extractScrollView/view/content/ExtractButton`;
const withdrawalButton = 'GameCanvas_used/View/UI/MoneyView/OpenExtraBtn/Button';
const settings = 'GameCanvas_used/View/UI/SettingBtn';
const autoHints = `${own}/UserOperationView/View/UserOperation/Outcard/toggle`;
const layer = 'GuideCanvas/StepGuide';
const toPage = 'GuideCanvas/guideParent/GuideClickExtract/MaskPanel';
const toTable = 'GuideCanvas/GuideClickStartGame/MaskPanel';

/**
 * Opens the game with newly loaded modules, and logs in a new player on a phone with a notch. The player's data arrive
 * `late` seconds after the hall.
 */
async function enter(late = 0) {
  // The guide keeps its progress in module variables. Without the reset, flags from an earlier
  // test would suppress parts of the guide. The imports below must come after it, so that they
  // share the new module instances.
  vi.resetModules();
  const world = await import('../../tests/world');
  const { host, enterByWechat } = await import('../../tests/phone');
  const player = await import('../../tests/player');
  const drive = await import('../engine/drive');
  const { display, stage } = await import('../engine');
  display.safe = { ...display.safe, height: display.visible.height - 144 };
  const { server, until, pass } = world;
  const { find, point, shown, tap } = drive;
  server.set({ newPlayers: true, seed: 15 });
  // The delay is looked up per request, so repeated requests for the data are late as well.
  if (late) delay(server, proto.ReqGetUserInfo, () => late);
  await enterByWechat();
  return {
    ...world,
    ...player,
    ...drive,
    account: server.accounts[0]!,
    stage,
    /** Returns the guide events that the host application has received. */
    reports: () =>
      host.events.flatMap(({ eventName, param }) =>
        /^(show|finish)_guide$/.test(eventName) ? [`${eventName} ${param![0]!.paramValue}`] : [],
      ),
    /** Waits until the guide points at `target`, checks that other buttons are blocked, and taps `target`. */
    async follow(target: string, interrupt = async () => {}) {
      // The finger appears only after the step's own delay, so its visibility marks the moment
      // when the step is ready.
      await until(`${layer}/finger`);
      await pass(0.5);
      // Runs while the step is waiting. The checks below then prove that the step has survived the
      // interruption.
      await interrupt();
      const hole = find(`${layer}/HollowOut/BlackHole`);
      expect(hole.worldPosition).toEqual(point(target));
      // A window has already darkened the screen around it.
      expect(hole.children.every(({ opacity }) => opacity > 0)).toBe(!target.startsWith('HallCanvas'));
      // The settings button lies outside the hole, so the tap must hit the mask and fail.
      expect(() => tap(settings)).toThrow('takes the touch');
      tap(target);
      await pass(0.1);
    },
    /** Checks that the guide no longer covers the screen. */
    expectNoGuide() {
      // The two highlight prefabs and the table blocker are added at run time, so leftovers would
      // appear as extra children.
      expect([shown(layer), find('GuideCanvas/guideParent').children]).toEqual([false, []]);
      expect(find('GuideCanvas').children.map(({ name }) => name)).toEqual([
        'StepGuide',
        'guideParent',
        'blokInput',
      ]);
    },
  };
}

test('the guide leads a new player through the first round and the first withdrawal', async () => {
  const { account, follow, until, pass, tap, playOn, leave, ...page } = await enter();
  const calls = () => page.asked(proto.ReqCallScore);
  // The guide turns off the reward pop-up before the claim, so the 66 yuan arrive without that
  // window.
  await follow(claim);
  expect([account.cash, page.shown(reward)]).toEqual([6600, false]);
  await follow(startButton);

  await until(buttons.call2);
  // The flag asks the server to let the player bid first, which the guide to the bid depends on.
  expect(page.asked(proto.ReqEnterTable)).toMatchObject([{ guide_flag: true }]);
  // The bid step shows its finger after 2 seconds, so 3 seconds are enough.
  await pass(3);
  const hole = page.find(`${layer}/HollowOut/BlackHole`);
  expect([hole.worldPosition, page.shown(`${layer}/finger`)]).toEqual([page.point(buttons.call2), true]);
  // The guide bids after 9 seconds. So far 3 + 5.9 = 8.9 seconds have passed, and the next wait
  // brings the total to 9.1.
  await pass(5.9);
  expect(calls()).toEqual([]);
  await pass(0.2);
  expect(calls()).toMatchObject([{ callScore: 2 }]);
  // The blocker is meant to receive this touch. `tap` would throw because another node takes it.
  page.drag([page.point(settings)]);
  await pass(0.5);
  expect(page.find('GuideCanvas/guideParent/GuideBlokInput/tips').opacity).toBe(255);
  tap('GameCanvas_used/View/Felt'); // the guide does not block the table
  await playOn(() => page.shown(autoHints) && tap(autoHints));
  tap(`${settlement}/Anim/Node/Results/Win/videoBtn`); // the guide has enabled videos again
  await until(`${reward}/content/gainItem`);
  await pass(0.6); // the game ignores double taps
  tap(`${reward}/gainButton`);

  await until(toPage);
  await pass(0.1);
  tap(`${toPage}/forceTouchNode`);
  await follow(withdraw);
  expect(account.withdrawals).toHaveLength(1);
  await follow(`${withdrawalPage}/CloseBtn`, async () => {
    const [fingertip, cross] = [`${layer}/finger/Ring`, `${withdrawalPage}/CloseBtn/Cross`].map(path =>
      page.point(path),
    );
    // Measures from the ring at the fingertip, because the finger node itself is offset from its
    // target.
    expect(Math.hypot(fingertip!.x - cross!.x, fingertip!.y - cross!.y)).toBeLessThan(10);
    expect(cross!.y).toBeLessThan(1920 - 144 - 45); // below the notch
  });
  tap(`${toTable}/touchNode`);
  page.expectNoGuide();
  await playOn();
  await leave();
  await pass(3);
  // Reloading the scene creates a new controller, but the stored key must keep the withdrawal
  // guide from starting again.
  page.stage.load('main');
  await pass(3);
  tap(withdrawalButton);
  await pass(0.5);
  tap(`${withdrawalPage}/CloseBtn`);
  await pass(0.5);
  page.expectNoGuide();
  // The events must come in this order, each guide finishing before the next is shown. The step
  // for closing the page reports nothing.
  expect(page.reports()).toEqual([1, 2, 3, 5, 7].flatMap(id => [`show_guide ${id}`, `finish_guide ${id}`]));
});

test('every part of the guide continues after a lost connection', async () => {
  const { server, account, follow, until, pass, tap, playOn, leave, ...page } = await enter();
  const cut = async () => {
    // The wait leaves time for the client to reconnect.
    server.cut();
    await pass(3);
  };
  await follow(claim, async () => {
    await cut();
    server.cut();
    tap(claim); // the claim is lost, because the connection is down
    await pass(3);
  });
  // The claim was tapped twice, but must be paid exactly once.
  expect(account.cash).toBe(6600);
  await follow(startButton, cut);
  await until(buttons.call2);
  // This is past the bid step's delay of 2 seconds. With the 3 seconds of the cut, the total of
  // 5.5 stays below the 9 seconds after which the guide bids.
  await pass(2.5);
  await cut();
  await playOn();
  await leave();
  await until(toPage);
  await cut();
  page.drag([page.point(startButton)]); // closes the guide without starting a round
  await pass(1);
  page.expectNoGuide();
  tap(withdrawalButton);
  await follow(withdraw, cut);
  await follow(`${withdrawalPage}/CloseBtn`, cut);
  await cut();
  tap(`${toTable}/touchNode`);
  await playOn();
});

test('the guide never blocks the close button of a window', async () => {
  const { server, follow, pass, tap, ...page } = await enter();
  const history = 'HallCanvas-used/ExtractLogPop/PopUpView/View';
  const closeHistory = `${history}/Anim/CloseBtn`;
  const openHistory = () => {
    page.find(history).active = true;
  };
  server.answer(proto.AckGetUserInfo, 'drop'); // without this reply, the guide pauses
  await follow(claim);
  await pass(2);
  // The reconnection below fetches the player's data while this window is open. The guide to the
  // start button must wait until it closes.
  openHistory();
  server.cut();
  await pass(3);
  tap(closeHistory);
  // Exceeds the 2 seconds that the start button's step waits before it shows the finger.
  await pass(2.5);
  expect(page.shown(`${layer}/finger`)).toBe(true);
  // Opening the window during a step must end that step. The short wait lets the controller's
  // `update` notice the window.
  openHistory();
  await pass(0.1);
  tap(closeHistory);
  await page.start();
  await page.playOn();

  await page.leave();
  await page.until(toPage);
  await pass(0.1);
  tap(`${toPage}/forceTouchNode`);
  await pass(1);
  // The close button is outside the hole at this point, so the touch lands on the transparent mask
  // and skips the rest.
  page.drag([page.point(`${withdrawalPage}/CloseBtn`)]); // ends the guide
  await pass(0.1);
  tap(`${withdrawalPage}/CloseBtn`);
  await pass(1);
  page.expectNoGuide();
});

test('the guide ends if the server aborts the first round', async () => {
  const { server, follow, until, pass, ...page } = await enter();
  await follow(claim);
  await follow(startButton);
  await until(buttons.call2);
  await pass(3);
  server.dropTable();
  server.cut();
  await pass(3);
  // Back on the home panel, the controller destroys the blocker and completes the waiting bid
  // step.
  page.expectNoGuide();
  await page.start();
  await until(buttons.call2);
  await pass(3); // the time limit for the bid in the aborted round has passed
  // The old timer bids only while its blocker is alive, so it must not act in this new round.
  expect(page.asked(proto.ReqCallScore)).toEqual([]);
  await page.playOn();
});

test("a new player cannot start a round before the player's data arrive", async () => {
  // The cover stays for up to 6 seconds, so data that arrive after 4 seconds still find the hall
  // blocked.
  const { account, follow, drag, pass, point, until } = await enter(4);
  drag([point(startButton)]);
  await pass(0.5);
  expect(account.isSearching).toBe(false);
  await follow(claim);
  await follow(startButton);
  await until(buttons.call2);
});

test("nothing covers the table if the player's data arrive during a round", async () => {
  // At 8 seconds the data arrive after the cover's limit of 6, so the player can start a round
  // first. The red packet must then stay closed.
  const { server, shown, start, isTurn, until, playOn } = await enter(8);
  server.set({ search: 4 });
  await until(() => !shown('GuideCanvas/blokInput'));
  await start();
  await until(isTurn);
  await playOn();
});
