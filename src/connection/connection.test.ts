/*
 * Runs the connection code against a fake WebSocket and a fake clock. The module binds fakes for
 * the interfaces that the connection needs, then loads the scenes, which opens the socket that the
 * first test checks. Frames pass through the real `GameCoding` in both directions, while the fakes
 * record the overlay, the dialog and the logins. Sockets and timers persist between tests, so the
 * order matters: the first two tests count sockets absolutely, the later ones relative to an
 * earlier count.
 */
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
import { IAutoLoginResProto, INetDectorater, IRedirectedLogin } from './interfaces';

const coding = new GameCoding();
/**
 * Advances the fake clock and runs the timers that fall due. `seconds(0)` runs those without a
 * delay, such as the first attempt to reconnect.
 */
const seconds = (count: number) => vi.advanceTimersByTime(count * 1000);

/** A fake WebSocket. `all` contains every socket that the client has opened. The last one is in use. */
class FakeSocket {
  static all: FakeSocket[] = [];
  static refused = false;
  sent: number[] = [];
  onopen?: () => void;
  onmessage?: (event: { data: ArrayBuffer }) => void;
  onclose?: (event: { code: number }) => void;

  constructor(readonly url: string) {
    // Throws before the push, so a refused attempt adds nothing to `all`, and `socket()` still
    // returns the previous socket.
    if (FakeSocket.refused) throw new SyntaxError('refused');
    FakeSocket.all.push(this);
  }
  send(frame: Uint8Array): void {
    this.sent.push(coding.Decode(frame).type.value);
  }
  /** Does not call `onclose`, because browsers delay this event if the connection is dead. */
  close(): void {}
  receive(code: number, body: Uint8Array): void {
    this.onmessage?.({ data: coding.Encode(new NativeProto(new ProtoType(code), body)).buffer });
  }
}
const socket = () => FakeSocket.all.at(-1)!;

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
    hide(): void {
      question = undefined;
    }
  },
);
objectMgr.BindInterfaceImpl(
  IRedirectedLogin,
  class {
    Keep(): void {}
  },
);
bindProto(IAutoLoginResProto)(
  class implements IDeserializable<IAutoLoginResProto> {
    Deserialize(body: Uint8Array): IAutoLoginResProto {
      return { valur: proto.AckAutoLogin.decode(body) };
    }
  },
);
// Ends a reconnection and releases the queued callbacks, as `WeChatLoginProtoDealer` does after a
// successful login. It has to be registered before the login scene loads, because `NetInitor` only
// wraps a dealer that it finds then.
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
  socket().receive(
    proto.AckAutoLogin.code,
    proto.AckAutoLogin.encode({ serverUrl: ToBytes(serverUrl) }).finish(),
  );

vi.useFakeTimers();
vi.stubGlobal('WebSocket', FakeSocket);
vi.spyOn(console, 'warn').mockImplementation(() => {});
settings.servers = [{ ip: 'ws://first', port: 86 }];
new ReconnectBusBinder().Bind();
stage.scenes({
  loadingScene: prefab({ name: '', children: [{ name: 'net', with: [part(NetInitor)] }] }),
  main: prefab({ name: '', children: [{ name: 'late', with: [part(DelayExcuter)] }] }),
});
// Loading the login scene twice lets the first test prove that only one socket opens. The loop
// ends in `main`, because the hide and show listeners do nothing in the login scene.
for (const scene of ['loadingScene', 'loadingScene', 'main']) {
  stage.load(scene);
  stage.frame(0);
}

// Opens the newest socket and logs in. Several tests end by confirming the dialog and calling
// `seconds(0)`, which leaves a new socket for this step.
beforeEach(() => {
  socket().onopen?.();
  answerLogin();
});

test('the game opens a single connection to the configured server', () => {
  expect(FakeSocket.all.map(each => each.url)).toEqual(['ws://first:86/plexo']);
});

test('the client reconnects whenever two heartbeats go unanswered', () => {
  const heartbeat = objectMgr.Single(IHeartbeat);
  heartbeat.Start(20);
  seconds(15);
  heartbeat.Start(20);
  // The second `Start` has reset the count. With rounding errors, 100 ticks of 0.2 add up to
  // slightly less than 20, so the heartbeat leaves at tick 101, after 20.2 seconds.
  seconds(20.1);
  expect(socket().sent).toEqual([]);
  seconds(0.1);
  expect(socket().sent).toEqual([proto.Heartbeat.code]);
  // The second heartbeat leaves at 40.4 seconds, and the reply 19 seconds later clears both. Two
  // more follow, 20.2 and 40.4 seconds after the reply. The connection closes at 60.6, between the
  // next two checks.
  seconds(20.2 + 19);
  heartbeat.OnHeart(1);
  seconds(60.5);
  expect(socket().sent).toHaveLength(4);
  expect(FakeSocket.all).toHaveLength(1);
  seconds(0.2);
  expect(FakeSocket.all).toHaveLength(2);
  socket().onopen?.();
  seconds(300);
  expect(socket().sent).toEqual([]);
  answerLogin();
  heartbeat.Start(20);
  seconds(61);
  expect(FakeSocket.all).toHaveLength(3);
});

