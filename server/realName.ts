import type { proto } from '../src/protocol';
import { text } from './frames';
import type { Answer } from './replies';

/** Whether anybody is asked for his real name, and whether this player still has to give it: here nobody is. */
export const asksRealNames = (): Answer => ({ ysdk_flag: false });
export const needsRealName = (): Answer => ({ need_verify: false });

/** Every name goes with every number of the right length. */
export function checkRealName(request: proto.ReqVerifyIdentity): Answer {
  const isGood = text(request.id_number).length === 18 && request.name.length > 0;
  request.id_number = request.name = new Uint8Array(); // nor may the list of what was heard keep them
  return isGood ? {} : '实名信息有误';
}
