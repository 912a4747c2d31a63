/*
 * Sends the device data to the platform and picks the way to log in once the answer is there. The
 * encoder first refreshes the shared `INorvikHeader` from the host, then fills the request. The
 * dealer ignores the content of the answer and only checks that there is some: with a stored id or
 * token it puts both into the header and sends the automatic login, otherwise it activates the
 * login processer.
 */
import { IAutoLoginReqProto, INorvikHeader, INorvikHeaderSeter, ToBytes } from '../../connection';
import { log } from '../../engine';
import { autoJoin, decodes, encodes, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { ISdkLogin } from '../../host';
import { proto } from '../../protocol';
import {
  IClinetLocalData,
  IInitNorvikUserConfig,
  ILoginProcesser,
  INorvikUserConfigReq,
  INorvikUserConfigRes,
} from '../interfaces';

/** What the platform wants to know about the phone, and what the host calls it. */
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

/** The first platform request; all later ones carry what it finds out about the application. */
export const NorvikUserConfigReqSerializabler = encodes(
  INorvikUserConfigReq,
  proto.ReqUserConfig,
  request => {
    const host = objectMgr.Single(ISdkLogin);
    const info = host.GetClientInfo();
    const header = objectMgr.Single(INorvikHeader);
    // The `||` keeps an earlier value when the host has none, so a later config request cannot
    // erase a known device id.
    header.device_id = info.device_id || header.device_id;
    header.did = info.sm_id || header.did;
    header.channel_name = host.GetChannelName() || 'vivo';
    header.version_name = host.GetVersionName() || header.version_name;
    log('诺维公参', header.channel_name, header.version_name);

    // `Set` gets the request only after the header is refreshed; the other way round, it would
    // work with the previous values.
    objectMgr.Single(INorvikHeaderSeter).Set(request);
    // A missing value is skipped and not sent as empty bytes.
    for (const [field, from] of deviceFields) if (info[from]) request[field] = ToBytes(info[from]);
    if (info.cpu_core_num) request.cpu_core_num = Number(info.cpu_core_num);
    log('诺维公参', info.os_name, info.os_version, info.phone_brand, info.phone_model, info.cpu_core_num);
  },
);
export const NorvikUserConfigResDeserializabler = decodes(
  INorvikUserConfigRes,
  proto.AckUserConfig,
  value => ({ value }),
);

@autoJoin(INorvikUserConfigRes)
export class NorvikUserConfigResProtoDealer implements IProtoDealer<INorvikUserConfigRes> {
  Deal(_net: INet, reply?: INorvikUserConfigRes): void {
    const stored = objectMgr.Single(IClinetLocalData);
    const userId = stored.getUserId();
    const token = stored.getToken();
    // An answer with an empty `jsonResp` counts as no answer, the same as a missing reply.
    const isAnswered = !!reply?.value?.jsonResp.length;
    if (!isAnswered) console.error('服务器错误');
    // One of the two is enough for the automatic login. A player with a token but no id still gets
    // past this check, while a failed answer leads to the manual login even if both are stored.
    if (!isAnswered || !(userId || token)) {
      objectMgr.Single(ILoginProcesser).setActive(true);
      return;
    }
    // Both fields are overwritten, a missing one with an empty string, so no id or token of an
    // earlier player is left in the header. This must happen before `send`, because the request
    // takes its header along.
    Object.assign(objectMgr.Single(INorvikHeader), { user_id: userId ?? '', token: token ?? '' });
    send(IAutoLoginReqProto);
    // Reached only on the automatic path; the early return above leaves the flag alone.
    objectMgr.Single(IInitNorvikUserConfig).setIsSend(false);
  }
}
