import { encodes, headed, readReply, ToStr } from '../../connection';
import { app, clock, log } from '../../engine';
import {
  autoJoin,
  bindProto,
  decodes,
  type IDeserializable,
  type INet,
  type IProtoDealer,
  type ISerializable,
  objectMgr,
} from '../../framework';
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
@bindProto(IKick)
export class KickDeserializabler implements IDeserializable<IKick> {
  Deserialize(body: Uint8Array): undefined {
    log(ToStr(proto.NotKick.decode(body).reason));
  }
}

@autoJoin(IKick)
export class KickDealer implements IProtoDealer<IKick> {
  Deal(): void {}
}

@bindProto(IAgreementReportReq)
export class AgreementReportReqSerializabler implements ISerializable<IAgreementReportReq> {
  Serialize(report?: IAgreementReportReq): Uint8Array {
    const request = headed(new proto.ReqAgreementReport());
    request.report_type = report?.report_type ?? 0;
    return proto.ReqAgreementReport.encode(request).finish();
  }
}

export const IAgreementReportResDeserializabler = decodes(IAgreementReportRes, body => ({
  valur: proto.AckAgreementReport.decode(body),
}));

@autoJoin(IAgreementReportRes)
export class AgreementReportDealer implements IProtoDealer<IAgreementReportRes> {
  Deal(_net: INet, reply?: IAgreementReportRes): void {
    const text = ToStr(reply?.valur?.jsonResp);
    if (text) log('用户点击隐私协议上报 ===>', text);
  }
}

export const LogoffSerializabler = encodes(ILogoffReq, proto.ReqLogOff, () => log('发送注销'));
export const LogoffDeserializabler = decodes(ILogoffRes, body => ({ value: proto.AckLogOff.decode(body) }));

@autoJoin(ILogoffRes)
export class LogoffDealer implements IProtoDealer<ILogoffRes> {
  Deal(_net: INet, reply?: ILogoffRes): void {
    const json = reply?.value && readReply(reply.value);
    if (!json) return;
    const toasts = objectMgr.Single(IToastBus);
    if (json.code !== 0) {
      toasts.Show(`code:${json.code}message:${json.message}`);
      return;
    }
    log('注销账号数据 ==>', json);
    objectMgr.Single(IClinetLocalData).clearLoginData();
    toasts.Show('注销成功');
    clock.after(2, () => app.end());
  }
}
