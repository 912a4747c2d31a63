import { encodesWithHeader, type PlatformText, readReply, ToBytes, ToStr, textOf } from '../../connection';
import { log } from '../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import {
  ITurnTableModel,
  ITurnTableProto,
  ITurnTableResProto,
  ITurnTableUIBus,
  ITurnTableUIView,
} from './interfaces';

/** The prizes in the order of the wheel, and the one that the server has chosen. */
interface Wheel {
  ad_type?: PlatformText;
  win_id?: PlatformText;
  list?: { reward_type: number; id: PlatformText; desc?: PlatformText }[] | null;
}

export const TurnTableSerializabler = encodesWithHeader(ITurnTableProto, proto.ReqTurntableInfo, request => {
  log('请求转盘数据');
  request.black_box = ToBytes(objectMgr.Single(ISdkLogin).GetRequestTDId());
});
export const TurnTableDeserializabler = decodes(ITurnTableResProto, proto.AckTurntableInfo, value => ({
  value,
}));

@autoJoin(ITurnTableResProto)
export class TurnTableProtoDealer implements IProtoDealer<ITurnTableResProto> {
  Deal(_net: INet, { value }: ITurnTableResProto): void {
    log('收到服务转盘数据:', ToStr(value.jsonResp));
    const { ad_type, win_id, list } = readReply<Wheel>(value)?.data ?? {};
    if (!list) return;
    const model = objectMgr.Single(ITurnTableModel);
    model.ad_type = textOf(ad_type);
    const prizes = list.map(prize => ({ ...prize, id: textOf(prize.id), desc: textOf(prize.desc) }));
    model.rewardItemList = prizes;
    // What is not on the wheel cannot be won: without a prize the player watches no video.
    model.winId = prizes.find(({ id }) => id === textOf(win_id))?.id;
    const views = objectMgr.GetNewedObjects(ITurnTableUIView);
    log('转盘获取到的窗口数量:', views.length);
    for (const view of views) {
      view.resetLabelColor();
      objectMgr.Single(ITurnTableUIBus).Process(view);
    }
  }
}
