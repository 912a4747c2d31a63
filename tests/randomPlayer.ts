import { expect, vi } from 'vitest';
import { randomFrom } from '../server/random';
import type { SceneNode } from '../src/engine';
import { proto } from '../src/protocol';
import { startButton, windows } from './places';

// Plays rounds while things go wrong, and looks after each whether the game is still as the server has it.

/** In seconds: a line is given up after a minute of silence, then come five tries and the way back. */
const LONGEST_WAIT = 150;
const LONGEST_ROUND = 1800;
/** In milliseconds: the first of them. */
const SILENCE = 61_000;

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

async function loadPage(isPhone: boolean) {
  vi.resetModules();
  Reflect.deleteProperty(globalThis, 'androidHost');
  const world = await import('./world');
  const phone = isPhone ? await import('./phone') : undefined;
  const engine = await import('../src/engine');
  const { targetsAt } = await import('../src/engine/touch');
  const drive = await import('../src/engine/drive');
  const player = await import('./player');
  const { loginToken } = await import('../src/account/loginToken');
  return { ...engine, ...drive, ...world, ...player, host: phone?.host, targetsAt, loginToken };
}
type Page = Awaited<ReturnType<typeof loadPage>>;

/** `last` is the same page before it was opened again: server and storage are as it left them. */
async function openPage(isPhone: boolean, last?: Page): Promise<Page> {
  const isInTunnel = last?.Socket.line.isDead;
  last?.Socket.line.enterTunnel(); // what is left of it hears and says nothing
  last?.server.cut();
  globalThis.gameServer = last?.server;
  const page = await loadPage(isPhone);
  if (isInTunnel) page.Socket.line.enterTunnel();
  page.store.set('agreePrivaty', 'true');
  const userId = last?.store.get('userId');
  const token = last?.loginToken.get();
  if (userId && token) {
    page.store.set('userId', userId);
    page.loginToken.set(token);
  }
  return page;
}

/** After which the line may be cut. */
const messages = {
  AckAutoLogin: proto.AckAutoLogin,
  AckConfmeConfig: proto.AckConfmeConfig,
  AckNeedIdentity: proto.AckNeedIdentity,
  AckGetUserInfo: proto.AckGetUserInfo,
  AckEnterRoom: proto.AckEnterRoom,
  AckEnterTable: proto.AckEnterTable,
  NotStartGame: proto.NotStartGame,
  NotDealCard: proto.NotDealCard,
  NotCallScore: proto.NotCallScore,
  NotConfirmKing: proto.NotConfirmKing,
  NotDiscard: proto.NotDiscard,
  NotShowCards: proto.NotShowCards,
  NotSettlement: proto.NotSettlement,
  AckGetAdAward: proto.AckGetAdAward,
  AckAuxiliaryReward: proto.AckAuxiliaryReward,
};

/** A page of its own and some rounds on it. All that happens follows from the seed. */
class Sitting {
  private readonly random;
  private readonly diary: string[] = [];
  private readonly isPhone: boolean;
  private readonly isNew: boolean;
  private readonly delay: number;
  private readonly began: number;
  private page!: Page;
  /** Misfortunes that are still to come, or to end. */
  private pending = 0;
  /** When something has last gone wrong, and when the player has last compared. */
  private trouble = 0;
  private compared = -1;
  /** The line is to be cut after the next message of this code. */
  private fatal?: number;
  private restarts = false;
  private isByHand = false;
  /** How often he has asked for a round that he has not got yet. */
  private asked = 0;
  private broken?: Error;

  constructor(private readonly seed: number) {
    this.random = randomFrom(seed);
    this.isPhone = this.chance(0.6);
    this.isNew = this.chance(0.2);
    this.delay = this.pick([0, 40, 300]);
    this.began = Date.now();
  }

