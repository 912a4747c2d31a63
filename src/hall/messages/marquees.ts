/*
 * Exchanges marquee messages with the server. The request contains nothing but what `headed` adds;
 * the reply is kept whole in `value` until the dealer reads its JSON and hands the messages to
 * `IMarquessProcesser`.
 */
import { headed, readReply } from '../../connection';
import { log } from '../../engine';
import {
  autoJoin,
  bindProto,
  type IDeserializable,
  type INet,
  type IProtoDealer,
  type ISerializable,
  objectMgr,
} from '../../framework';
import { proto } from '../../protocol';
import { IMarquessProcesser, type MarquessData } from '../services/interfaces';
import { INorvikScorllReq, INorvikScorllRes } from './interfaces';

@bindProto(INorvikScorllReq)
export class NorvikScorllSerializabler implements ISerializable<INorvikScorllReq> {
  Serialize(): Uint8Array {
    return proto.ReqScrollMsg.encode(headed(new proto.ReqScrollMsg())).finish();
  }
}

@bindProto(INorvikScorllRes)
export class NorvikScorllResDeserializabler implements IDeserializable<INorvikScorllRes> {
  Deserialize(body: Uint8Array): INorvikScorllRes {
    return { value: proto.AckScrollMsg.decode(body) };
  }
}

@autoJoin(INorvikScorllRes)
export class NorvikScorllDealer implements IProtoDealer<INorvikScorllRes> {
  Deal(_net: INet, { value }: INorvikScorllRes): void {
    const reply = readReply<MarquessData[]>(value);
    if (!reply) {
      console.error('服务器错误!');
      return;
    }
    log('提现弹幕', reply);
    // The messages are passed on unchanged, without a check of their fields. An empty list is
    // passed on too, while a nonzero code or missing data ends here with only the log entry.
    if (reply.code === 0 && reply.data) objectMgr.Single(IMarquessProcesser).Process(reply.data);
  }
}
