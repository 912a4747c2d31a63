import { expect, vi } from 'vitest';
import type { SceneNode } from '../src/engine';
import { proto } from '../src/protocol';
import { Fate } from './misfortunes';
import { startButton, windows } from './nodePaths';
import { openPage, type Page } from './pageAgain';

// Plays rounds while things go wrong, and looks after each whether the game is still as the server has it.

/** In seconds: a line is given up after a minute of silence, then come five tries and the way back. */
const LONGEST_WAIT = 150;
const LONGEST_ROUND = 1800;
/** In seconds: of two touches that follow faster, the second counts for nothing where the first hid its button. */
const PAUSE = 0.3;

const message = 'CanvasTips/AlertView';
const login = 'Canvas/LoginPanel';
/** What leads on outside the hall, the uppermost first. */
const waysIn = [
  `${message}/main/buttons/sureBtnNode`,
  `${login}/LoginPanel2/readPanel/alert_2/agreeBtn`,
  `${login}/LoginPanel2/loginBtn`,
  `${login}/wxLogin`,
];
/** What he owns, on the home panel and above it. */
const cash = 'GameCanvas_used/View/Home/View/HomeMoneyView/card/cashTxt';
const purse = 'GameCanvas_used/View/UI/MoneyView/txt';
/** A new player has to touch what the finger points at, and nothing else. */
const finger = 'GuideCanvas/StepGuide/finger';
const hole = 'GuideCanvas/StepGuide/HollowOut/BlackHole';
const guides = [
  'guideParent/GuideClickExtract/MaskPanel/forceTouchNode',
  'GuideClickStartGame/MaskPanel/touchNode',
];
const starts = /^(StartBtn|goBtn|touchNode|BlackHole)$/;
const wayOut = /^(CloseBtn|gainButton|continueBtn|okNode)$/;

/** A page of its own and some rounds on it. */
class Sitting {
  private readonly fate: Fate;
  private readonly isPhone: boolean;
  private readonly isNew: boolean;
  /** Of messages on their way to the page. */
  private readonly delay: number;
  private page!: Page;
  /** When the player has last compared. */
  private compared = -1;
  /** He has had to log in by himself. */
  private isByHand = false;
  /** How often he has asked for a round that he has not got yet. */
  private asked = 0;
  private broken?: Error;

  constructor(private readonly seed: number) {
    const fate = new Fate(seed);
    this.fate = fate;
    this.isPhone = fate.chance(0.6);
    this.isNew = fate.chance(0.2);
    this.delay = fate.pick([0, 40, 300]);
  }

  async play(rounds: number): Promise<void> {
    const { fate } = this;
    const spies = [
      vi.spyOn(Math, 'random').mockImplementation(() => fate.below(2 ** 32) / 2 ** 32),
      vi.spyOn(console, 'warn').mockImplementation(() => {}),
      vi.spyOn(console, 'error').mockImplementation((...what) => {
        this.broken ??= what.find(each => each instanceof Error);
      }),
    ];
    try {
      await this.open();
      this.page.server.set({ newPlayers: this.isNew });
      fate.watch(this.page);
      this.watchTables();
      for (let round = 1; round <= rounds; round++) {
        await this.goHome();
        fate.note(`round ${round}`);
        await this.playRound(round < rounds ? fate.below(4) : 0);
      }
      if (this.broken) throw this.broken;
    } catch (error) {
      const reason = error instanceof Error ? error.stack : error;
      throw new Error(`seed ${this.seed}: ${reason}\n${this.state()}\n${fate.diary.slice(-50).join('\n')}`);
    } finally {
      for (const spy of spies) spy.mockRestore();
    }
  }

  /** The game starts, for the first time or again. */
  private async open(): Promise<void> {
    this.page = await openPage(this.isPhone, this.page);
    this.fate.page = this.page;
    this.page.Socket.line.delay = this.delay;
    const { app, stage } = this.page;
    const frame = stage.frame.bind(stage);
    stage.frame = dt => !app.hidden && frame(dt);
    await this.page.open();
  }

  /** Nobody may be led into a round that he has not asked for. */
  private watchTables(): void {
    const { server } = this.page;
    const findTable = server.matching.findTable.bind(server.matching);
    server.matching.findTable = account => {
      if (!account.table && !account.isSearching && --this.asked < 0)
        this.broken ??= new Error('he sits in a round that he has not started');
      findTable(account);
    };
  }