  async play(rounds: number): Promise<void> {
    const spies = [
      vi.spyOn(Math, 'random').mockImplementation(() => this.random(2 ** 32) / 2 ** 32),
      vi.spyOn(console, 'warn').mockImplementation(() => {}),
      vi.spyOn(console, 'error').mockImplementation((...what) => {
        this.broken ??= what.find(each => each instanceof Error);
      }),
    ];
    try {
      await this.open();
      const { server } = this.page;
      server.set({ newPlayers: this.isNew });
      const cut = server.cut.bind(server);
      server.cut = (...after) => {
        if (!after.length) this.note('the line is cut');
        this.trouble = Math.max(this.trouble, Date.now());
        cut(...after);
      };
      const transmit = server.transmit.bind(server);
      server.transmit = (session, type, fields) => {
        transmit(session, type, fields);
        if (type.code === this.fatal) this.fatal = undefined;
      };
      const findTable = server.findTable.bind(server);
      server.findTable = account => {
        if (!account.table && !account.waits && --this.asked < 0)
          this.broken ??= new Error('he sits in a round that he has not started');
        findTable(account);
      };
      for (let round = 1; round <= rounds; round++) {
        await this.goHome();
        this.note(`round ${round}`);
        this.asked = 0;
        await this.playRound(round < rounds ? this.random(4) : 0);
      }
    } catch (error) {
      const reason = error instanceof Error ? error.stack : error;
      throw new Error(`seed ${this.seed}: ${reason}\n${this.state()}\n${this.diary.slice(-50).join('\n')}`);
    } finally {
      for (const spy of spies) spy.mockRestore();
    }
  }

  private note(what: string): void {
    if (this.diary.at(-1)?.endsWith(what)) return;
    this.diary.push(`${((Date.now() - this.began) / 1000).toFixed(2)} ${what}`);
  }

  private chance(part: number): boolean {
    return this.random(1000) < part * 1000;
  }

  /** Mostly few, sometimes as many as `most`. */
  private seconds(most: number): number {
    return most * (this.random(1000) / 1000) ** 3;
  }

  private pick<T>(list: readonly T[]): T {
    return list[this.random(list.length)]!;
  }

  private get account() {
    const { accounts } = this.page.server;
    return accounts.find(each => each.session) ?? accounts.at(-1);
  }

  /** The game starts, for the first time or again. */
  private async open(): Promise<void> {
    this.page = await openPage(this.isPhone, this.page);
    this.page.Socket.line.delay = this.delay;
    const { app, stage } = this.page;
    const frame = stage.frame.bind(stage);
    stage.frame = dt => !app.hidden && frame(dt);
    await this.page.open();
  }

  // what goes wrong

  private later(seconds: number, what: string, step: () => void): void {
    this.pending++;
    const happen = () => {
      this.pending--;
      this.trouble = Math.max(this.trouble, Date.now());
      this.note(what);
      step();
    };
    setTimeout(happen, seconds * 1000);
  }

  private readonly misfortunes: Record<string, () => void> = {
    cut: () => this.page.server.cut(),
    'cut on the way back': () => {
      this.page.server.cut();
      const name = this.pick(Object.keys(this.misfortunes));
      this.later(this.random(1500) / 1000, name, () => this.misfortunes[name]!());
    },
    'cut later': () => {
      if (this.fatal) return;
      const name = this.pick(Object.keys(messages) as (keyof typeof messages)[]);
      const isLost = this.chance(0.5);
      this.note(`after ${name}${isLost ? ', which is lost' : ''}`);
      if (isLost) this.page.server.answer(messages[name], 'drop');
      this.page.server.cut(messages[name]);
      this.fatal = messages[name].code;
    },
    offline: () => {
      const { server } = this.page;
      server.offline(true);
      this.later(this.seconds(40), 'online', () => server.offline(false));
    },
    tunnel: () => {
      this.page.Socket.line.enterTunnel();
      const isSame = this.chance(0.5);
      this.later(this.seconds(200), `out of the tunnel into ${isSame ? 'the same' : 'another'} net`, () => {
        if (isSame) this.page.Socket.line.leaveTunnel();
        else {
          this.page.Socket.changeNet();
          this.trouble = Date.now() + SILENCE; // until then he cannot know
        }
      });
    },
    'looks at something else': () => {
      const { app } = this.page;
      app.hide();
      this.later(this.seconds(100), 'comes back', () => app.show());
    },
    'table gone': () => {
      const { server } = this.page;
      server.dropTable();
      this.later(this.seconds(1), 'with its server', () => server.cut());
    },
    'login refused': () => {
      const { server } = this.page;
      // In a browser nobody could log in again.
      if (this.isPhone) server.answer(proto.AckAutoLogin, { json: `{"code":${this.pick([12003, 12101])}}` });
      server.cut();
    },
    'starts the game anew': () => {
      this.restarts = true;
    },
  };

