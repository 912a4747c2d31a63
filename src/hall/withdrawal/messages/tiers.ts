/*
 * Requests the withdrawal dashboard and fills the page from the reply. The handler opens the
 * popup, turns the tiers into items, drops those that are used up, and registers the rest as the
 * current collection. After that it updates the texts of the page and selects an item, which must
 * come last because the selection refers to the items just registered.
 */
import {
  encodesWithHeader,
  IMoneyBus,
  type PlatformText,
  readReply,
  ToStr,
  textOf,
} from '../../../connection';
import { log } from '../../../engine';
import { autoJoin, Clear, decodes, type INet, type IProtoDealer, objectMgr } from '../../../framework';
import { proto } from '../../../protocol';
import { IPopUpBus } from '../../../toolkit';
import { ILobby } from '../../lobby/interfaces';
import {
  ExtractViewPopUp,
  IExtractBus,
  IExtractCollection,
  type IExtractItem,
  IExtractItemTri,
  IExtractPageBus,
  IExtractReq,
  IExtractRes,
} from '../interfaces';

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
    // A missing list ends the work here with the popup already open. A null list goes on as an
    // empty one.
    if (extract_cash?.extract_list === undefined) return;

    const tiers = this.createItems(extract_cash.extract_list ?? []);
    log('cashList:', tiers);
    // A tier without a limit stays. A limited tier stays until its count is 0: `limit_count` 3
    // with `count` 0 is dropped, but `limit_count` 0 with `count` 0 is kept.
    const array = tiers.filter(({ limit_count, count }) => !limit_count || count !== 0);
    const collection = { id: CASH, array };
    // The collection of an earlier reply must go before the new one is added, or both would be
    // registered.
    Clear(objectMgr.GetNewedObjects(IExtractCollection));
    objectMgr.AddToNewed(IExtractCollection, collection);
    objectMgr.Single(IExtractBus).Process(collection);

    // The reply has no balances, so the page gets those that the lobby holds.
    const { cash, gold } = objectMgr.Single(ILobby);
    const page = objectMgr.Single(IExtractPageBus);
    const { title_dec } = extract_cash;
    page.Process({ cash, gold, desc: textOf(notice), cashTitle: textOf(title_dec), goldTitle: '' });
    // Ids are given before the filter runs, so the first remaining item need not have id 0. If
    // tier 0 was dropped, `array[0]?.id` is 1. With an empty array it is undefined.
    objectMgr.Single(IExtractItemTri).Do(page.openFrom === 1 ? array[0]?.id : 0);
  }

  /**
   * The id is the position in the server's list. `progress` turns percent into a fraction, so a
   * `content` of 45 gives 0.45, and a missing `desc` gives 0. Fields that are not named in the
   * parameter, such as `count`, pass through `tier` unchanged.
   */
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
