import { clock, type Timer } from '../../engine';
import { send } from '../../framework';
import { IEnterTableReq } from '../messages/snapshot';

/** Time within which the next reply has to arrive, in seconds. */
const REPLY_TIMEOUT = 10;

/** Requests on this connection without a reply. The server replies in their order. */
let pending = 0;
let timeout: Timer | undefined;

export function requestTable(): void {
  pending++;
  send(IEnterTableReq);
}

/**
 * To be called for every reply. `onRefused` runs after a refusal, unless a later request succeeds: the server
 * refuses a request without a table id if it has found a table in the meantime.
 */
export function tableReplied(onRefused?: () => void): void {
  pending = Math.max(0, pending - 1);
  timeout?.stop();
  if (!onRefused) return;
  if (pending > 0) timeout = clock.after(REPLY_TIMEOUT, onRefused);
  else onRefused();
}

/** To be called after a login. Requests on an earlier connection get no reply. */
export function forgetTableRequests(): void {
  pending = 0;
  timeout?.stop();
}
