import type { Core } from '../server/core';
import { proto } from '../src/protocol';
import type { Page } from './pageReload';
import type { SeededRun } from './seededRun';

/** In milliseconds. After this time a client has noticed that its connection is dead. */
const DETECTION_TIME = 61_000;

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

/**
 * Injects random failures while somebody plays. `failures` lists them all; the log shows their names. Later
 * steps of a failure, such as its end, go through `schedule`, so that `isCalm` takes them into account.
 */
export class FailureInjector {
  /** The page that the player sees. Set it anew after each reload. */
  page!: Page;
  /** Set when the player has to restart the game. The player resets it. */
  needsRestart = false;
  /** Time of the latest failure; in the future if the client can't have noticed it yet. */
  lastFailure = 0;
  /** Number of failures, or later steps of failures, that are still to come. */
  private pending = 0;
  /** Cuts the connection at the next message with this code. If `isLost`, the message is not sent. */
  private cutAt?: { code: number; isLost: boolean };

  constructor(private readonly run: SeededRun) {}

  /** No failure is going on or scheduled. */
  get isCalm(): boolean {
    return !this.pending && !this.needsRestart && Date.now() > this.lastFailure;
  }

  get isPending(): boolean {
    return this.pending > 0;
  }

  /** Notes every cut of the connection, and cuts it at the chosen messages. */
  attach(server: Core): void {
    const cut = server.cut.bind(server);
    server.cut = () => {
      this.run.log('connection cut');
      this.lastFailure = Math.max(this.lastFailure, Date.now());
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

  /** Schedules random failures for the next minutes, often one shortly after the other. */
  start(count: number): void {
    let time = 0;
    for (let i = 0; i < count; i++) {
      time = this.run.chance(0.5) ? time + this.run.seconds(4) : this.run.seconds(80);
      const name = this.run.pick(Object.keys(this.failures));
      this.schedule(time, name, () => this.failures[name]!());
    }
  }

  private schedule(seconds: number, name: string, step: () => void): void {
    this.pending++;
    setTimeout(() => {
      this.pending--;
      this.lastFailure = Math.max(this.lastFailure, Date.now());
      this.run.log(name);
      step();
    }, seconds * 1000);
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
    'signal lost': () => {
      this.page.Socket.network.loseSignal();
      const isSame = this.run.chance(0.5);
      this.schedule(
        this.run.seconds(200),
        `signal back in ${isSame ? 'the same' : 'another'} network`,
        () => {
          // The page may have been reloaded meanwhile.
          const { Socket } = this.page;
          if (isSame) Socket.network.regainSignal();
          else {
            Socket.switchNetwork();
            this.lastFailure = Date.now() + DETECTION_TIME;
          }
        },
      );
    },
    'app in the background': () => {
      const { app } = this.page;
      app.hide();
      this.schedule(this.run.seconds(100), 'app in the foreground', () => app.show());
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
    'game restarted': () => {
      this.needsRestart = true;
    },
  };
}
