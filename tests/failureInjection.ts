import { vi } from 'vitest';
import type { Core } from '../server/core';
import { proto } from '../src/protocol';
import { consent, guideFinger } from './nodePaths';
import type { Page } from './pageReload';
import type { SeededRun } from './seededRun';

/** Maximum time until a client notices a dead connection, in milliseconds. */
const DETECTION_TIME = 61_000;

/** Maximum time until a client repeats an unanswered request, in milliseconds. */
const RETRY_TIME = 20_000;

/** An hour in seconds. */
const HOUR = 3600;

/** A failure can cut the connection after the server has sent one of these messages. */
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

/** Replies that the client needs before the player can continue. */
const replies = [
  proto.AckUserConfig,
  proto.AckAutoLogin,
  proto.AckWechatLogin,
  proto.AckConfmeConfig,
  proto.AckNeedIdentity,
  proto.AckGetUserInfo,
  proto.AckEnterRoom,
  proto.AckEnterTable,
  proto.AckTurntableInfo,
  proto.AckMatchRewardInfo,
];

/** Stages of the game at which a failure can be triggered. */
const stages: Record<string, (page: Page) => unknown> = {
  consent: ({ stage }) => stage.find(consent)?.shown,
  guide: ({ stage }) => stage.find(guideFinger)?.shown,
  turn: ({ isTurn }) => isTurn(),
  result: ({ ready }) => ready('close'),
  video: ({ app, host }) => app.hidden && host?.calls.at(-1)?.method === 'showRewardVideoAd',
};

/** Injects random failures into a game. */
export class FailureInjector {
  /** Whether the game has been killed and has not restarted yet. */
  isKilled = false;
  /** Until this time, the client may still be recovering from a failure. */
  disturbedUntil = 0;
  private page!: Page;
  /** The failure called `name` happens as soon as the game reaches `stage`. */
  private atStage?: { stage: string; name: string };
  /** Number of scheduled steps that have not run yet. */
  private pending = 0;
  /**
   * The next time the server is about to send a message with this `code`, `fail` is called instead. `fail`
   * can call `send` to send the message after all, optionally with `changes` to some fields.
   */
  private atMessage?: { code: number; fail(send: (changes?: object) => void): void };
  /** Usual latency of the network, in milliseconds. */
  private readonly latency: number;

  constructor(private readonly run: SeededRun) {
    this.latency = run.pick([0, 40, 300]);
  }

  get isCalm(): boolean {
    return !this.pending && !this.isKilled && performance.now() > this.disturbedUntil;
  }

  get isPending(): boolean {
    return this.pending > 0;
  }

  /** Must be called once, before the first failure. */
  watchServer(server: Core): void {
    const cut = server.cut.bind(server);
    server.cut = () => {
      this.run.log('connection cut');
      this.note();
      cut();
    };
    const transmit = server.transmit.bind(server);
    server.transmit = (session, type, fields) => {
      const send = (changes?: object) => transmit(session, type, { ...fields, ...changes });
      const { atMessage } = this;
      if (type.code !== atMessage?.code) return send();
      this.atMessage = undefined;
      this.note();
      atMessage.fail(send);
    };
  }

  /** Must be called for each new page. */
  watchPage(page: Page): void {
    this.page = page;
    page.Socket.network.latency = this.latency;
    this.isKilled = false;
  }

  /** Injects a failure if one is planned for the current stage of the game. Must be called regularly. */
  checkStage(): void {
    const { atStage } = this;
    if (!atStage || !stages[atStage.stage]!(this.page)) return;
    this.atStage = undefined;
    this.inject(`${atStage.name} at the ${atStage.stage}`, this.failures[atStage.name]!);
  }

  /** Schedules `count` random failures, often in quick succession. */
  start(count: number): void {
    const { run, failures } = this;
    this.atStage = undefined;
    this.atMessage = undefined;
    let time = 0;
    for (let i = 0; i < count; i++) {
      time = run.chance(0.5) ? time + run.seconds(4) : run.seconds(80);
      const name = run.pick(Object.keys(failures));
      if (run.chance(0.3)) this.atStage = { name, stage: run.pick(Object.keys(stages)) };
      else this.schedule(time, name, failures[name]!);
    }
  }