  // what the player does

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
    if (this.chance(0.6)) return undefined;
    const { Button } = this.page;
    const buttons = close.parent?.getAllBelow(Button) ?? [];
    return buttons
      .map(({ node }) => node)
      .find(node => /videoBtn|getRewardBtn/.test(node.name) && this.reachable(node));
  }

  private touch(node: SceneNode): void {
    const { host, drag, point } = this.page;
    if (host) {
      host.script.video = this.pick(['watched', 'watched', 'skipped', 'failed']);
      host.script.loads = this.chance(0.3) ? this.seconds(10) : 0;
      host.script.lasts = this.chance(0.3) ? this.seconds(30) : 0;
    }
    if (node.name === 'agreeBtn') this.isByHand = true;
    if (node.name === 'StartBtn') this.isByHand = false;
    const place = point(node);
    this.note(`touches ${node.path}`);
    for (let times = this.chance(0.2) ? 2 : 1; times > 0; times--) {
      if (starts.test(node.name)) this.asked++;
      drag([place]);
    }
  }

  /** Opens and closes things in the hall, until he has enough or sits at the table. */
  private async lookAround(): Promise<void> {
    const { stage, Button, pass } = this.page;
    for (let i = this.random(4); i > 0; i--) {
      const buttons = ['HallCanvas-used', 'GameCanvas_used'].flatMap(path =>
        stage.find(path)!.getAllBelow(Button),
      );
      const nodes = buttons
        .map(({ node }) => node)
        .filter(node => !/delete|\/Table\//.test(node.path) && this.reachable(node));
      if (nodes.length) this.touch(this.pick(nodes));
      await pass(this.seconds(6));
      if (stage.sceneName !== 'main') return;
    }
  }

  private async playRound(misfortunes: number): Promise<void> {
    const names = Object.keys(this.misfortunes);
    let at = 0;
    for (let i = 0; i < misfortunes; i++) {
      const name = this.pick(names);
      at = this.chance(0.5) ? at + this.seconds(4) : this.seconds(80); // they seldom come alone
      this.later(at, name, () => this.misfortunes[name]!());
    }
    if (this.chance(0.1)) this.page.server.answer(proto.NotSettlement, { data: { force_video: true } });
    await this.lookAround();
    await this.goHome(false);
    this.page.server.set({ search: this.chance(0.2) ? this.seconds(10) : 0 });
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
      if (this.restarts) {
        this.restarts = false;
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
        idle = this.pending ? 0 : idle + 0.25;
        if (idle === 30) this.helpHimself();
        continue;
      }
      idle = 0;
      await this.page.pass(0.05 + this.seconds(3));
    }
  }

  /** A message of the login without buttons tells him to try again later. */
  private helpHimself(): void {
    const { app, stage } = this.page;
    if (!stage.find(message)?.shown) return;
    this.note('tries again later');
    app.hide();
    app.show();
    this.restarts = stage.sceneName !== 'main';
  }

  private isTurn(): boolean {
    const { app, stage, isTurn, ready } = this.page;
    return !app.hidden && stage.sceneName === 'main' && (isTurn() || ready('endTrust'));
  }

  private async act(): Promise<void> {
    const { act, ready, press, pass } = this.page;
    if (this.compared < this.trouble) await this.compare();
    if (this.chance(0.02)) {
      this.note('lets his time run out');
      await pass(22);
    }
    if (!this.isTurn()) return;
    if (ready('endTrust')) await press('endTrust');
    else await act(this.random(3));
  }

  /** The table comes to look as the server knows it, if nothing stands between them. */
  private async compare(): Promise<void> {
    const { pass, isTurn, look, truth } = this.page;
    for (let waited = 0; ; waited += 0.5) {
      const table = this.account?.table;
      const isCalm = !this.pending && Date.now() > this.trouble;
      if (!isCalm || !table?.snapshot('').table?.remainingTime || !this.isTurn() || !isTurn()) return;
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
    const isCalm = () => !this.pending && !this.restarts && Date.now() > this.trouble;
    const isHome = () => isCalm() && this.reachable(startButton) !== undefined;
    if (!isHome() || !account?.session || account.table || account.waits) return false;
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
      pending: this.pending,
      tunnel: Socket.line.isDead,
      heard: server.frames.slice(-9).map(({ code }) => code.toString(16)),
      look: stage.sceneName === 'main' ? look() : undefined,
      truth: account?.table && truth(account.table),
    });
  }
}

export const sitting = (seed: number, rounds: number) => new Sitting(seed).play(rounds);
