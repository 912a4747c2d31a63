import { expect, vi } from 'vitest';
import type { Point, SceneNode } from '../src/engine';
import { proto } from '../src/protocol';
import { FailureInjector } from './failureInjection';
import { FairnessWatch } from './fairness';
import { adopt, pickHabits } from './habits/habits';
import { hallHabits } from './habits/hall';
import { hostHabits } from './habits/host';
import { loginHabits } from './habits/login';
import { tableHabits } from './habits/table';
import { consent, guideFinger, settlement, startButton, windows } from './nodePaths';
import { loadPage, type Page } from './pageReload';
import { SeededRun } from './seededRun';

// Plays random rounds with injected failures, and compares what the game shows with what the server knows.

/** Maximum time without a button to touch, in seconds. Reconnecting can take this long. */
const LONGEST_WAIT = 150;
const LONGEST_ROUND = 1800;
/** Maximum time until the game shows new data, in seconds. Some servers reply slowly. */
const LONGEST_UPDATE = 12;
/** Pause between two touches, in seconds. After a shorter pause, a button ignores the second touch. */
const PAUSE = 0.35;

/** Maximum time until the overlay for reconnections disappears after a login, in seconds. */
const LONGEST_COVER = 12;

const dialog = 'CanvasTips/AlertView';
const overlay = 'CanvasTips/DisconnectLoading/View';
const login = 'Canvas/LoginPanel';
/** The terms and the age notice, which open on top of the login panel. */
const notices = ['Canvas/JumpWebViewPopUp', 'Canvas/AgeTipPopUp'];
/** The buttons that lead from the start of the game into the hall. */
const loginButtons = [
  `${dialog}/main/buttons/sureBtnNode`,
  `${login}/LoginPanel2/readPanel/alert_2/agreeBtn`,
  `${login}/LoginPanel2/loginBtn`,
  `${login}/wxLogin`,
  'HallCanvas-used/guideRedPacketPopUp/View/Anim/Node/guideRedPacket/getRewardBtn',
];
/** The labels with the balance on the home panel and in the top bar, and the number of gold ingots. */
const balances = [
  'GameCanvas_used/View/Home/View/HomeMoneyView/card/cashTxt',
  'GameCanvas_used/View/UI/MoneyView/txt',
  'GameCanvas_used/View/Home/View/GoldView/goldTxt',
];
/**
 * The hole in the overlay that the guide puts over the screen. Only the button in this hole can be touched.
 */
const guideHole = 'GuideCanvas/StepGuide/HollowOut/BlackHole';
const guideTargets = [
  'GuideCanvas/guideParent/GuideClickExtract/MaskPanel/forceTouchNode',
  'GuideCanvas/GuideClickStartGame/MaskPanel/touchNode',
];
/** Names of buttons that close a window. */
const closeNames = /^(CloseBtn|gainButton|continueBtn|okNode)$/;
/** Names of buttons that lead to a reward. */
const rewardNames = /^(videoBtn|getRewardBtn|awardBtn|TaskGameEntryBtn|lotteryBtn)$/;

const serverHabits = { ...tableHabits, ...hallHabits, ...loginHabits };

/** A simulated player. Each one has its own page. */
class RandomPlayer {
  private readonly run: SeededRun;
  private readonly failures: FailureInjector;
  private readonly fairness = new FairnessWatch();
  private readonly isPhone: boolean;
  private readonly isNew: boolean;
  private readonly habits: { server: string[]; host: string[] };
  private page!: Page;
  /** For how many seconds `isCoveredInVain` has been true. */
  private covered = 0;
  /** When `compareTable` last succeeded. */
  private lastComparison = -1;
  /** Whether a simulated failure, a video or a pause could make the player miss a turn in this round. */
  private canMissTurn = true;

  constructor(seed: number) {
    this.run = new SeededRun(seed);
    this.failures = new FailureInjector(this.run);
    this.isPhone = this.run.chance(0.6);
    this.isNew = this.run.chance(0.2);
    this.habits = { server: pickHabits(this.run, serverHabits), host: pickHabits(this.run, hostHabits) };
  }