  private get account() {
    const { accounts } = this.page.server;
    return accounts.find(each => each.session) ?? accounts.at(-1);
  }

  private reachable(target: string | SceneNode): SceneNode | undefined {
    const { stage, point, targetsAt, app } = this.page;
    const node = typeof target === 'string' ? stage.find(target) : target;
    return !app.hidden && node?.shown && targetsAt(point(node))[0] === node ? node : undefined;
  }

  private wayOutOf(node?: SceneNode): SceneNode | undefined {
    if (!node?.active) return undefined;
    const inner = [...node.children].reverse().map(child => this.wayOutOf(child));
    return inner.find(Boolean) ?? (wayOut.test(node.name) ? this.reachable(node) : undefined);
  }

  private nextTouch(): SceneNode | undefined {
    for (const path of waysIn) {
      const node = this.reachable(path);
      if (node) return node;
    }
    for (const path of windows) {
      const node = this.wayOutOf(this.page.stage.find(path));
      if (node) return this.videoBeside(node) ?? node;
    }
    const { stage } = this.page;
    if (stage.find(message)?.shown) return undefined;
    if (stage.find(finger)?.shown) return stage.find(hole);
    const guide = guides.map(path => stage.find(`GuideCanvas/${path}`)).find(node => node?.shown);
    // Who has logged in by hand finds his table by the start button.
    return guide ?? (this.isByHand && this.account?.table ? this.reachable(startButton) : undefined);
  }

  /** Now and then a reward is worth a video. */
  private videoBeside(close: SceneNode): SceneNode | undefined {
    if (this.fate.chance(0.6)) return undefined;
    const { Button } = this.page;
    const buttons = close.parent?.getAllBelow(Button) ?? [];
    return buttons
      .map(({ node }) => node)
      .find(node => /videoBtn|getRewardBtn/.test(node.name) && this.reachable(node));
  }

  private touch(node: SceneNode): void {
    const { host, drag, point } = this.page;
    if (host) {
      host.script.video = this.fate.pick(['watched', 'watched', 'skipped', 'failed']);
      host.script.loads = this.fate.chance(0.3) ? this.fate.seconds(10) : 0;
      host.script.lasts = this.fate.chance(0.3) ? this.fate.seconds(30) : 0;
    }
    if (node.name === 'agreeBtn') this.isByHand = true;
    if (node.name === 'StartBtn') this.isByHand = false;
    const place = point(node);
    this.fate.note(`touches ${node.path}`);
    for (let times = this.fate.chance(0.2) ? 2 : 1; times > 0; times--) {
      if (starts.test(node.name)) this.asked++;
      drag([place]);
    }
  }

