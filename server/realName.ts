import type { proto } from '../src/protocol';
import { text } from './messages';
import type { Answer } from './platform';

/** Nobody has to give his real name before he plays. */
export const needsRealName = (): Answer => ({ need_verify: false });

/** Every name goes with every number of the right length. */
export function checkRealName(request: proto.ReqVerifyIdentity): Answer {
  const isGood = text(request.id_number).length === 18 && request.name.length > 0;
  request.id_number = request.name = new Uint8Array(); // nor may the list of what was heard keep them
  return isGood ? {} : '实名信息有误';
}
