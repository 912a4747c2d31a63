import { type Class, clock, type Timer } from '../engine';
import { type ASocket, codeOf, getTypeName, type INet, type IProto } from '../framework';

/** Seconds after which a reply counts as lost. */
const TIMEOUT = 15;

interface Wait {
  readonly name: string;
  /** Number of requests on the current connection that have no reply yet. */
  unanswered: number;
  /** Number of times in a row that a reply has been lost. */
  losses: number;
  readonly react: (losses: number) => void;
  timeout?: Timer;
}

/** All requests that need a reply, by message code. */
const waits = new Map<number, Wait>();

const waitFor = (request: Class<IProto>) => waits.get(codeOf(request).value);

/**
 * Calls `react` if a request of this type goes unanswered even though the connection stays open. `losses` tells
 * how many times in a row this has happened. Several types count as a single question to the server.
 */
export function onLostReply(request: Class<IProto> | Class<IProto>[], react: (losses: number) => void): void {
  const types = [request].flat();
  const wait = { name: types.map(getTypeName).join(' or '), unanswered: 0, losses: 0, react };
  for (const type of types) waits.set(codeOf(type).value, wait);
}

/**
 * Whether a request of this type has no reply yet. Only works for requests with an `onLostReply`. In the handler
 * of a reply, the result is true if a later request is still waiting for its own reply.
 */
export const isAwaited = (request: Class<IProto>): boolean => !!waitFor(request)?.unanswered;

/**
 * Gives the server `seconds` from now to reply to a request. If the handler of an unusable reply calls this
 * function, the request counts as unanswered again.
 */
export function awaitReply(request: Class<IProto>, seconds = TIMEOUT): void {
  const wait = waitFor(request);
  if (wait) start(wait, Math.max(wait.unanswered, 1), seconds);
}

/** Waits for the replies to all requests that were registered with `onLostReply`. */
export function watchReplies(net: INet, socket: ASocket): void {
  const { serializableContainer: codecs } = net.serializer;
  codecs.Foreach((type, codec) => {
    const wait = waits.get(type.value);
    if (!wait) return;
    codecs.SetDealer(type, {
      Serialize: request => {
        if (net.isConnected) start(wait, wait.unanswered + 1);
        return codec.Serialize(request);
      },
    });
  });
  const { protoDispacher: dealers } = net;
  dealers.Foreach((type, dealer) => {
    const wait = waits.get(type.value);
    if (!wait) return;
    dealers.SetDealer(type, {
      Deal: (from, reply) => {
        if (--wait.unanswered <= 0) stop(wait);
        dealer.Deal(from, reply);
        if (!wait.unanswered) wait.losses = 0;
      },
    });
  });
  // The server does not reply to requests from a closed connection. After the next login, the client requests
  // the current state anyway.
  socket.onClose.Add(() => {
    for (const wait of waits.values()) stop(wait);
  });
}

function start(wait: Wait, unanswered: number, seconds = TIMEOUT): void {
  stop(wait);
  wait.unanswered = unanswered;
  wait.timeout = clock.limit(seconds, () => {
    stop(wait);
    console.warn(`no usable reply to ${wait.name}`);
    wait.react(++wait.losses);
  });
}

function stop(wait: Wait): void {
  wait.timeout?.stop();
  wait.unanswered = 0;
}
