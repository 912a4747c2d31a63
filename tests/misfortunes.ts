import { randomFrom } from '../server/random';
import { proto } from '../src/protocol';
import type { Page } from './pageAgain';

/** In milliseconds: a player whose line has died knows it by then. */
const SILENCE = 61_000;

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

/** What goes wrong, and all else that is left to chance. It follows from the seed. */
export class Fate {
  page!: Page;
  readonly diary: string[] = [];
  /** The player is to start the game anew. */
  restarts = false;
  /** When something has last gone wrong. */
  trouble = 0;
  /** Misfortunes that are still to come, or to end. */
  private pending = 0;
  /** The line is to be cut after the next message of this code, or before it. */
  private last?: { code: number; isLost: boolean };
  private readonly random;
  private readonly began = Date.now();

  constructor(seed: number) {
    this.random = randomFrom(seed);
  }

  /** Nothing stands between the player and the server, and nothing is about to. */
  get isCalm(): boolean {
    return !this.pending && !this.restarts && Date.now() > this.trouble;
  }

  get isComing(): boolean {
    return this.pending > 0;
  }

  /** A whole number below `limit`. */
  below(limit: number): number {
    return this.random(limit);
  }

  chance(part: number): boolean {
    return this.random(1000) < part * 1000;
  }

  /** Mostly few, sometimes as many as `most`. */
  seconds(most: number): number {
    return most * (this.random(1000) / 1000) ** 3;
  }

  pick<T>(list: readonly T[]): T {
    return list[this.random(list.length)]!;
  }

  note(what: string): void {
    if (this.diary.at(-1)?.endsWith(what)) return;
    this.diary.push(`${((Date.now() - this.began) / 1000).toFixed(2)} ${what}`);
  }

  watch({ server }: Page): void {
    const cut = server.cut.bind(server);
    server.cut = () => {
      this.note('the line is cut');
      this.trouble = Math.max(this.trouble, Date.now());
      cut();
    };
    const transmit = server.transmit.bind(server);
    server.transmit = (session, type, fields) => {
      const last = type.code === this.last?.code ? this.last : undefined;
      if (!last?.isLost) transmit(session, type, fields);
      if (!last) return;
      this.last = undefined;
      server.cut();
    };
  }

  /** Some misfortunes in the next minutes. They seldom come alone. */
  strike(count: number): void {
    let at = 0;
    for (let i = 0; i < count; i++) {
      at = this.chance(0.5) ? at + this.seconds(4) : this.seconds(80);
      this.happen(at);
    }
  }

  private happen(seconds: number): void {
    const name = this.pick(Object.keys(this.misfortunes));
    this.later(seconds, name, () => this.misfortunes[name]!());
  }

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
      const { server } = this.page;
      server.cut();
      this.later(this.random(1500) / 1000, 'and again', () => {
        if (this.chance(0.5)) server.dropTable();
        server.cut();
      });
    },
    'cut later': () => {
      const name = this.pick(Object.keys(messages) as (keyof typeof messages)[]);
      const isLost = this.chance(0.5);
      this.note(`${isLost ? 'instead of' : 'after'} ${name}`);
      this.last = { code: messages[name].code, isLost };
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
      if (this.page.host)
        server.answer(proto.AckAutoLogin, { json: `{"code":${this.pick([12003, 12101])}}` });
      server.cut();
    },
    'starts the game anew': () => {
      this.restarts = true;
    },
  };
}
