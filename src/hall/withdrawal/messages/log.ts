/*
 * Requests the player's past withdrawals and shows the reply. The handler opens the popup,
 * converts the records into display rows, passes them to the list bus and then tells the
 * registered list views whether the list is empty.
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
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../../framework';
import { proto } from '../../../protocol';
import { IPopUpBus } from '../../../toolkit';
import {
  ExtractLogViewPop,
  IExtractLogListBus,
  IExtractLogListView,
  IExtractLogReqProto,
  IExtractLogResProto,
} from '../interfaces';

interface Withdrawal {
  extract_type?: PlatformText;
  extract_time?: PlatformText;
  /** In hundredths of a yuan. */
  amount: number;
  status: number;
  tip?: PlatformText;
}

export const ExtractLogReqSerializabler = encodesWithHeader(IExtractLogReqProto, proto.ReqExtractRecords);
export const ExtractLogDeserializabler = decodes(IExtractLogResProto, proto.AckExtractRecords, value => ({
  value,
}));

@autoJoin(IExtractLogResProto)
export class ExtractLogProtoDealer implements IProtoDealer<IExtractLogResProto> {
  Deal(_net: INet, { value }: IExtractLogResProto): void {
    // Happens before the reply is parsed, so the popup opens even if no records can be read.
    objectMgr.Single(IPopUpBus).SetActiveImmediately(ExtractLogViewPop, true);
    log(`提现日志信息:\n${ToStr(value.jsonResp)}`);
    const records = readReply<{ records?: Withdrawal[] | null }>(value)?.data?.records;
    // Undefined means an unreadable reply or an absent field, and the list stays as it was. Null
    // goes on and becomes an empty list.
    if (records === undefined) return;
    const array = (records ?? []).map(({ extract_type, extract_time, amount, status, tip }) => ({
      extractType: textOf(extract_type),
      extractTime: textOf(extract_time),
      amount: objectMgr.Single(IMoneyBus).ToView(amount),
      status,
      desc: textOf(tip),
    }));
    objectMgr.Single(IExtractLogListBus).Process({ array });
    for (const view of objectMgr.GetNewedObjects(IExtractLogListView)) {
      view.updEmptyTipState(array.length === 0);
    }
  }
}
