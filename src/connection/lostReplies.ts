import { type Class, clock, type Timer } from '../engine';
import { type ASocket, codeOf, type INet, type IProto } from '../framework';

/** Seconds after which a reply counts as lost. */
const TIMEOUT = 15;

const reactions = new Map<number, () => void>();
/** The requests on the current connection that have no reply yet, by message code. */
const unanswered = new Map<number, { count: number; timeout: Timer }>();

/** Calls `react` if a request of this type goes unanswered even though the connection stays open. */
export function onLostReply(request: Class<IProto>, react: () => void): void {
  reactions.set(codeOf(request).value, react);
}

/**
 * Whether a request of this type has no reply yet. Only works for requests with an `onLostReply`. In the handler
 * of a reply, the result is true if a later request is still waiting for its own reply.
 */
export const isAwaited = (request: Class<IProto>): boolean => unanswered.has(codeOf(request).value);

/** Waits for the replies to all requests that were registered with `onLostReply`. */
export function watchReplies(net: INet, socket: ASocket): void {
  const { serializableContainer: codecs } = net.serializer;
  codecs.Foreach((type, codec) => {
    if (!reactions.has(type.value)) return;
    codecs.SetDealer(type, {
      Serialize: request => {
        if (net.isConnected) expectReply(type.value);
        return codec.Serialize(request);
      },
    });
  });
  const { protoDispacher: dealers } = net;
  dealers.Foreach((type, dealer) => {
    if (!reactions.has(type.value)) return;
    dealers.SetDealer(type, {
      Deal: (from, reply) => {
        replied(type.value);
        dealer.Deal(from, reply);
      },
    });
  });
  // The server does not reply to requests from a closed connection. After the next login, the client requests
  // the current state anyway.
  socket.onClose.Add(() => {
    for (const code of unanswered.keys()) forget(code);
  });
}

function expectReply(code: number): void {
  const { count = 0, timeout } = unanswered.get(code) ?? {};
  timeout?.stop();
  const onTimeout = () => {
    console.warn(`no reply to message 0x${code.toString(16)} within ${TIMEOUT} s`);
    forget(code);
    reactions.get(code)?.();
  };
  unanswered.set(code, { count: count + 1, timeout: clock.after(TIMEOUT, onTimeout) });
}

function replied(code: number): void {
  const requests = unanswered.get(code);
  if (requests && --requests.count === 0) forget(code);
}

function forget(code: number): void {
  unanswered.get(code)?.timeout.stop();
  unanswered.delete(code);
}