test('after five failed attempts to reconnect, a dialog lets the player try again', () => {
  const close = () => socket().onclose?.({ code: 1006 });
  // Must not be called above the declaration of `before`, where it would throw.
  const attempts = () => FakeSocket.all.length - before;
  // The text of an earlier dialog must not appear again.
  objectMgr.Single(IReconnect).GiveUp('账号已在别处登录');
  expect(question?.content).toBe('账号已在别处登录');
  question?.confirmFunc?.();
  seconds(0);
  socket().onopen?.();
  answerLogin();
  const before = FakeSocket.all.length;
  close();
  expect(overlay).toBe('正在重连中，请稍后...');
  // The five attempts wait 0, 1, 2, 3 and 4 seconds after the preceding failure. Checking one
  // millisecond early proves that none starts too soon.
  for (let delay = 0; delay < 5; delay++) {
    if (delay) seconds(delay - 0.001);
    expect(attempts()).toBe(delay);
    seconds(0.001);
    expect(attempts()).toBe(delay + 1);
    close();
  }
  expect(overlay).toBeUndefined();
  expect(question).toMatchObject({ content: '重新连接失败', canCancel: false });
  seconds(60);
  expect(attempts()).toBe(5);

  question?.confirmFunc?.();
  expect(overlay).toBeDefined();
  seconds(0);
  expect(attempts()).toBe(6);
  socket().onopen?.();
  answerLogin();
  question?.confirmFunc?.(); // has no effect on an open connection
  expect(overlay).toBeUndefined();
  expect(objectMgr.Single(IReconnect).isRun).toBe(false);
});

/** Closes the connection, and lets the given number of attempts to reconnect fail. */
function fail(attempts: number): void {
  // The first close ends the open connection, so there is one close more than failed attempts.
  // With 5, the last close makes the client give up. With 4, the fifth attempt has started and is
  // still pending when the loop ends.
  for (let attempt = 0; attempt <= attempts; attempt++) {
    socket().onclose?.({ code: 1006 });
    seconds(attempt + 0.001);
  }
}

function comeBack(): void {
  app.hide();
  app.show();
  seconds(0.001);
}

test.each([
  ['the player returns', 5, comeBack],
  ['the player returns during the last attempt', 4, comeBack],
  ['the device has a network again', 5, app.online],
])('a reconnection that has given up starts again when %s', (_, failures, event) => {
  fail(failures);
  const before = FakeSocket.all.length;
  event();
  seconds(0.001);
  expect([FakeSocket.all.length - before, question, overlay]).toEqual([
    1,
    undefined,
    '正在重连中，请稍后...',
  ]);
});

test('the client does not log out another phone on which the player is playing now', () => {
  fail(5);
  const before = FakeSocket.all.length;
  app.hide();
  // A network that returns while the game is hidden starts no attempt, but showing the game does.
  // After `GiveUp` neither may, so the total stays at one new socket.
  app.online();
  seconds(1);
  expect(FakeSocket.all).toHaveLength(before);
  app.show();
  seconds(0.001);
  objectMgr.Single(IReconnect).GiveUp('账号已在别处登录');
  comeBack();
  app.online();
  seconds(1);
  expect([FakeSocket.all.length - before, question?.content]).toEqual([1, '账号已在别处登录']);
  question?.confirmFunc?.();
  seconds(0);
});

test('an attempt to connect fails if the browser rejects the address', () => {
  const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
  FakeSocket.refused = true;
  socket().onclose?.({ code: 1006 });
  seconds(60);
  FakeSocket.refused = false;
  expect(errors).toHaveBeenCalledTimes(5);
  question?.confirmFunc?.();
  seconds(0);
});

test('an attempt to connect fails if the socket does not open in time', () => {
  const before = FakeSocket.all.length;
  socket().onclose?.({ code: 1006 });
  // The fake socket reports nothing, so the client itself has to end each attempt. The pauses
  // between five attempts add up to 10 seconds. A limit of 15 seconds, for example, would end the
  // fifth at 5 * 15 + 10 = 85, within the 89 seconds that pass here.
  seconds(14);
  expect(FakeSocket.all.length - before).toBe(1);
  seconds(75);
  expect([FakeSocket.all.length - before, overlay]).toEqual([5, undefined]);
  question?.confirmFunc?.();
  seconds(0);
});

test('if the login reply contains the address of another server, the client connects to that server', () => {
  const before = logins;
  answerLogin('ws://second:87');
  seconds(0.01);
  expect(socket().url).toBe('ws://second:87/plexo');
  expect(logins).toBe(before);
  socket().onopen?.();
  fail(5);
  expect(socket().url).toBe('ws://second:87/plexo');
  question?.confirmFunc?.(); // this server may have been shut down for good
  seconds(0);
  expect(socket().url).toBe('ws://first:86/plexo');
  socket().onopen?.();
  // No scheme, a wrong scheme, a path, and a port above 65535. Each reply has to reach the dealer
  // as an ordinary login, hence four more logins.
  for (const invalid of ['second', 'http://second:87', 'ws://second:87/path', 'ws://second:70000']) {
    answerLogin(invalid);
  }
  expect(logins).toBe(before + 4);
});

test('when the game returns from the background, queued callbacks wait for the next login', () => {
  const called: string[] = [];
  const later = objectMgr.Single(IDelayRunner);
  const before = FakeSocket.all.length;
  app.hide();
  // Enqueues another callback while `Run` empties the queue. `Run` continues until nothing is
  // left, so the third runs in the same frame, after the second.
  later.Enqueue(() => {
    called.push('first');
    later.Enqueue(() => called.push('third'));
  });
  later.Enqueue(() => called.push('second'));
  app.show();
  stage.frame(0);
  seconds(0.01);
  expect(FakeSocket.all).toHaveLength(before + 1);
  stage.frame(0);
  expect(called).toEqual([]);
  socket().onopen?.();
  answerLogin();
  stage.frame(0);
  expect(called).toEqual(['first', 'second', 'third']);
});
