import { encodes, readReply } from '../../connection/index';
import { log } from '../../engine/index';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework/index';
import { proto } from '../../protocol/index';
import { IMarquessProcesser, type MarquessData } from '../lobby/interfaces';
import { INorvikScorllReq, INorvikScorllRes } from '../settlement/interfaces';

export const NorvikScorllSerializabler = encodes(INorvikScorllReq, proto.ReqScrollMsg);
export const NorvikScorllResDeserializabler = decodes(INorvikScorllRes, body => ({
  value: proto.AckScrollMsg.decode(body),
}));

@autoJoin(INorvikScorllRes)
export class NorvikScorllDealer implements IProtoDealer<INorvikScorllRes> {
  Deal(_net: INet, { value }: INorvikScorllRes): void {
    const reply = readReply<MarquessData[]>(value);
    if (!reply) {
      console.error('服务器错误!');
      return;
    }
    log('提现弹幕', reply);
    if (reply.code === 0 && reply.data) objectMgr.Single(IMarquessProcesser).Process(reply.data);
  }
}
