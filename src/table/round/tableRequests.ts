import { onLostReply } from '../../connection';
import { clock, type Timer } from '../../engine';
import { send } from '../../framework';
import { IEnterTableReq } from '../messages/snapshot';

/** Timeout for pending requests, in seconds. */
const REPLY_TIMEOUT = 10;

/** Number of requests on the current connection that have no reply yet. */
let pending = 0;
let timeout: Timer | undefined;
/** Runs the next step of a player who is rejoining a round. Undefined if no step is waiting. */
let rejoining: Timer | undefined;

const sendRequest = () => send(IEnterTableReq);

export function requestTable(): void {
  pending++;
  sendRequest();
}

onLostReply(IEnterTableReq, sendRequest);

/** Must be called for every reply. Pass `onRefused` if the server has rejected the request. */
export function tableReplied(onRefused?: () => void): void {
  pending = Math.max(0, pending - 1);
  timeout?.stop();
  if (!onRefused) return;
  // The server may still accept one of the pending requests.
  if (pending > 0) timeout = clock.after(REPLY_TIMEOUT, onRefused);
  else onRefused();
}

/** Calls `step` after a delay, unless the client logs in again first. Each login starts its own steps. */
export function rejoinAfter(seconds: number, step: () => void): Timer {
  rejoining = clock.after(seconds, () => {
    rejoining = undefined;
    step();
  });
  return rejoining;
}

export const isRejoining = () => rejoining !== undefined;

/**
 * Must be called after every login, because requests sent on an earlier connection will never get a reply.
 */
export function forgetTableRequests(): void {
  pending = 0;
  timeout?.stop();
  rejoining?.stop();
  rejoining = undefined;
}