  private inject(name: string, step: () => void): void {
    this.note();
    this.run.log(name);
    step();
  }

  private schedule(seconds: number, name: string, step: () => void): void {
    this.pending++;
    setTimeout(() => {
      this.pending--;
      this.inject(name, step);
    }, seconds * 1000);
  }

  private note(time = performance.now()): void {
    this.disturbedUntil = Math.max(this.disturbedUntil, time);
  }

  /** Connects the phone to a network, either the same one as before or a different one. */
  private reconnect(): void {
    const { Socket } = this.page;
    if (this.run.chance(0.5)) Socket.network.regainSignal();
    else {
      this.run.log('another network');
      Socket.switchNetwork();
      this.note(performance.now() + DETECTION_TIME);
    }
  }

  /** Each function causes a failure and, if necessary, schedules its end. */
  private readonly failures: Record<string, () => void> = {
    'a cut': () => this.page.server.cut(),
    'a cut, and another one while rejoining': () => {
      const { server } = this.page;
      server.cut();
      this.schedule(this.run.below(1500) / 1000, 'second cut', () => {
        if (this.run.chance(0.5)) server.dropTable();
        server.cut();
      });
    },
    'a cut at a message': () => {
      const name = this.run.pick(Object.keys(messages) as (keyof typeof messages)[]);
      const isLost = this.run.chance(0.5);
      this.run.log(`cut ${isLost ? 'instead of' : 'after'} the next ${name}`);
      const fail = (send: () => void) => {
        if (!isLost) send();
        this.page.server.cut();
      };
      this.atMessage = { code: messages[name].code, fail };
    },
    'a repeated message': () => {
      const notifications = Object.entries(messages).filter(([name]) => name.startsWith('Not'));
      const [name, { code }] = this.run.pick(notifications);
      this.run.log(`the next ${name} arrives twice`);
      const fail = (send: () => void) => {
        send();
        send();
      };
      this.atMessage = { code, fail };
    },
    'a lost reply': () => {
      const fail = () => this.note(performance.now() + RETRY_TIME);
      this.atMessage = { code: this.run.pick(replies).code, fail };
    },
    'server offline': () => {
      const { server } = this.page;
      server.offline(true);
      this.schedule(this.run.seconds(40), 'server online', () => server.offline(false));
    },
    'server restarted without its data': () => this.page.server.restart(),
    'signal lost': () => {
      this.page.Socket.network.loseSignal();
      this.schedule(this.run.seconds(200), 'signal back', () => this.reconnect());
    },
    'slow connection': () => {
      const latency = this.run.seconds(8) * 1000;
      this.page.Socket.network.latency = latency;
      this.schedule(this.run.seconds(200), 'fast connection', () => {
        this.page.Socket.network.latency = this.latency;
        this.note(performance.now() + latency); // delayed messages can still arrive until then
      });
    },
    'app in the background': () => {
      const { app } = this.page;
      app.hide();
      this.schedule(this.run.seconds(100), 'app in the foreground', () => app.show());
    },
    'phone asleep': () => {
      const { app, phoneClock } = this.page;
      // Some devices, such as a laptop when its lid is closed, fall asleep without hiding the page first.
      const isHidden = this.run.chance(0.5);
      if (isHidden) app.hide();
      phoneClock.sleep();
      this.schedule(HOUR, 'phone awake', () => {
        this.reconnect();
        phoneClock.wake();
        if (isHidden) app.show();
      });
    },
    'clock changed': () => {
      const hours = this.run.pick([-24, -1, 1, 24]);
      this.run.log(`clock set by ${hours} h`);
      vi.setSystemTime(Date.now() + hours * HOUR * 1000);
    },
    'table lost': () => {
      const { server } = this.page;
      server.dropTable();
      this.schedule(this.run.seconds(1), 'its server restarts', () => server.cut());
    },
    'login refused': () => {
      const jsonResp = { code: this.run.pick([12003, 12101]), message: '' };
      const canLogInWithWechat = this.page.host !== undefined;
      if (canLogInWithWechat)
        this.atMessage = { code: proto.AckAutoLogin.code, fail: send => send({ jsonResp }) };
      this.page.server.cut();
    },
    'game killed': () => {
      this.isKilled = true;
    },
  };
}
