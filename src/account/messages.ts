/*
 * Pairs the account requests and answers with their protobuf messages in `proto`, so that they can
 * be sent and received as bytes. A sender passes at most a small object; the encoder callbacks add
 * the rest from objects held by `objectMgr`, such as the stored login, the host and the shared
 * `INorvikHeader`. The decoders just wrap the message under a key, by which a dealer then reads
 * it. Encoding has side effects in places: the user config request updates the shared header, and
 * the WeChat login records itself and shows a loading message.
 */
import {
  encodesWithHeader,
  IAutoLoginReqProto,
  IAutoLoginResProto,
  INorvikHeader,
  INorvikHeaderSeter,
  IWeChatLoginReq,
  IWeChatLoginResProto,
  ToBytes,
  ToStr,
} from '../connection';
import { device, log } from '../engine';
import { autoJoin, decodes, encodes, type INet, type IProtoDealer, objectMgr } from '../framework';
import { ISdkLogin } from '../host';
import { proto } from '../protocol';
import { ILoadingBus } from '../toolkit';
import {
  AuthConfme,
  AuthConfmeRes,
  AuthNeedIdentity,
  AuthNeedIdentityRes,
  AuthVerifyIdentity,
  AuthVerifyIdentityRes,
  IAgreementReportReq,
  IAgreementReportRes,
  IClinetLocalData,
  ILogoffReq,
  ILogoffRes,
  INorvikUserConfigReq,
  INorvikUserConfigRes,
  IUserInfoProto,
  IUserInfoResProto,
} from './interfaces';
import { wechatLogin } from './wechatLogin';

export const AgreementReportReqSerializabler = encodesWithHeader(
  IAgreementReportReq,
  proto.ReqAgreementReport,
  (request, { report_type }) => {
    request.report_type = report_type;
  },
);
/**
 * The key `valur` has to match the dealer, which reads `reply.valur.jsonResp`.
 */
export const IAgreementReportResDeserializabler = decodes(
  IAgreementReportRes,
  proto.AckAgreementReport,
  valur => ({ valur }),
);

@autoJoin(IAgreementReportRes)
export class AgreementReportDealer implements IProtoDealer<IAgreementReportRes> {
  /**
   * Only logs the answer, so nothing in the account depends on whether it arrives.
   */
  Deal(_net: INet, reply?: IAgreementReportRes): void {
    const text = ToStr(reply?.valur?.jsonResp);
    if (text) log('用户点击隐私协议上报 ===>', text);
  }
}

/**
 * The request fills no fields of its own; the callback exists for the log entry, written when the
 * request is encoded.
 */
export const LogoffSerializabler = encodesWithHeader(ILogoffReq, proto.ReqLogOff, () => log('发送注销'));
export const LogoffDeserializabler = decodes(ILogoffRes, proto.AckLogOff, value => ({ value }));

export const AutoLoginReqSerializabler = encodesWithHeader(
  IAutoLoginReqProto,
  proto.ReqAutoLogin,
  request => {
    // On other systems the callback adds nothing, and the header keeps the id and token it already
    // has.
    if (device.os !== 'android') return;
    const stored = objectMgr.Single(IClinetLocalData);
    const userId = stored.getUserId();
    const token = stored.getToken();
    // Id and token are written independently, each only if it is stored. With a token but no id,
    // the header's `user_id` stays as it was.
    if (request.header && userId) request.header.user_id = ToBytes(userId);
    if (request.header && token) request.header.token = ToBytes(token);
    const host = objectMgr.Single(ISdkLogin);
    request.black_box = ToBytes(host.GetRequestTDId());
    request.dev_token = ToBytes(host.GetHSDid());
  },
);
export const AutoLoginResDeserializabler = decodes(IAutoLoginResProto, proto.AckAutoLogin, valur => ({
  valur,
}));

export const WeChatLoginReqSerializabler = encodesWithHeader(
  IWeChatLoginReq,
  proto.ReqWechatLogin,
  (request, login) => {
    request.access_code = ToBytes(login.access_code);
    request.platform_name = ToBytes(login.platform_name);
    request.black_box = ToBytes(login.black_box);
    request.dev_token = ToBytes(login.bd_did); // the request also has a field `bd_did`, which stays empty
    // Encoding comes before sending, so the login is on record by the time an answer can arrive.
    // Another login replaces it.
    wechatLogin.unanswered = login;
    objectMgr.Single(ILoadingBus).Show({ msg: '正在登录中,请稍等!', most: 10 });
  },
);
export const WeChatLoginResDeserializabler = decodes(IWeChatLoginResProto, proto.AckWechatLogin, valur => ({
  valur,
}));

