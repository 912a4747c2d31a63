/*
 * Handles three server messages about the account: a kick, the answer to the agreement report and
 * the answer to a logoff. The first two end in the log, while a successful logoff clears the
 * stored login and closes the app. Decoders wrap the message under a key, and the dealers
 * registered with `autoJoin` read it from there.
 */
import { encodesWithHeader, readReply, ToStr } from '../../connection';
import { app, clock, log } from '../../engine';
import { autoJoin, decodes, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IToastBus } from '../../toolkit';
import {
  IAgreementReportReq,
  IAgreementReportRes,
  IClinetLocalData,
  IKick,
  ILogoffReq,
  ILogoffRes,
} from '../interfaces';

/** A kick has no effect of its own: what follows is up to the server. */
export const KickDeserializabler = decodes(IKick, proto.NotKick, ({ reason }) => void log(ToStr(reason)));

@autoJoin(IKick)
export class KickDealer implements IProtoDealer<IKick> {
  /**
   * The decoder has already logged the reason and returns no value, so there is nothing left to
   * handle.
   */
  Deal(): void {}
}

export const AgreementReportReqSerializabler = encodesWithHeader(
  IAgreementReportReq,
  proto.ReqAgreementReport,
  (request, { report_type }) => {
    request.report_type = report_type;
  },
);
export const IAgreementReportResDeserializabler = decodes(
  IAgreementReportRes,
  proto.AckAgreementReport,
  valur => ({ valur }),
);

@autoJoin(IAgreementReportRes)
export class AgreementReportDealer implements IProtoDealer<IAgreementReportRes> {
  Deal(_net: INet, reply?: IAgreementReportRes): void {
    const text = ToStr(reply?.valur?.jsonResp);
    if (text) log('用户点击隐私协议上报 ===>', text);
  }
}

export const LogoffSerializabler = encodesWithHeader(ILogoffReq, proto.ReqLogOff, () => log('发送注销'));
export const LogoffDeserializabler = decodes(ILogoffRes, proto.AckLogOff, value => ({ value }));

@autoJoin(ILogoffRes)
export class LogoffDealer implements IProtoDealer<ILogoffRes> {
  Deal(_net: INet, reply?: ILogoffRes): void {
    // A missing or unreadable answer ends here silently, with the stored login untouched.
    const json = reply?.value && readReply(reply.value);
    if (!json) return;
    const toasts = objectMgr.Single(IToastBus);
    // An answer without a `code` counts as a failure too. Code 5 with message 'busy' is shown as
    // 'code:5message:busy', and the login data stays.
    if (json.code !== 0) {
      toasts.Show(`code:${json.code}message:${json.message}`);
      return;
    }
    log('注销账号数据 ==>', json);
    // The data is cleared at once, not in the delayed step, so it is gone even if the player
    // closes the app first.
    objectMgr.Single(IClinetLocalData).clearLoginData();
    toasts.Show('注销成功');
    // The delay leaves the toast on screen for a moment before the app ends.
    clock.after(2, () => app.end());
  }
}
