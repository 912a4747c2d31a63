/*
 * Drives a connection through a fake socket, from raw bytes to handlers and back. Loading the file
 * registers one request and reply pair under code 7, with a serializer for the request, a
 * deserializer for the reply, and handlers for the reply, for opening and for closing. The
 * connections in these tests share those registrations. Handlers write to `events`, which is
 * emptied before each test, and the tests compare that log and the recorded frames with what they
 * expect.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Web_Socket } from '../../connection/socket';
import {
  autoJoin,
  bindProto,
  IClose,
  type ICoding,
  IConnect,
  type IDeserializable,
  type INet,
  IProto,
  type IProtoDealer,
  type IProtoDealer_Internal,
  type ISerializable,
  type ISerializable_Internal,
  NativeProto,
  Net,
  NetMgr,
  ProtoType,
  protoRef,
  protoType,
  SharedKey,
  ShareProtoDispacher,
} from '..';

/** A frame consists of one byte for the message code, followed by the message body. */
class ByteCoding implements ICoding {
  Encode({ type, data = new Uint8Array() }: NativeProto): Uint8Array<ArrayBuffer> {
    return new Uint8Array([type.value, ...data]);
  }
  Decode(data: Uint8Array): NativeProto {
    return new NativeProto(new ProtoType(data[0]!), data.subarray(1));
  }
}

/**
 * Records what is sent and whether it was closed. No event fires by itself: `close` does not call
 * `onclose`, so a test chooses when, and in which order, a socket reports.
 */
class FakeSocket {
  static all: FakeSocket[] = [];
  binaryType = '';
  sent: unknown[] = [];
  closed = false;
  onopen?: () => void;
  onmessage?: (event: { data: unknown }) => void;
  onclose?: (event: { code: number }) => void;
  onerror?: () => void;
  constructor(readonly url: string) {
    FakeSocket.all.push(this);
  }
  send(data: unknown): void {
    this.sent.push(data);
  }
  close(): void {
    this.closed = true;
  }
  receive(...bytes: number[]): void {
    this.onmessage?.({ data: new Uint8Array(bytes).buffer });
  }
}

const events: unknown[] = [];

@protoType(7)
class IEchoReq extends IProto {
  count!: number;
}

@protoRef(IEchoReq)
class IEchoRes extends IProto {
  count!: number;
}

// Request and reply share code 7, but serializers and deserializers are held separately, so the
// two codecs do not collide.
bindProto(IEchoReq)(
  class implements ISerializable<IEchoReq> {
    Serialize(proto?: IEchoReq): Uint8Array {
      return new Uint8Array([proto?.count ?? 0]);
    }
  },
);

bindProto(IEchoRes)(
  class implements IDeserializable<IEchoRes> {
    Deserialize(data: Uint8Array): IEchoRes {
      if (!data.length) throw new Error('no count');
      return { count: data[0]! };
    }
  },
);

@autoJoin(IEchoRes)
class EchoDealer implements IProtoDealer<IEchoRes> {
  Deal(net: INet, proto: IEchoRes): void {
    events.push(proto.count);
    // Counts down and stops at 1: a received 3 sends 2, while a received 1 sends nothing.
    if (proto.count > 1) net.Send(IEchoReq, { count: proto.count - 1 });
  }
}

autoJoin(IConnect)(
  class implements IProtoDealer_Internal {
    Deal(net: INet): void {
      events.push('open');
      net.Send(IEchoReq);
    }
  },
);

autoJoin(IClose)(
  class implements IProtoDealer<IClose> {
    Deal(_net: INet, proto: IClose): void {
      events.push(proto.code);
    }
  },
);

beforeEach(() => {
  events.length = 0;
});

const connect = () => {
  FakeSocket.all = [];
  const net = new Net(
    new Web_Socket(FakeSocket as unknown as new (url: string) => WebSocket),
    new ByteCoding(),
  );
  net.Send(IConnect, { ip: 'ws://table', port: 86 });
  return { net, socket: FakeSocket.all[0]! };
};

