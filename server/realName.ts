import type { proto } from '../src/protocol';
import { text } from './frames';
import type { Outcome } from './replies';

// This server asks nobody for their real name, but accepts it.

export const asksRealNames = (): Outcome => ({ ysdk_flag: false });
export const needsRealName = (): Outcome => ({ need_verify: false });

/** Accepts any name with an ID number of the right length. */
export function checkRealName(request: proto.ReqVerifyIdentity): Outcome {
  const isValid = text(request.id_number).length === 18 && request.name.length > 0;
  request.id_number = request.name = new Uint8Array(); // keeps them out of the request history
  return isValid ? {} : '实名信息有误';
}
