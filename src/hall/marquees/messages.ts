/*
 * Requests marquee messages from the server and passes the reply on. The request is encoded with a
 * header, the reply is decoded into `value`, and the dealer reads its JSON, turns both fields of
 * each message into text and gives the list to `IMarquessProcesser`.
 */
import { encodesWithHeader, type PlatformText, readReply, textOf } from '../../connection';
import { log } from '../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IMarquessProcesser, INorvikScorllReq, INorvikScorllRes, type MarquessData } from './interfaces';

export const NorvikScorllSerializabler = encodesWithHeader(INorvikScorllReq, proto.ReqScrollMsg);
export const NorvikScorllResDeserializabler = decodes(INorvikScorllRes, proto.AckScrollMsg, value => ({
  value,
}));

@autoJoin(INorvikScorllRes)
export class NorvikScorllDealer implements IProtoDealer<INorvikScorllRes> {
  Deal(_net: INet, { value }: INorvikScorllRes): void {
    const reply = readReply<{ [K in keyof MarquessData]?: PlatformText }[] | null>(value);
    if (!reply) {
      console.error('服务器错误!');
      return;
    }
    log('提现弹幕', reply);
    // A failed request or a reply without a list leaves the marquees as they are.
    if (reply.code !== 0 || !Array.isArray(reply.data)) return;
    const messages = reply.data.map(({ head, desc }) => ({ head: textOf(head), desc: textOf(desc) }));
    objectMgr.Single(IMarquessProcesser).Process(messages);
  }
}
