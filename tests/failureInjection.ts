import { vi } from 'vitest';
import type { Core, Socket } from '../server/core';
import { encodeMessage, unframe } from '../server/frames';
import type { Session } from '../server/session';
import type { FakeHost } from '../src/host/fakeHost';
import { proto } from '../src/protocol';
import { buttons, consent, guideFinger, startButton } from './nodePaths';
import type { Page } from './pageReload';
import { ProtocolPlayer, utf8 } from './protocolPlayer';
import type { SeededRun } from './seededRun';

/** Maximum time until a client notices a dead connection, in milliseconds. */
const DETECTION_TIME = 61_000;

/** Maximum time until a client repeats an unanswered request, in milliseconds. */
const RETRY_TIME = 20_000;

/** An hour in seconds. */
const HOUR = 3600;

/** Messages that can get lost, or after which the connection can be cut. */
const messages = {
  AckUserConfig: proto.AckUserConfig,
  AckAutoLogin: proto.AckAutoLogin,
  AckWechatLogin: proto.AckWechatLogin,
  AckConfmeConfig: proto.AckConfmeConfig,
  AckNeedIdentity: proto.AckNeedIdentity,
  AckGetUserInfo: proto.AckGetUserInfo,
  AckEnterRoom: proto.AckEnterRoom,
  AckEnterTable: proto.AckEnterTable,
  NotEnterTable: proto.NotEnterTable,
  NotStartGame: proto.NotStartGame,
  NotDealCard: proto.NotDealCard,
  NotCallScore: proto.NotCallScore,
  NotConfirmKing: proto.NotConfirmKing,
  NotDiscard: proto.NotDiscard,
  NotChairStatus: proto.NotChairStatus,
  NotBalance: proto.NotBalance,
  NotShowCards: proto.NotShowCards,
  NotSettlement: proto.NotSettlement,
  AckTurntableInfo: proto.AckTurntableInfo,
  AckMatchRewardInfo: proto.AckMatchRewardInfo,
  AckGetAdAward: proto.AckGetAdAward,
  AckAuxiliaryReward: proto.AckAuxiliaryReward,
};

const codesOf = (prefix: string): number[] =>
  Object.entries(messages).flatMap(([name, { code }]) => (name.startsWith(prefix) ? [code] : []));
const replies = codesOf('Ack');
/** Messages about the table that the server sends without a request. */
const notices = codesOf('Not');

/** What the client receives if the server cannot carry out a request. */
const failedReplies = [
  { code: 1, message: '系统繁忙' },
  '',
  'null',
  '<html>502 Bad Gateway</html>',
  '{}',
  '{"code":0}',
  '{"code":0,"data":{}}',
];

/** Frequent calls between the game and the host, from which nothing follows. */
const minorCalls = /^(onApp|reportData)/;

