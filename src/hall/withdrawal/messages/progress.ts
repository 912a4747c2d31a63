/*
 * Requests how far the next withdrawal is and spreads the reply over the lobby, the gold display,
 * the withdrawal page, the progress display and the video tips. The reply is checked as a whole
 * before the first of these is updated, so a bad reply changes none of them.
 */
import { encodesWithHeader, IMoneyBus, type PlatformText, readReply, textOf } from '../../../connection';
import { log } from '../../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../../framework';
import { proto } from '../../../protocol';
import { ILobbyMoneyBus } from '../../lobby/interfaces';
import { IGoldBus, IVideoTipsPassive } from '../../rewards/interfaces';
import { IExtractPageBus, IExtractTargetReq, IExtractTragetRes, IWithdrawProcessBus } from '../interfaces';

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
    if (json?.code !== 0 || !target) {
      console.error('提现目标返回问题');
      return;
    }
    // Without `can_extract`, the lobby receives 0 for `cashCanGet`.
    const { cash_balance, cash_target, extract_tips, can_extract = 0 } = target;
    objectMgr
      .Single(ILobbyMoneyBus)
      .Process({ cashDesc: textOf(extract_tips), cashCanGet: can_extract, goldDesc: '', goldCanGet: 0 });
    objectMgr.Single(IGoldBus).Process({ gold: 0 });
    const cash = objectMgr.Single(IMoneyBus).ToView(cash_balance);
    // `ExtractPageBus` skips empty texts, so the empty strings here leave the notice and the
    // titles on the page as they are.
    objectMgr.Single(IExtractPageBus).Process({ cash, gold: 0, desc: '', cashTitle: '', goldTitle: '' });
    // The target is passed on as received, in hundredths, while `cash` above has gone through
    // `ToView`.
    objectMgr.Single(IWithdrawProcessBus).UpdateTarget(cash_target);
    objectMgr.Single(IVideoTipsPassive).cash_target = cash_target;
    log('提现目标返回数据:', json);
  }
}