test('messages are still received after a malformed message', () => {
  const [warn, error] = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')].map(spy =>
    spy.mockReset().mockImplementation(() => {}),
  );
  const { net, socket } = connect();
  expect(socket.url).toBe('ws://table:86');
  net.Send(IEchoReq, { count: 9 });
  expect(socket.sent).toEqual([]);
  expect(warn).toHaveBeenLastCalledWith('message dropped: the socket is not open');

  socket.onopen?.();
  socket.receive(7);
  socket.receive(7, 3);
  socket.receive(8);
  socket.onmessage?.({ data: 'text' });
  // The open handler sends without data, which gives count 0 and the frame 7, 0. The reply 3 is
  // answered with 7, 2. The request with count 9 is absent because it was dropped before the
  // socket opened.
  expect(socket.sent).toEqual([new Uint8Array([7, 0]), new Uint8Array([7, 2])]);
  expect(events).toEqual(['open', 3]);
  expect(error).toHaveBeenCalledOnce();
  expect(warn!.mock.calls.slice(1)).toEqual([
    ['msg id = 8 not be deserialize,please check you code'],
    ['not found dealer proto = Proto id = 8'],
    ['text message dropped'],
  ]);
});

test('a reopened connection ignores events from its previous socket', () => {
  const { net, socket } = connect();
  const reconnect = () => net.Send(IConnect, { ip: 'ws://other', port: 1 });
  reconnect();
  expect(socket.closed).toBe(true);
  // The first socket has been replaced by now, so its code 1006 must not reach the close handler.
  socket.onclose?.({ code: 1006 });
  const second = FakeSocket.all[1]!;
  second.onopen?.();
  reconnect();
  expect(FakeSocket.all).toHaveLength(2);

  net.Send(IClose);
  expect(second.closed).toBe(true);
  second.onclose?.({ code: 1000 });
  reconnect();
  FakeSocket.all[2]!.onerror?.();
  // The error was already reported as -1, so the close that follows it adds no event.
  FakeSocket.all[2]!.onclose?.({ code: 1006 });
  expect(events).toEqual(['open', 1000, -1]);
});

test('a message code cannot have a second codec or handler', () => {
  @protoType(9)
  class IPing extends IProto {}
  @bindProto(IPing)
  class Writer implements ISerializable_Internal {
    Serialize(): undefined {}
  }
  class Both extends Writer implements IDeserializable {
    Deserialize(): undefined {}
  }
  // `Both` inherits `Serialize`, so it counts as a serializer too. The check for a free serializer
  // comes first, which is why its deserializer is not registered either.
  expect(() => bindProto(IPing)(Both)).toThrow(/type 9 allready exit$/);
  expect(
    ShareProtoDispacher.GetSingleContainer(SharedKey.shareIDeserializable).FindDealer(new ProtoType(9)),
  ).toBeUndefined();
  // The request class resolves to code 7, which `EchoDealer` already holds through the reply
  // class.
  expect(() => autoJoin(IEchoReq)(EchoDealer)).toThrow(/type 7 allready exit$/);
});

test('a message handler can be wrapped more than once', () => {
  const { net, socket } = connect();
  for (const name of ['inner', 'outer']) {
    // Each pass wraps the handler that the previous pass left in place, so the wrapper added last
    // runs first.
    net.protoDispacher.Foreach((type, dealer) =>
      net.protoDispacher.SetDealer(type, {
        Deal(from, proto) {
          events.push(name);
          dealer.Deal(from, proto);
        },
      }),
    );
  }
  socket.receive(7, 1);
  // The wrappers belong to the first connection only; this new one reaches the shared handler
  // directly and adds just the final 1.
  connect().socket.receive(7, 1);
  expect(events).toEqual(['outer', 'inner', 1, 1]);
});

test('two connections cannot have the same name', () => {
  const { net } = connect();
  // Holds only as long as no earlier test in this file adds a connection under the default name.
  expect(NetMgr.GetNet()).toBeUndefined();
  NetMgr.AddNet({ net });
  expect(() => NetMgr.AddNet({ net: connect().net })).toThrow('__defaultnet allready exit');
  expect(NetMgr.GetNet()).toBe(net);
});