/** Stages of the game at which a failure can be triggered. */
const stages: Record<string, (page: Page) => unknown> = {
  'start-up': ({ stage }) => stage.sceneName !== 'main',
  consent: ({ stage }) => stage.find(consent)?.shown,
  guide: ({ stage }) => stage.find(guideFinger)?.shown,
  search: ({ server }) => server.accounts.some(account => account.isSearching),
  turn: ({ isTurn }) => isTurn(),
  'last card': ({ server }) => server.accounts.some(({ table }) => table?.isFinished),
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
   * The next time the server is about to send a message with one of these `codes`, `fail` is called instead.
   * `fail` can call `send` to send the message after all, optionally with `changes` to some fields.
   */
  private atMessage?: { codes: number[]; fail(send: (changes?: object) => void, session: Session): void };
  /**
   * The server does not carry out one of the next requests. Instead, it sends what `answer` returns. `code` is
   * then set to the code of this request, because repetitions of it may fail, too.
   */
  private atRequest?: { code?: number; answer(code: number): Uint8Array };
  /**
   * `fail` is called instead of one of the next methods that the game calls in the host or, if `isCallback` is
   * true, that the host calls in the game. `name` is then set to the name of this method, which fails until the
   * next round. `fail` can call `call` to call the method after all, optionally with null instead of a text.
   */
  private atHost?: { isCallback: boolean; name?: string; fail(call: (text?: null) => unknown): unknown };
  /** Whether some of the notices in this round arrive twice. */
  private repeatsNotices = false;
  /** When the server sent its latest notice. */
  private latestNotice = 0;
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
    const { run } = this;
    const cut = server.cut.bind(server);
    server.cut = () => {
      run.log('connection cut');
      this.note();
      cut();
    };
    const transmit = server.transmit.bind(server);
    server.transmit = (session, type, fields) => {
      const send = (changes?: object) => transmit(session, type, { ...fields, ...changes });
      const { atMessage } = this;
      if (!atMessage?.codes.includes(type.code)) return send();
      this.atMessage = undefined;
      this.note();
      atMessage.fail(send, session);
    };
    const open = server.open.bind(server);
    server.open = socket => {
      const { receive, closed } = open({ ...socket, send: bytes => this.send(socket, bytes) });
      return {
        receive: data => {
          const { atRequest } = this;
          const code = typeof data === 'string' ? undefined : unframe(data)?.code;
          if (!atRequest || !code || code === proto.Heartbeat.code) return receive(data);
          if (run.chance(0.3)) atRequest.code ??= code;
          if (code !== atRequest.code) return receive(data);
          if (run.chance(0.6)) this.atRequest = undefined;
          this.note(performance.now() + RETRY_TIME);
          socket.send(atRequest.answer(code));
        },
        closed,
      };
    };
  }

  /** Sends a message to the page. Sometimes repeats a notice, but only before the next event at the table. */
  private send(socket: Socket, bytes: Uint8Array): void {
    socket.send(bytes);
    const code = unframe(bytes)?.code ?? 0;
    if (!notices.includes(code)) return;
    const time = performance.now();
    this.latestNotice = time;
    if (!this.repeatsNotices || this.run.chance(0.7)) return;
    this.schedule(this.run.seconds(4), `notice ${code.toString(16)} again`, () => {
      if (this.latestNotice === time) socket.send(bytes);
    });
  }

  /** Must be called for each new page. */
  watchPage(page: Page): void {
    this.page = page;
    page.Socket.network.latency = this.latency;
    this.isKilled = false;
    if (page.host) this.watchHost(page.host);
  }

  private watchHost(host: FakeHost): void {
    const intercept = (isCallback: boolean, name: string, call: (text?: null) => unknown) => {
      const { atHost } = this;
      if (atHost?.isCallback !== isCallback || minorCalls.test(name)) return call();
      if (this.run.chance(0.3)) atHost.name ??= name;
      if (name !== atHost.name) return call();
      this.run.log(`${name} fails`);
      // The player cannot log in without WeChat, so it fails only once.
      if (/wx|wechat/i.test(name)) this.atHost = undefined;
      this.note();
      return atHost.fail(call);
    };
    const callStatic = host.callStatic.bind(host);
    host.callStatic = (classPath, method, ...others) =>
      intercept(false, method, () => callStatic(classPath, method, ...others));
    const callBack = host.callBack.bind(host);
    host.callBack = (name, text) =>
      intercept(true, name, changed => callBack(name, changed === null ? null : text));
  }

  /**
   * Injects a failure if one is planned for the current stage of the game, at once or within the next two
   * seconds. Must be called regularly.
   */
  checkStage(): void {
    const { atStage, run } = this;
    if (!atStage || !stages[atStage.stage]!(this.page)) return;
    this.atStage = undefined;
    const name = `${atStage.name} at the ${atStage.stage}`;
    const step = this.failures[atStage.name]!;
    if (run.chance(0.5)) this.inject(name, step);
    else this.schedule(run.below(2000) / 1000, name, step);
  }

  /** Schedules `count` random failures, often in quick succession. */
  start(count: number): void {
    const { run, failures } = this;
    this.atStage = undefined;
    this.atMessage = undefined;
    this.atRequest = undefined;
    this.atHost = undefined;
    this.repeatsNotices = false;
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
    setTimeout(async () => {
      // The simulated clock calls all due timers in a row, while a browser runs pending promises in between.
      await null;
      this.pending--;
      this.inject(name, step);
    }, seconds * 1000);
  }

  private note(time = performance.now()): void {
    this.disturbedUntil = Math.max(this.disturbedUntil, time);
  }

  private stopServer(seconds: number): void {
    const { server } = this.page;
    server.offline(true);
    this.schedule(seconds, 'server online', () => server.offline(false));
  }

  /** Connects the phone to a network, either the same one as before or a different one. */
  private reconnect(): void {
    if (this.run.chance(0.5)) this.page.Socket.network.regainSignal();
    else this.switchNetwork();
  }

  private switchNetwork(): void {
    const isNoticed = this.run.chance(0.5);
    this.run.log(`another network${isNoticed ? '' : ', unnoticed'}`);
    this.page.Socket.switchNetwork(isNoticed);
    if (!isNoticed) this.note(performance.now() + DETECTION_TIME);
  }

  /** Each function causes a failure and, if necessary, schedules its end. */
  private readonly failures: Record<string, () => void> = {
    'a cut': () => this.page.server.cut(),
    'server offline, and a cut soon after the next login': () => {
      const { server } = this.page;
      const fail = (send: () => void) => {
        send();
        this.schedule(this.run.below(2000) / 1000, 'second cut', () => {
          if (this.run.chance(0.3)) server.dropTable();
          server.cut();
        });
      };
      this.atMessage = { codes: [proto.AckAutoLogin.code], fail };
      this.stopServer(this.run.below(120)); // the round may end during this time
    },
    'a cut at a message': () => {
      const name = this.run.pick(Object.keys(messages) as (keyof typeof messages)[]);
      const isLost = this.run.chance(0.5);
      this.run.log(`cut ${isLost ? 'instead of' : 'after'} the next ${name}`);
      const fail = (send: () => void) => {
        if (!isLost) send();
        this.page.server.cut();
      };
      this.atMessage = { codes: [messages[name].code], fail };
    },
    'notices that arrive twice': () => {
      this.repeatsNotices = true;
    },
    'a snapshot that already contains the next notice': () => {
      const fail = (sendSnapshot: (changes?: object) => void, { account, socket }: Session) => {
        this.note(performance.now() + RETRY_TIME);
        const sendBoth = (send: () => void) => {
          sendSnapshot(account?.table?.snapshot(socket.origin));
          send();
        };
        this.atMessage = { codes: notices, fail: sendBoth };
      };
      this.atMessage = { codes: [proto.AckEnterTable.code], fail };
      this.page.server.cut();
    },
    'a lost reply': () => {
      const fail = () => this.note(performance.now() + RETRY_TIME);
      this.atMessage = { codes: [this.run.pick(replies)], fail };
    },
    'a failed request': () => {
      const jsonResp = this.run.pick(failedReplies);
      const answer = (code: number) => {
        this.run.log(`request ${code.toString(16)} fails: ${JSON.stringify(jsonResp)}`);
        if (code < proto.ReqEnterRoom.code)
          return encodeMessage({ code, encode: proto.AckTaskList.encode }, { jsonResp });
        if (code === proto.ReqEnterRoom.code || code === proto.ReqEnterTable.code)
          this.page.server.dropTable();
        return encodeMessage({ code, encode: proto.AckDiscard.encode }, { result: 1 });
      };
      this.atRequest = { answer };
    },
    'a host method that throws': () => {
      const fail = () => {
        throw 'a Java exception'; // the player reports every logged `Error`
      };
      this.atHost = { isCallback: false, fail };
    },
    'a host method that does nothing': () => {
      this.atHost = { isCallback: false, fail: () => null };
    },
    'a host that passes null': () => {
      this.atHost = { isCallback: true, fail: call => call(null) };
    },
    'a host that does not answer': () => {
      this.atHost = { isCallback: true, fail: () => {} };
    },
    'a host that answers late': () => {
      const fail = (call: () => unknown) => {
        const delay = this.run.seconds(60);
        this.note(performance.now() + delay * 1000);
        this.page.clock.after(delay, call);
      };
      this.atHost = { isCallback: true, fail };
    },
    'a phone without advertisements': () => {
      const { host } = this.page;
      const fail = (showVideo: () => unknown) => {
        host!.script.video = 'failed';
        showVideo();
      };
      this.atHost = { isCallback: false, name: 'showRewardVideoAd', fail };
    },
    'a second finger': () => {
      const { page, run } = this;
      const { width, height } = page.display.visible;
      const shown = [startButton, ...Object.values(buttons)].filter(path => page.stage.find(path)?.shown);
      const anywhere = { x: run.below(width), y: run.below(height) };
      const at = run.pick([anywhere, anywhere, ...shown.map(path => page.point(path))]);
      const target = page.targetsAt(at)[0]?.path;
      if (target?.includes('/RecorderView/')) return; // would hide the card counter
      run.log(`it touches ${target}`);
      page.pointer.down(at, 1);
      this.schedule(run.seconds(10), 'second finger lifted', () => {
        page.pointer.up(at, 1);
        this.note(performance.now() + 1000); // the finger may have started a round
      });
    },
    'server offline': () => this.stopServer(this.run.seconds(40)),
    'server restarted without its data': () => {
      this.page.server.restart();
      // The server cannot pay for a video that the player has just started. The player gets a new account, and the
      // table shows the old name until the data arrive.
      this.note(performance.now() + 12_000);
    },
    'network changed': () => this.switchNetwork(),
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
      const { app, phoneClock } = this.page;
      app.hide();
      this.schedule(this.run.seconds(100), 'app in the foreground', () => phoneClock.run(() => app.show()));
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
        this.note(performance.now() + DETECTION_TIME); // the connection may have died before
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
        this.atMessage = { codes: [proto.AckAutoLogin.code], fail: send => send({ jsonResp }) };
      this.page.server.cut();
    },
    'a login on another phone': () => {
      const { server } = this.page;
      const account = server.accounts.find(({ session }) => session);
      if (!account) return;
      const { session, user_id, token } = account;
      const header = { user_id: utf8(`${user_id}`), token: utf8(token) };
      new ProtocolPlayer(server).send(proto.ReqAutoLogin, { header });
      if (this.run.chance(0.5)) session?.socket.drop();
    },
    'game killed': () => {
      this.isKilled = true;
    },
  };
}
