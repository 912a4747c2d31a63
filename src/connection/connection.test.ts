import { beforeEach, expect, test, vi } from 'vitest';
import { app, part, prefab, stage } from '../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type IProtoDealer_Internal,
  NativeProto,
  objectMgr,
  ProtoType,
} from '../framework';
import { proto } from '../protocol';
import { ILoadingBus, ITips, type ITipsParam } from '../toolkit';
import {
  DelayExcuter,
  GameCoding,
  IDelayRunner,
  IHeartbeat,
  IReconnect,
  NetInitor,
  ReconnectBusBinder,
  settings,
  ToBytes,
} from '.';
import { IAutoLoginResProto, INetDectorater } from './interfaces';

const coding = new GameCoding();
const seconds = (count: number) => vi.advanceTimersByTime(count * 1000);

/** The newest socket is the one in use. */
class Wire {
  static all: Wire[] = [];
  static refused = false;
  sent: number[] = [];
  onopen?: () => void;
  onmessage?: (event: { data: ArrayBuffer }) => void;
  onclose?: (event: { code: number }) => void;

  constructor(readonly url: string) {
    if (Wire.refused) throw new SyntaxError('refused');
    Wire.all.push(this);
  }
  send(frame: Uint8Array): void {
    this.sent.push(coding.Decode(frame).type.value);
  }
  /** On a dead line the platform is in no hurry. */
  close(): void {}
  receive(code: number, body: Uint8Array): void {
    this.onmessage?.({ data: coding.Encode(new NativeProto(new ProtoType(code), body)).buffer });
  }
}
const wire = () => Wire.all.at(-1)!;

let overlay: string | undefined;
let question: ITipsParam | undefined;
let logins = 0;

objectMgr.BindInterfaceImpl(
  INetDectorater,
  class {
    Dectorate(): void {}
  },
);
objectMgr.BindInterfaceImpl(
  ILoadingBus,
  class {
    Show(arg: { msg: string }): void {
      overlay = arg.msg;
    }
    Hide(): void {
      overlay = undefined;
    }
  },
);
objectMgr.BindInterfaceImpl(
  ITips,
  class {
    show(param: ITipsParam): void {
      question = param;
    }
    hide(): void {}
  },
);
bindProto(IAutoLoginResProto)(
  class implements IDeserializable<IAutoLoginResProto> {
    Deserialize(body: Uint8Array): IAutoLoginResProto {
      return { valur: proto.AckAutoLogin.decode(body) };
    }
  },
);
autoJoin(IAutoLoginResProto)(
  class implements IProtoDealer_Internal {
    Deal(): void {
      logins++;
      objectMgr.Single(IReconnect).Stop();
      objectMgr.Single(IDelayRunner).Start();
    }
  },
);
const answerLogin = (serverUrl = '') =>
  wire().receive(
    proto.AckAutoLogin.code,
    proto.AckAutoLogin.encode({ serverUrl: ToBytes(serverUrl) }).finish(),
  );

vi.useFakeTimers();
vi.stubGlobal('WebSocket', Wire);
vi.spyOn(console, 'warn').mockImplementation(() => {});
settings.servers = [{ ip: 'ws://first', port: 86 }];
new ReconnectBusBinder().Bind();
stage.scenes({
  loadingScene: prefab({ name: '', children: [{ name: 'net', with: [part(NetInitor)] }] }),
  main: prefab({ name: '', children: [{ name: 'late', with: [part(DelayExcuter)] }] }),
});
for (const scene of ['loadingScene', 'loadingScene', 'main']) {
  stage.load(scene);
  stage.frame(0);
}

beforeEach(() => {
  wire().onopen?.();
  answerLogin();
});

test('the game has one connection, to one of its servers', () => {
  expect(Wire.all.map(each => each.url)).toEqual(['ws://first:86/plexo']);
});

test('two unanswered heartbeats close the socket when the third is due', () => {
  const heartbeat = objectMgr.Single(IHeartbeat);
  heartbeat.Start(20);
  seconds(15);
  heartbeat.Start(20);
  seconds(20.1);
  expect(wire().sent).toEqual([]);
  seconds(0.1);
  expect(wire().sent).toEqual([proto.Heartbeat.code]);
  seconds(20.2 + 19);
  heartbeat.OnHeart(1);
  seconds(60.5);
  expect(wire().sent).toHaveLength(4);
  expect(Wire.all).toHaveLength(1);
  seconds(0.2);
  expect(Wire.all).toHaveLength(2);
  wire().onopen?.();
  seconds(300);
  expect(wire().sent).toEqual([]);
});

test('a lost connection is tried five times, then the player is asked', () => {
  const fail = () => wire().onclose?.({ code: 1006 });
  const tries = () => Wire.all.length - before;
  const before = Wire.all.length;
  fail();
  expect(overlay).toBe('正在重连中，请稍后...');
  for (let delay = 0; delay < 5; delay++) {
    if (delay) seconds(delay - 0.001);
    expect(tries()).toBe(delay);
    seconds(0.001);
    expect(tries()).toBe(delay + 1);
    fail();
  }
  expect(overlay).toBeUndefined();
  expect(question).toMatchObject({ content: '重新连接失败', canCancel: false });
  seconds(60);
  expect(tries()).toBe(5);

  question?.confirmFunc?.();
  expect(overlay).toBeDefined();
  seconds(0);
  expect(tries()).toBe(6);
  wire().onopen?.();
  answerLogin();
  expect(overlay).toBeUndefined();
  expect(objectMgr.Single(IReconnect).isRun).toBe(false);
});

test('an address that the platform refuses counts as a failed try', () => {
  const refusals = vi.spyOn(console, 'error').mockImplementation(() => {});
  Wire.refused = true;
  wire().onclose?.({ code: 1006 });
  seconds(60);
  Wire.refused = false;
  expect(refusals).toHaveBeenCalledTimes(5);
  question?.confirmFunc?.();
  seconds(0);
});

test('a server that lets the player wait counts as a failed try', () => {
  const before = Wire.all.length;
  wire().onclose?.({ code: 1006 });
  seconds(14);
  expect(Wire.all.length - before).toBe(1);
  seconds(75);
  expect([Wire.all.length - before, overlay]).toEqual([5, undefined]);
  question?.confirmFunc?.();
  seconds(0);
});

test('a login answer that names another server moves the login there', () => {
  const before = logins;
  answerLogin('ws://second:87');
  seconds(0.01);
  expect(wire().url).toBe('ws://second:87/plexo');
  expect(logins).toBe(before);
  wire().onopen?.();
  for (const useless of ['second', 'http://second:87', 'ws://second:87/path', 'ws://second:70000']) {
    answerLogin(useless);
  }
  expect(logins).toBe(before + 4);
});

test('what must not run on a stale connection waits for the next login', () => {
  const done: string[] = [];
  const later = objectMgr.Single(IDelayRunner);
  const before = Wire.all.length;
  app.hide();
  later.Enqueue(() => {
    done.push('first');
    later.Enqueue(() => done.push('third'));
  });
  later.Enqueue(() => done.push('second'));
  app.show();
  stage.frame(0);
  seconds(0.01);
  expect(Wire.all).toHaveLength(before + 1);
  stage.frame(0);
  expect(done).toEqual([]);
  wire().onopen?.();
  answerLogin();
  stage.frame(0);
  expect(done).toEqual(['first', 'second', 'third']);
});