  async play(rounds: number): Promise<void> {
    const { run, failures } = this;
    const spies = [
      vi.spyOn(Math, 'random').mockImplementation(() => run.below(2 ** 32) / 2 ** 32),
      vi.spyOn(console, 'warn').mockImplementation(() => {}),
      vi.spyOn(console, 'error').mockImplementation((...values) => {
        // A reply that is not JSON may cause a `SyntaxError`.
        this.fairness.error ??= values.find(
          value => value instanceof Error && !(value instanceof SyntaxError),
        );
      }),
    ];
    try {
      await this.openPage();
      this.page.server.set({ newPlayers: this.isNew });
      adopt(this.habits.server, serverHabits, this.page.server, run);
      failures.watchServer(this.page.server);
      this.fairness.watchServer(this.page.server);
      failures.start(run.below(5));
      for (let round = 1; round <= rounds; round++) {
        await this.returnToHall();
        run.log(`round ${round}`);
        // No failures are injected into the last round, so it has to succeed.
        await this.playRound(round < rounds ? run.below(9) : 0);
      }
      if (this.fairness.error) throw this.fairness.error;
    } catch (error) {
      const reason = error instanceof Error ? error.stack : error;
      throw new Error(`seed ${run.seed}: ${reason}\n${this.state()}\n${run.events.slice(-50).join('\n')}`);
    } finally {
      for (const spy of spies) spy.mockRestore();
    }
  }

  /** Starts or restarts the game. */
  private async openPage(): Promise<void> {
    this.page = await loadPage(this.isPhone, this.page);
    if (this.page.host) adopt(this.habits.host, hostHabits, this.page.host, this.run);
    this.failures.watchPage(this.page);
    this.fairness.watchPage(this.page);
    const { stage } = this.page;
    const frame = stage.frame.bind(stage);
    stage.frame = dt => {
      if (this.isAway) return;
      frame(dt);
      this.fairness.checkFrame(this.page);
      if (!this.fairness.isResultDue) return;
      this.fairness.isResultDue = stage.sceneName === 'main' && !stage.find(settlement)?.shown;
    };
    await this.page.open();
  }

  /** True while the game is in the background or the phone is asleep. */
  private get isAway(): boolean {
    return this.page.app.hidden || this.page.phoneClock.isAsleep;
  }

  /** The account with which the client has logged in. Logins whose replies are lost create other accounts. */
  private get account() {
    const { accounts } = this.page.server;
    return accounts.find(({ uid }) => uid === this.page.ownUser().userId) ?? accounts[0];
  }

  /** Returns the node if it can be touched now. */
  private touchable(target: string | SceneNode): SceneNode | undefined {
    const { stage, point, reacts, targetsAt } = this.page;
    const node = typeof target === 'string' ? stage.find(target) : target;
    return node && !this.isAway && reacts(node) && targetsAt(point(node))[0] === node ? node : undefined;
  }

  /** The close button of the topmost window in the subtree of a node. */
  private closeButton(node?: SceneNode): SceneNode | undefined {
    if (!node?.active) return undefined;
    const inner = [...node.children].reverse().map(child => this.closeButton(child));
    return inner.find(Boolean) ?? (closeNames.test(node.name) ? this.touchable(node) : undefined);
  }

  /** Returns the button to touch next on the way to the hall or back to the table. */
  private nextButton(): SceneNode | undefined {
    const { stage } = this.page;
    // A random touch may have opened a notice, which covers everything else.
    const closesNotice = notices.map(path => this.closeButton(stage.find(path))).find(Boolean);
    if (closesNotice) return closesNotice;
    const hasTicked = stage.find(`${consent}/selectNode/Tick`)?.shown;
    // The login panel has no function in browsers.
    const buttons = loginButtons.filter(path => this.page.host || !path.startsWith(login));
    for (const path of [`${consent}/${hasTicked ? 'agreeNode' : 'selectNode'}`, ...buttons]) {
      const node = this.touchable(path);
      if (node) return node;
    }
    for (const path of windows) {
      const node = this.closeButton(stage.find(path));
      if (node) return this.videoButtonBeside(node) ?? node;
    }
    if (stage.find(dialog)?.shown) return undefined;
    if (stage.find(guideFinger)?.shown) return stage.find(guideHole);
    return guideTargets.map(path => stage.find(path)).find(node => node?.shown);
  }

  /** Sometimes returns a video button that is in the same window as the button `close`. */
  private videoButtonBeside(close: SceneNode): SceneNode | undefined {
    if (this.run.chance(0.6)) return undefined;
    const { Button } = this.page;
    const buttons = close.parent?.getAllBelow(Button) ?? [];
    return buttons.map(({ node }) => node).find(node => rewardNames.test(node.name) && this.touchable(node));
  }

