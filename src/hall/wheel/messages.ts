/*
 * Prepares the wheel request, which carries the id from `ISdkLogin` as bytes in `black_box`, and
 * wraps the decoded reply as `{ value }`, the shape that `TurnTableProtoDealer` takes apart.
 */
import { encodesWithHeader, ToBytes } from '../../connection';
import { log } from '../../engine';
import { decodes, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { ITurnTableProto, ITurnTableResProto } from './interfaces';

export const TurnTableSerializabler = encodesWithHeader(ITurnTableProto, proto.ReqTurntableInfo, request => {
  log('请求转盘数据');
  request.black_box = ToBytes(objectMgr.Single(ISdkLogin).GetRequestTDId());
});
export const TurnTableDeserializabler = decodes(ITurnTableResProto, proto.AckTurntableInfo, value => ({
  value,
}));
