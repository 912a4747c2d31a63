import { onLostReply } from '../../connection';
import { clock, type Timer } from '../../engine';
import { send } from '../../framework';
import { IEnterTableReq } from '../messages/snapshot';

/** Maximum time to wait for the next reply, in seconds. */
const REPLY_TIMEOUT = 10;

/** Number of requests on this connection that have no reply yet. The replies arrive in order. */
let pending = 0;
let timeout: Timer | undefined;

export function requestTable(): void {
  pending++;
  send(IEnterTableReq);
}

// Not counted again, because the lost reply is still counted.
onLostReply(IEnterTableReq, () => send(IEnterTableReq));

/**
 * Must be called for every reply. If the server has rejected the request, pass `onRefused`. It is called only
 * if later requests fail as well. They may succeed, because the server may have assigned a table since then.
 */
export function tableReplied(onRefused?: () => void): void {
  pending = Math.max(0, pending - 1);
  timeout?.stop();
  if (!onRefused) return;
  if (pending > 0) timeout = clock.after(REPLY_TIMEOUT, onRefused);
  else onRefused();
}

/** Must be called after a login, because requests on an earlier connection get no reply. */
export function forgetTableRequests(): void {
  pending = 0;
  timeout?.stop();
}