  /** Opens and closes things in the hall, until he has enough or sits at the table. */
  private async lookAround(): Promise<void> {
    const { stage, Button, pass } = this.page;
    for (let i = this.fate.below(4); i > 0; i--) {
      const buttons = ['HallCanvas-used', 'GameCanvas_used'].flatMap(path =>
        stage.find(path)!.getAllBelow(Button),
      );
      const nodes = buttons
        .map(({ node }) => node)
        .filter(node => !/delete|\/Table\//.test(node.path) && this.reachable(node));
      if (nodes.length) this.touch(this.fate.pick(nodes));
      await pass(PAUSE + this.fate.seconds(6));
      if (stage.sceneName !== 'main') return;
    }
  }

  private async playRound(misfortunes: number): Promise<void> {
    this.asked = 0;
    this.fate.strike(misfortunes);
    if (this.fate.chance(0.1)) this.page.server.answer(proto.NotSettlement, { data: { force_video: true } });
    await this.lookAround();
    await this.goHome(false);
    this.page.server.set({ search: this.fate.chance(0.2) ? this.fate.seconds(10) : 0 });
    const rounds = this.account?.rounds ?? 0;
    const button = this.reachable(startButton);
    if (button) this.touch(button);
    await this.page.pass(0.5);
    await this.goHome();
    if (!misfortunes && !(Number(this.account?.rounds) > rounds)) throw new Error('no round was played');
  }

  /** Does what there is to do until he stands in the hall; with `calm`, until nothing is amiss either. */
  private async goHome(calm = true): Promise<void> {
    let idle = 0;
    const end = Date.now() + LONGEST_ROUND * 1000;
    while (calm ? !(await this.isCalm()) : !this.reachable(startButton)) {
      if (this.fate.restarts) {
        this.fate.restarts = false;
        await this.open();
      }
      if (this.broken) throw this.broken;
      if (Date.now() > end) throw new Error('the round does not end');
      if (idle > LONGEST_WAIT) throw new Error(`nothing to touch for ${LONGEST_WAIT} s`);
      const node = this.nextTouch();
      if (node) this.touch(node);
      else if (this.isTurn()) await this.act();
      else {
        await this.page.pass(0.25);
        idle = this.fate.isComing ? 0 : idle + 0.25;
        if (idle > 0 && idle % 30 === 0) this.helpHimself();
        continue;
      }
      idle = 0;
      await this.page.pass(PAUSE + this.fate.seconds(3));
    }
  }

  /** A message of the login without buttons tells him to try again later. */
  private helpHimself(): void {
    const { app, stage } = this.page;
    if (!stage.find(message)?.shown) return;
    this.fate.note('tries again later');
    app.hide();
    app.show();
    this.fate.restarts = stage.sceneName !== 'main';
  }

  private isTurn(): boolean {
    const { app, stage, isTurn, ready } = this.page;
    return !app.hidden && stage.sceneName === 'main' && (isTurn() || ready('endTrust'));
  }

  private async act(): Promise<void> {
    const { act, ready, press, pass } = this.page;
    if (this.compared < this.fate.trouble) await this.compare();
    if (this.fate.chance(0.02)) {
      this.fate.note('lets his time run out');
      await pass(22);
    }
    if (!this.isTurn()) return;
    if (ready('endTrust')) await press('endTrust');
    else await act(this.fate.below(3));
  }

  /** The table comes to look as the server knows it, if nothing stands between them. */
  private async compare(): Promise<void> {
    const { pass, isTurn, look, truth } = this.page;
    for (let waited = 0; ; waited += 0.5) {
      const table = this.account?.table;
      if (!this.fate.isCalm || !table?.snapshot('').table?.remainingTime || !this.isTurn() || !isTurn())
        return;
      const { seats, ...rest } = truth(table);
      const [own, ...others] = seats;
      // What he withdraws at the table is told at the next one.
      const all = { seats: [{ ...own, withdrawn: look().seats[0]?.withdrawn }, ...others], ...rest };
      try {
        expect(look()).toMatchObject(all);
        this.compared = Date.now();
        return;
      } catch (error) {
        if (waited > 4) throw error;
      }
      await pass(0.5);
    }
  }

  /** He stands in the hall with his money, nothing is left of the last round, and the server knows it. */
  private async isCalm(): Promise<boolean> {
    const { text, pass, look } = this.page;
    const { account } = this;
    const isHome = () => this.fate.isCalm && this.reachable(startButton) !== undefined;
    if (!isHome() || !account?.session || account.table || account.isSearching) return false;
    const shows = () => {
      const { hand, buttons, seats } = look();
      const cards = [...hand, ...seats.flatMap(({ play, rest }) => [...play, ...rest])];
      return { money: [cash, purse].map(text), cards, buttons };
    };
    const money = account.cash / 100;
    const wanted = { money: [`${money}元`, `${money.toFixed(2)}元`], cards: [], buttons: [] };
    for (let wait = 0; JSON.stringify(shows()) !== JSON.stringify(wanted); wait += 0.25) {
      if (wait > 5) expect(shows()).toEqual(wanted);
      await pass(0.25);
      if (!isHome()) return false;
    }
    return true;
  }

  private state(): string {
    const { stage, Socket, look, truth, server } = this.page;
    const { account } = this;
    return JSON.stringify({
      scene: stage.sceneName,
      table: account?.table?.id,
      session: account?.session && { attached: account.session.attached },
      coming: this.fate.isComing,
      tunnel: Socket.line.isDead,
      heard: server.frames.slice(-9).map(({ code }) => code.toString(16)),
      look: stage.sceneName === 'main' ? look() : undefined,
      truth: account?.table && truth(account.table),
    });
  }
}

export const sitting = (seed: number, rounds: number) => new Sitting(seed).play(rounds);
