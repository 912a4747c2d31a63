/*
 * Translates reward claims between the client's messages and the protocol. An outgoing claim also
 * takes in the advertisement data and two values from the host; a reply is passed on whole, under
 * `value`.
 */
import { encodesWithHeader, ToBytes, textOf } from '../../connection';
import { decodes, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { IAuxiliaryProto, IAuxiliaryResProto, IVideoAdInfoSeter } from './interfaces';

export const AuxiliarySerializabler = encodesWithHeader(
  IAuxiliaryProto,
  proto.ReqAuxiliaryReward,
  (request, { type, ad_type, auxiliary_sub_id }) => {
    const host = objectMgr.Single(ISdkLogin);
    objectMgr.Single(IVideoAdInfoSeter).Set(request);
    request.auxiliary_type = type;
    request.auxiliary_sub_id = ToBytes(auxiliary_sub_id);
    // The offer's id may be a number, so it becomes text first: 7 is sent as the bytes of "7".
    request.ad_type = ToBytes(textOf(ad_type));
    request.black_box = ToBytes(host.GetRequestTDId());
    request.dev_token = ToBytes(host.GetHSDid());
  },
);
export const AuxiliaryDeserializabler = decodes(IAuxiliaryResProto, proto.AckAuxiliaryReward, value => ({
  value,
}));
