/*
 * Handles three kinds of withdrawal messages: the target for the next payout, the player's own
 * history, and notices about withdrawals. Each has an encoder, a decoder that wraps the protocol
 * message, and a dealer registered for the reply type. The dealers keep no state. They parse the
 * reply with `readReply`, convert it for display and pass the result to buses and views found
 * through `objectMgr`.
 */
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
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IPopUpBus } from '../../toolkit';
import { ILobbyMoneyBus } from '../lobby/interfaces';
import { IGoldBus, IVideoTipsPassive } from '../rewards/interfaces';
import {
  ExtractLogViewPop,
  IExtractBarrageCtrl,
  IExtractLogListBus,
  IExtractLogListView,
  IExtractLogReqProto,
  IExtractLogResProto,
  IExtractPageBus,
  IExtractTargetReq,
  IExtractTragetRes,
  IWithdrawProcessBus,
  IWithdrawProto,
  IWithdrawResProto,
  type WithdrawalNews,
} from './interfaces';

// how far the next withdrawal is

/** Amounts are in hundredths of a yuan. */
interface Target {
  extract_cash?: {
    cash_balance: number;
    cash_target: number;
    extract_tips?: PlatformText;
    can_extract?: number;
  };
}

export const ExtractTragetSerializabler = encodesWithHeader(IExtractTargetReq, proto.ReqExtractTarget);
export const ExtractTargetDeserializabler = decodes(IExtractTragetRes, proto.AckExtractTarget, data => ({
  data,
}));

@autoJoin(IExtractTragetRes)
export class ExtractTargetDealer implements IProtoDealer<IExtractTragetRes> {
  Deal(_net: INet, { data: reply }: IExtractTragetRes): void {
    const json = readReply<Target>(reply);
    const target = json?.data?.extract_cash;
    // Both a code of 0 and a target are required before anything is updated, so a failed reply
    // leaves the old values on display.
    if (json?.code !== 0 || !target) {
      console.error('提现目标返回问题');
      return;
    }
    const { cash_balance, cash_target, extract_tips, can_extract = 0 } = target;
    // The lobby gets only cash values from this reply; its gold text is emptied and its gold
    // amount set to 0.
    objectMgr
      .Single(ILobbyMoneyBus)
      .Process({ cashDesc: textOf(extract_tips), cashCanGet: can_extract, goldDesc: '', goldCanGet: 0 });
    objectMgr.Single(IGoldBus).Process({ gold: 0 });
    const cash = objectMgr.Single(IMoneyBus).ToView(cash_balance);
    // The page bus ignores empty texts but accepts 0, so this call changes the balance without
    // wiping the notice or the titles.
    objectMgr.Single(IExtractPageBus).Process({ cash, gold: 0, desc: '', cashTitle: '', goldTitle: '' });
    // Both consumers of `cash_target` receive it in hundredths, without the conversion that `cash`
    // went through.
    objectMgr.Single(IWithdrawProcessBus).UpdateTarget(cash_target);
    objectMgr.Single(IVideoTipsPassive).cash_target = cash_target;
    log('提现目标返回数据:', json);
  }
}

// what the player has withdrawn so far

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
    // The popup opens before the records are read, whatever the reply holds.
    objectMgr.Single(IPopUpBus).SetActiveImmediately(ExtractLogViewPop, true);
    log(`提现日志信息:\n${ToStr(value.jsonResp)}`);
    const records = readReply<{ records?: Withdrawal[] | null }>(value)?.data?.records;
    // Stops on an unreadable reply or an absent field, without touching the list or its empty
    // hint. Null is different: it becomes an empty list below.
    if (records === undefined) return;
    const array = (records ?? []).map(({ extract_type, extract_time, amount, status, tip }) => ({
      extractType: textOf(extract_type),
      extractTime: textOf(extract_time),
      amount: objectMgr.Single(IMoneyBus).ToView(amount),
      status,
      desc: textOf(tip),
    }));
    // The rows are handed over before the views learn whether there are any.
    objectMgr.Single(IExtractLogListBus).Process({ array });
    for (const view of objectMgr.GetNewedObjects(IExtractLogListView)) {
      // True for `null` as well as for `[]`, since both give an array of length 0.
      view.updEmptyTipState(array.length === 0);
    }
  }
}

// what somebody has withdrawn

export const WithdrawSerializabler = encodesWithHeader(
  IWithdrawProto,
  proto.ReqExtractNotice,
  (request, { postion }) => {
    // The two names differ: `postion` in the request object, `position` in the protocol message.
    request.position = ToBytes(postion);
  },
);
export const WithdrawDeserializabler = decodes(IWithdrawResProto, proto.AckExtractNotice, ackMsg => ({
  ackMsg,
}));

@autoJoin(IWithdrawResProto)
export class WithdrawProtoDealer implements IProtoDealer<IWithdrawResProto> {
  Deal(_net: INet, { ackMsg }: IWithdrawResProto): void {
    const json = readReply<WithdrawalNews>(ackMsg);
    log('提现弹幕数据:', json);
    // An unreadable reply has no code and is logged as an error, just like a code other than 0.
    if (json?.code === 0) objectMgr.Single(IExtractBarrageCtrl).onGetExtractBarrageData(json);
    else console.error('提现弹幕数据返回code', json?.code);
  }
}
