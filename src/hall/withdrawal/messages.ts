import { IUserInfoProto } from '../../account/interfaces';
import {
  encodesWithHeader,
  IMoneyBus,
  type PlatformText,
  readReply,
  ToBytes,
  ToStr,
  textOf,
} from '../../connection';
import { log } from '../../engine';
import { autoJoin, Clear, decodes, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { IGuideClickExtractModel } from '../../guide/interfaces';
import { ISdkEvent, ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import { IPopUpBus, IToastBus } from '../../toolkit';
import { ILobby } from '../lobby/interfaces';
import { IMarquessProcesser } from '../marquees/interfaces';
import {
  ExtractViewPopUp,
  IExtractBarrageCtrl,
  IExtractBus,
  IExtractCollection,
  type IExtractItem,
  IExtractItemTri,
  IExtractPageBus,
  IExtractReq,
  IExtractRes,
  IExtractScrollTri,
  IExtractTargetReq,
  IRecordExtractReq,
  IRecordExtractRes,
  IRequestedTiers,
} from './interfaces';

interface Tier {
  /** In hundredths of a yuan. */
  amount: number;
  count: number;
  limit_count: number;
  extract_id?: PlatformText;
  extract_type?: PlatformText;
  status: number;
  display_content?: PlatformText;
  /** `content` is how far the player is, in percent. */
  desc?: { title?: PlatformText; head?: PlatformText; content?: number } | null;
}

interface Dashboard {
  notice?: PlatformText;
  /** Without tiers there may be no list. */
  extract_cash?: { title_dec?: PlatformText; extract_list?: Tier[] | null } | null;
}

const CASH = 1;

export const ExtractSerializabler = encodesWithHeader(IExtractReq, proto.ReqExtractDashboard);
export const ExtractDeserializabler = decodes(IExtractRes, proto.AckExtractDashboard, data => ({ data }));

/** Opens the withdrawal page with the amounts that the player can choose from. */
@autoJoin(IExtractRes)
export class ExtarctDealer implements IProtoDealer<IExtractRes> {
  Deal(_net: INet, { data: reply }: IExtractRes): void {
    objectMgr.Single(IPopUpBus).SetActiveImmediately(ExtractViewPopUp, true);
    log('提现页面返回数据:', ToStr(reply.jsonResp));
    const { notice, extract_cash } = readReply<Dashboard>(reply)?.data ?? {};
    if (extract_cash?.extract_list === undefined) return;

    const tiers = this.createItems(extract_cash.extract_list ?? []);
    log('cashList:', tiers);
    const array = tiers.filter(({ limit_count, count }) => !limit_count || count !== 0);
    const collection = { id: CASH, array };
    Clear(objectMgr.GetNewedObjects(IExtractCollection));
    objectMgr.AddToNewed(IExtractCollection, collection);
    objectMgr.Single(IExtractBus).Process(collection);

    const { cash, gold } = objectMgr.Single(ILobby);
    const page = objectMgr.Single(IExtractPageBus);
    const { title_dec } = extract_cash;
    page.Process({ cash, gold, desc: textOf(notice), cashTitle: textOf(title_dec), goldTitle: '' });
    objectMgr.Single(IExtractItemTri).Do(page.openFrom === 1 ? array[0]?.id : 0);
  }

  private createItems(list: readonly Tier[]): IExtractItem[] {
    return list.map(({ amount, desc, extract_id, extract_type, status, ...tier }, id) => ({
      ...tier,
      id,
      amount: objectMgr.Single(IMoneyBus).ToView(amount),
      title: textOf(desc?.title),
      head_desc: textOf(desc?.head),
      progress: (desc?.content ?? 0) / 100,
      extract_id: textOf(extract_id),
      extract_type: textOf(extract_type),
      canPlayAni: status === 1,
    }));
  }
}

export const RecordExtractSerializabler = encodesWithHeader(
  IRecordExtractReq,
  proto.ReqRecordExtract,
  (request, { extract_id, extract_type }) => {
    request.extract_id = ToBytes(extract_id);
    request.extract_type = ToBytes(extract_type);
    request.black_box = ToBytes(objectMgr.Single(ISdkLogin).GetRequestTDId());
  },
);
export const RecordExtractDeserializabler = decodes(IRecordExtractRes, proto.AckRecordExtract, data => ({
  data,
}));

/** The server has paid an amount out, or refuses to. */
@autoJoin(IRecordExtractRes)
export class RecordExtarctDealer implements IProtoDealer<IRecordExtractRes> {
  Deal(_net: INet, { data: reply }: IRecordExtractRes): void {
    const tier = objectMgr.Single(IRequestedTiers).next();
    const json = readReply(reply);
    if (!json) {
      console.error('提现返回错误');
      return;
    }
    const { code = -1, message = '' } = json;
    if (code === 0) this.celebrate(tier?.amount);
    else if (message) objectMgr.Single(IToastBus).Show(message);
    objectMgr.Single(ISdkEvent).cashOut(`${tier?.amount ?? ''}`, code, message);
  }

  /** Without an amount there is nothing to announce. */
  private celebrate(amount?: number): void {
    if (amount !== undefined) {
      const { nickName = '' } = objectMgr.Single(ILobby);
      const desc = `${nickName}成功提现${amount}元`;
      objectMgr.Single(IMarquessProcesser).addMarquessData({ head: '', desc });
      objectMgr.Single(IExtractBarrageCtrl).onSelfExtractSuc(amount);
    }
    objectMgr.Single(IExtractScrollTri).playToastAni();
    send(IUserInfoProto);
    send(IExtractReq);
    send(IExtractTargetReq);
    objectMgr.Single(IGuideClickExtractModel).isExtractSuccess = true;
  }
}