  /** The buttons in the hall and on the home panel that can be touched. */
  private hallButtons(): SceneNode[] {
    const { stage, Button } = this.page;
    return ['HallCanvas-used', 'GameCanvas_used']
      .flatMap(path => stage.find(path)?.getAllBelow(Button) ?? [])
      .map(({ node }) => node)
      .filter(node => !/delete|\/Table\//.test(node.path) && this.touchable(node));
  }

  /** Touches a node. Sometimes, a second touch follows within 100 ms, on the same node or another button. */
  private async touch(node: SceneNode): Promise<void> {
    const { run } = this;
    const { host, pass, point } = this.page;
    if (host) {
      host.script.video = run.pick(['watched', 'watched', 'skipped', 'failed']);
      host.script.loads = run.chance(0.3) ? run.seconds(10) : 0;
      host.script.lasts = run.chance(0.3) ? run.seconds(30) : 0;
    }
    const position = point(node);
    this.tap(position);
    if (!run.chance(0.2)) return;
    await pass(run.below(7) / 60);
    const others = run.chance(0.5) ? this.hallButtons() : [];
    this.tap(others.length ? point(run.pick(others)) : position);
  }

  private tap(position: Point): void {
    const { drag, targetsAt } = this.page;
    this.run.log(`touches ${targetsAt(position)[0]?.path}`);
    drag([position]);
  }

  /** Touches a few random buttons in the hall. One of them may start a round. */
  private async explore(): Promise<void> {
    const { stage, pass } = this.page;
    for (let i = this.run.below(4); i > 0; i--) {
      const nodes = this.hallButtons();
      const tempting = nodes.filter(({ name }) => rewardNames.test(name));
      const choice = tempting.length && this.run.chance(0.5) ? tempting : nodes;
      if (choice.length) await this.touch(this.run.pick(choice));
      await pass(PAUSE + this.run.seconds(6));
      if (stage.sceneName !== 'main') return;
    }
  }

  private async playRound(failureCount: number): Promise<void> {
    const { run } = this;
    this.fairness.wantsRound = false;
    this.canMissTurn = failureCount > 0;
    this.failures.start(failureCount);
    // Most failures are rare during the start-up, because it is short.
    if (failureCount && run.chance(0.3)) this.failures.isKilled = true;
    if (run.chance(0.1)) this.page.server.answer(proto.NotSettlement, { data: { force_video: true } });
    await this.explore();
    await this.playOnUntil(() => this.touchable(startButton) !== undefined);
    this.page.server.set({ search: run.chance(0.2) ? run.seconds(10) : 0 });
    const rounds = this.account?.rounds ?? 0;
    // The first attempt to start a round may fail because a video is still loading.
    for (let attempts = failureCount ? 1 : 2; attempts > 0; attempts--) {
      const button = this.touchable(startButton);
      if (button) await this.touch(button);
      await this.page.pass(0.5);
      await this.returnToHall();
      if (Number(this.account?.rounds) > rounds) return;
    }
    if (!failureCount) throw new Error('no round was played');
  }

  private returnToHall(): Promise<void> {
    return this.playOnUntil(() => this.isBackInHall());
  }

  /** Does whatever the game asks for: logs in, closes windows, follows the guide, takes turns. */
  private async playOnUntil(isDone: () => boolean | Promise<boolean>): Promise<void> {
    let idle = 0;
    let end = performance.now() + LONGEST_ROUND * 1000;
    while (!(await isDone())) {
      if (this.page.phoneClock.isAsleep) {
        vi.advanceTimersByTime(1000);
        end += 1000;
        if (!this.page.phoneClock.isAsleep) await this.page.pass(0.1); // the player can only touch what is drawn
        continue;
      }
      this.canMissTurn ||= this.isAway;
      if (this.failures.isKilled) await this.openPage();
      this.failures.checkStage();
      if (this.fairness.error) throw this.fairness.error;
      if (performance.now() > end) throw new Error('the round does not end');
      if (idle > LONGEST_WAIT) throw new Error(`nothing to touch for ${LONGEST_WAIT} s`);
      const button = this.nextButton();
      if (button) await this.touch(button);
      else if (this.isTurn()) await this.takeTurn();
      else {
        await this.page.pass(0.25);
        idle = this.failures.isPending ? 0 : idle + 0.25;
        if (idle > 0 && idle % 30 === 0) this.retryLogin();
        this.covered = this.isCoveredInVain() ? this.covered + 0.25 : 0;
        if (this.covered > LONGEST_COVER) throw new Error('the overlay does not disappear');
        continue;
      }
      idle = 0;
      await this.page.pass(PAUSE + this.run.seconds(3));
    }
  }

  /**
   * Helps the player if the game cannot go on: if a dialog without buttons says "try again later", sends the
   * game to the background and back. In a browser, reloads the page if the login panel is open, because only
   * phones can log in with WeChat.
   */
  private retryLogin(): void {
    const { app, stage, host } = this.page;
    if (!host && stage.find(login)?.shown) this.failures.isKilled = true;
    if (!stage.find(dialog)?.shown) return;
    this.run.log('tries again later');
    app.hide();
    app.show();
    if (stage.sceneName !== 'main') this.failures.isKilled = true;
  }

  /** Whether the overlay for reconnections covers the game, although the client is logged in. */
  private isCoveredInVain(): boolean {
    const { stage } = this.page;
    const isBusy =
      this.isAway || !this.failures.isCalm || !this.account?.session || stage.find(dialog)?.shown;
    return !isBusy && stage.find(overlay)?.shown === true;
  }

  private isTurn(): boolean {
    const { isTurn, ready } = this.page;
    return !this.isAway && (isTurn() || ready('endTrust'));
  }

  private async takeTurn(): Promise<void> {
    const { act, ready, press, pass } = this.page;
    if (this.lastComparison < this.failures.disturbedUntil) await this.compareTable();
    if (this.run.chance(0.02)) {
      this.run.log('runs out of time');
      this.canMissTurn = true;
      await pass(22);
    }
    if (!this.isTurn()) return;
    if (ready('endTrust')) {
      if (!this.canMissTurn) throw new Error('the server plays for a player who has not run out of time');
      await press('endTrust');
    } else await act(this.run.below(3));
  }

  /** Checks that the client shows what the server knows about the table. */
  private async compareTable(): Promise<void> {
    const { pass, isTurn, look, truth } = this.page;
    for (let waited = 0; ; waited += 0.5) {
      const table = this.account?.table;
      const isRunning = table?.snapshot('').table?.remainingTime;
      if (!table || !this.failures.isCalm || !isRunning || !this.isTurn() || !isTurn()) return;
      const { seats, ...rest } = truth(table);
      const [own, ...others] = seats;
      // Ignores the player's withdrawals, because the table shows new ones only from the next round on.
      const expected = { seats: [{ ...own, withdrawn: look().seats[0]?.withdrawn }, ...others], ...rest };
      try {
        expect(look()).toMatchObject(expected);
        this.lastComparison = performance.now();
        return;
      } catch (error) {
        if (waited > LONGEST_UPDATE) throw error;
      }
      await pass(0.5);
    }
  }

  /** Whether the player is back in the hall. Throws an error if the hall shows wrong data. */
  private async isBackInHall(): Promise<boolean> {
    const { text, pass, look, leftovers } = this.page;
    const { account } = this;
    const isInHall = () => this.failures.isCalm && this.touchable(startButton) !== undefined;
    if (!isInHall() || !account?.session || account.isSearching) return false;
    // The server may keep a finished table if it does not know that the result has arrived.
    if (account.table?.isFinished === false) return false;
    const actual = () => {
      const { hand, buttons, seats } = look();
      const cards = [...hand, ...seats.flatMap(({ play, rest }) => [...play, ...rest])];
      const unpaidVideos = this.fairness.unpaidSince(this.failures.disturbedUntil);
      const { isResultDue } = this.fairness;
      return { money: balances.map(text), cards, buttons, unpaidVideos, isResultDue, leftovers: leftovers() };
    };
    // The server may still pay for a video while the player is already in the hall.
    const expected = () => {
      const money = account.cash / 100;
      return {
        money: [`${money}元`, `${money.toFixed(2)}元`, `${account.gold}`],
        cards: [],
        buttons: [],
        unpaidVideos: 0,
        isResultDue: false,
        leftovers: [],
      };
    };
    for (let waited = 0; ; waited += 0.25) {
      const [client, server] = [actual(), expected()].map(state => JSON.stringify(state));
      if (client === server) return true;
      if (waited > LONGEST_UPDATE) throw new Error(`${client} instead of ${server}`);
      await pass(0.25);
      if (!isInHall()) return false;
    }
  }

  /** Describes the state of the client and the server, for the error message of a failed test. */
  private state(): string {
    const { stage, Socket, look, truth, server, targetsAt, display } = this.page;
    const { account } = this;
    const { width, height } = display.visible;
    return JSON.stringify({
      habits: this.habits,
      scene: stage.sceneName,
      inTheMiddle: targetsAt({ x: width / 2, y: height / 2 }).map(({ path }) => path),
      table: account?.table?.id,
      session: account?.session && { attached: account.session.attached },
      failuresPending: this.failures.isPending,
      networkDown: Socket.network.isDown,
      latestRequests: server.frames.slice(-9).map(({ code }) => code.toString(16)),
      shown: stage.sceneName === 'main' ? look() : undefined,
      expected: account?.table && truth(account.table),
    });
  }
}

export const playRandomRounds = (seed: number, rounds: number) => new RandomPlayer(seed).play(rounds);