/** Fields with device data. Each pair contains a field's name in the request and in the host's data. */
const deviceFields = [
  ['imei', 'imei'],
  ['platform_name', 'os_name'],
  ['mac', 'madr'],
  ['oaid', 'oaid'],
  ['android_id', 'aid'],
  ['system_version', 'os_version'],
  ['phone_manufacturer', 'phone_manufacturer'],
  ['phone_brand', 'phone_brand'],
  ['phone_model', 'phone_model'],
  ['total_ram', 'total_ram'],
  ['network_type', 'network_type'],
  ['cpu_info', 'cpu_info'],
] as const;

/** Encodes the device data, and copies some of it to `INorvikHeader`. */
export const NorvikUserConfigReqSerializabler = encodes(
  INorvikUserConfigReq,
  proto.ReqUserConfig,
  request => {
    const host = objectMgr.Single(ISdkLogin);
    const info = host.GetClientInfo();
    const header = objectMgr.Single(INorvikHeader);
    // A value from the host wins; without one the header keeps its own. The channel is different:
    // without one from the host it becomes the fixed fallback, even if the header held another
    // name.
    header.device_id = info.device_id || header.device_id;
    header.did = info.sm_id || header.did;
    header.channel_name = host.GetChannelName() || 'vivo';
    header.version_name = host.GetVersionName() || header.version_name;
    log('诺维公参', header.channel_name, header.version_name);

    // This has to follow the assignments above: anything taken from the shared header earlier
    // would still be the old values.
    objectMgr.Single(INorvikHeaderSeter).Set(request);
    // The pairs are read as request field, then host key, so the host's `madr` ends up in `mac`. A
    // value the host lacks is skipped and its field left alone.
    for (const [field, from] of deviceFields) if (info[from]) request[field] = ToBytes(info[from]);
    // The core count is sent as a number, not as bytes: '8' becomes 8.
    if (info.cpu_core_num) request.cpu_core_num = Number(info.cpu_core_num);
    log('诺维公参', info.os_name, info.os_version, info.phone_brand, info.phone_model, info.cpu_core_num);
  },
);
export const NorvikUserConfigResDeserializabler = decodes(
  INorvikUserConfigRes,
  proto.AckUserConfig,
  value => ({ value }),
);

/**
 * Without a callback the request carries nothing beyond what `encodesWithHeader` supplies.
 */
export const UserInfoSerializabler = encodesWithHeader(IUserInfoProto, proto.ReqGetUserInfo);
export const UserInfoDeserializabler = decodes(IUserInfoResProto, proto.AckGetUserInfo, value => ({ value }));

export const AuthConfmeSerializabler = encodesWithHeader(AuthConfme, proto.ReqConfmeConfig);
export const AuthConfmeDeserializabler = decodes(AuthConfmeRes, proto.AckConfmeConfig, data => ({ data }));

export const AuthNeedIdentitySerializabler = encodesWithHeader(
  AuthNeedIdentity,
  proto.ReqNeedIdentity,
  request => {
    // The host is asked at each encoding, so the status is not one remembered from an earlier
    // request.
    request.ds = ToBytes(objectMgr.Single(ISdkLogin).getDeviceStatus());
  },
);
export const AuthNeedIdentityDeserializabler = decodes(AuthNeedIdentityRes, proto.AckNeedIdentity, data => ({
  data,
}));

/**
 * `typed` is the object given to `send`; the identity form passes the texts of its two edit boxes
 * unchanged. Nothing is validated here, because the form keeps its button disabled while a field
 * is invalid.
 */
export const AuthVerifyIdentitySerializabler = encodesWithHeader(
  AuthVerifyIdentity,
  proto.ReqVerifyIdentity,
  (request, typed) => {
    request.id_number = ToBytes(typed.id_number);
    request.name = ToBytes(typed.name);
  },
);
export const AuthVerifyIdentityDeserializabler = decodes(
  AuthVerifyIdentityRes,
  proto.AckVerifyIdentity,
  data => ({ data }),
);
