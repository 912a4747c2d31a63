/*
 * Handles two exchanges with the server about the reward for matches: asking for its details and
 * giving it up. Both requests contain nothing but what `headed` adds, and both replies are decoded
 * into `value` for their dealer. Only the details go further, to `IWinRepeatedlyHandler`; the
 * answer to giving up is just logged.
 */
import { headed, readReply, ToStr } from '../../connection';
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
import { IWinRepeatedlyHandler, type MatchReward } from '../offers/interfaces';
import {
  IMRewardGiveUpProto,
  IMRewardGiveUpResProto,
  IWinRepeatedlyProto,
  IWinRepeatedlyResProto,
} from './interfaces';

@bindProto(IWinRepeatedlyProto)
export class WinRepeatedlySerializabler implements ISerializable<IWinRepeatedlyProto> {
  Serialize(): Uint8Array {
    log('发送对局红包详情协议');
    return proto.ReqMatchRewardInfo.encode(headed(new proto.ReqMatchRewardInfo())).finish();
  }
}

@bindProto(IWinRepeatedlyResProto)
export class WinRepeatedlyDeserializabler implements IDeserializable<IWinRepeatedlyResProto> {
  Deserialize(body: Uint8Array): IWinRepeatedlyResProto {
    return { value: proto.AckMatchRewardInfo.decode(body) };
  }
}

@autoJoin(IWinRepeatedlyResProto)
export class WinRepeatedlyProtoDealer implements IProtoDealer<IWinRepeatedlyResProto> {
  Deal(_net: INet, { value }: IWinRepeatedlyResProto): void {
    // The text is logged before it is parsed, so a reply that is rejected below can still be found
    // in the log.
    log(`收到对局红包信息\n:${ToStr(value.jsonResp)}`);
    // If there is no readable reply, `code` is undefined, fails the comparison with 0 and the
    // handler is not called.
    const { code, data } = readReply<MatchReward>(value) ?? {};
    if (code === 0 && data) objectMgr.Single(IWinRepeatedlyHandler).onGetPacketData(data);
  }
}

@bindProto(IMRewardGiveUpProto)
export class MRewardGiveUpSend implements ISerializable<IMRewardGiveUpProto> {
  Serialize(): Uint8Array {
    return proto.ReqCancelMatchReward.encode(headed(new proto.ReqCancelMatchReward())).finish();
  }
}

@bindProto(IMRewardGiveUpResProto)
export class IMRewardGiveUpDes implements IDeserializable<IMRewardGiveUpResProto> {
  Deserialize(body: Uint8Array): IMRewardGiveUpResProto {
    return { value: proto.AckCancelMatchReward.decode(body) };
  }
}

/**
 * Nothing in the game's state changes here, whatever code the server returns.
 */
@autoJoin(IMRewardGiveUpResProto)
export class MRewardGiveUpDealer implements IProtoDealer<IMRewardGiveUpResProto> {
  Deal(_net: INet, { value }: IMRewardGiveUpResProto): void {
    log(`对局奖励取消领取返回数据:\n${ToStr(value.jsonResp)}`);
  }
}
