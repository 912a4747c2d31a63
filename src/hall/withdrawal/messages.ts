/*
 * Pairs the withdrawal requests with their protocol ids, and the replies with theirs, for the
 * dashboard, a payout, the history, the target and the notices. Where a request has fields of its
 * own, a callback copies them into the protocol message. The decoders read nothing from a reply.
 * They wrap the protocol message under a field such as `data`, `value` or `ackMsg`, and the
 * handler of that reply type parses it.
 */
import { encodesWithHeader, ToBytes } from '../../connection';
import { decodes, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import {
  IExtractLogReqProto,
  IExtractLogResProto,
  IExtractReq,
  IExtractRes,
  IExtractTargetReq,
  IExtractTragetRes,
  IRecordExtractReq,
  IRecordExtractRes,
  IWithdrawProto,
  IWithdrawResProto,
} from './interfaces';

export const ExtractSerializabler = encodesWithHeader(IExtractReq, proto.ReqExtractDashboard);
export const ExtractDeserializabler = decodes(IExtractRes, proto.AckExtractDashboard, data => ({ data }));

export const RecordExtractSerializabler = encodesWithHeader(
  IRecordExtractReq,
  proto.ReqRecordExtract,
  (request, { extract_id, extract_type }) => {
    request.extract_id = ToBytes(extract_id);
    request.extract_type = ToBytes(extract_type);
    // Fetched from the login SDK while the message is filled, so a sender passes only `extract_id`
    // and `extract_type`.
    request.black_box = ToBytes(objectMgr.Single(ISdkLogin).GetRequestTDId());
  },
);
export const RecordExtractDeserializabler = decodes(IRecordExtractRes, proto.AckRecordExtract, data => ({
  data,
}));

export const ExtractLogReqSerializabler = encodesWithHeader(IExtractLogReqProto, proto.ReqExtractRecords);
export const ExtractLogDeserializabler = decodes(IExtractLogResProto, proto.AckExtractRecords, value => ({
  value,
}));

export const ExtractTragetSerializabler = encodesWithHeader(IExtractTargetReq, proto.ReqExtractTarget);
export const ExtractTargetDeserializabler = decodes(IExtractTragetRes, proto.AckExtractTarget, data => ({
  data,
}));

export const WithdrawSerializabler = encodesWithHeader(
  IWithdrawProto,
  proto.ReqExtractNotice,
  (request, { postion }) => {
    // The request object spells this field `postion` and the protocol message spells it
    // `position`, so it must be mapped by hand.
    request.position = ToBytes(postion);
  },
);
export const WithdrawDeserializabler = decodes(IWithdrawResProto, proto.AckExtractNotice, ackMsg => ({
  ackMsg,
}));
