import { vi } from 'vitest';
import type { Core } from '../server/core';
import { proto } from '../src/protocol';
import { consent, guideFinger } from './nodePaths';
import type { Page } from './pageReload';
import type { SeededRun } from './seededRun';

/** In milliseconds. After this time a client has noticed that its connection is dead. */
const DETECTION_TIME = 61_000;

/** In seconds. */
const HOUR = 3600;

/** Messages at which the connection may be cut. */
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

/** Stages of the game that are too short to be hit often by a failure at a random time. */
const stages: Record<string, (page: Page) => unknown> = {
  consent: ({ stage }) => stage.find(consent)?.shown,
  guide: ({ stage }) => stage.find(guideFinger)?.shown,
  turn: ({ isTurn }) => isTurn(),
  result: ({ ready }) => ready('close'),
  video: ({ app, host }) => app.hidden && host?.calls.at(-1)?.method === 'showRewardVideoAd',
};

/**
 * Injects random failures while somebody plays. `failures` lists them all; the log shows their names. Later
 * steps of a failure, such as its end, go through `schedule`, so that `isCalm` takes them into account.
 */
export class FailureInjector {
  /** The game has been killed, so the player has to start it again. */
  isKilled = false;
  /** Time of the latest failure; in the future if the client can't have noticed it yet. */
  lastFailure = 0;
  /** The page that the player sees. */
  private page!: Page;
  /** The failure that waits for a stage. */
  private waiting?: { stage: string; name: string };
  /** Number of failures, or later steps of failures, that are still to come. */
  private pending = 0;
  /** Cuts the connection at the next message with this code. If `isLost`, the message is not sent. */
  private cutAt?: { code: number; isLost: boolean };
  /** Usual latency of the network, in milliseconds. */
  private readonly latency: number;

  constructor(private readonly run: SeededRun) {
    this.latency = run.pick([0, 40, 300]);
  }

  /** No failure is going on or scheduled. */
  get isCalm(): boolean {
    return !this.pending && !this.isKilled && performance.now() > this.lastFailure;
  }

  get isPending(): boolean {
    return this.pending > 0;
  }

  /** Notes every cut of the connection, and cuts it at the chosen messages. */
  attach(server: Core): void {
    const cut = server.cut.bind(server);
    server.cut = () => {
      this.run.log('connection cut');
      this.note();
      cut();
    };
    const transmit = server.transmit.bind(server);
    server.transmit = (session, type, fields) => {
      const cutAt = type.code === this.cutAt?.code ? this.cutAt : undefined;
      if (!cutAt?.isLost) transmit(session, type, fields);
      if (!cutAt) return;
      this.cutAt = undefined;
      server.cut();
    };
  }

  /** Called whenever the game has been started. */
  restarted(page: Page): void {
    this.page = page;
    page.Socket.network.latency = this.latency;
    this.isKilled = false;
  }

  /** Called regularly. Injects the failure that waits for this stage. */
  checkStage(): void {
    const { waiting } = this;
    if (!waiting || !stages[waiting.stage]!(this.page)) return;
    this.waiting = undefined;
    this.inject(`${waiting.name} at the ${waiting.stage}`, this.failures[waiting.name]!);
  }

  /** Schedules random failures for the next minutes, often one shortly after the other. */
  start(count: number): void {
    const { run, failures } = this;
    this.waiting = undefined;
    this.cutAt = undefined;
    let time = 0;
    for (let i = 0; i < count; i++) {
      time = run.chance(0.5) ? time + run.seconds(4) : run.seconds(80);
      const name = run.pick(Object.keys(failures));
      if (run.chance(0.3)) this.waiting = { name, stage: run.pick(Object.keys(stages)) };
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
    this.lastFailure = Math.max(this.lastFailure, time);
  }

  /** The phone is in the same network again, or in another one. */
  private reconnect(): void {
    const { Socket } = this.page;
    if (this.run.chance(0.5)) Socket.network.regainSignal();
    else {
      this.run.log('another network');
      Socket.switchNetwork();
      this.note(performance.now() + DETECTION_TIME);
    }
  }

  private readonly failures: Record<string, () => void> = {
    'a cut': () => this.page.server.cut(),
    'a cut, and another one during the re-entry': () => {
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
      this.cutAt = { code: messages[name].code, isLost };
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
        this.note(performance.now() + latency); // until then, earlier messages arrive
      });
    },
    'app in the background': () => {
      const { app } = this.page;
      app.hide();
      this.schedule(this.run.seconds(100), 'app in the foreground', () => app.show());
    },
    'phone asleep': () => {
      const { app, phoneClock } = this.page;
      // A laptop that is closed does not tell its pages.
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
      const { server } = this.page;
      // Only on a phone: a browser has no other way to log in.
      if (this.page.host)
        server.answer(proto.AckAutoLogin, { json: `{"code":${this.run.pick([12003, 12101])}}` });
      server.cut();
    },
    'game killed': () => {
      this.isKilled = true;
    },
  };
}
