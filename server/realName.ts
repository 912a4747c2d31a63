import type { proto } from '../src/protocol';
import { text } from './frames';
import type { Outcome } from './replies';

// On this server, players do not have to enter their real name.

export const asksRealNames = (): Outcome => ({ ysdk_flag: false });
export const needsRealName = (): Outcome => ({ need_verify: false });

/** Accepts any name with an ID number of the right length. */
export function checkRealName(request: proto.ReqVerifyIdentity): Outcome {
  const isValid = text(request.id_number).length === 18 && request.name.length > 0;
  request.id_number = request.name = new Uint8Array(); // keeps personal data out of the stored requests
  return isValid ? {} : '实名信息有误';
}
