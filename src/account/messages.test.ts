/*
 * Checks the identifying data in the requests of a player who has logged in with WeChat on the
 * simulated phone. The test logs in, reconnects and sends two more requests, and then compares the
 * last request of each kind with the expected fields.
 */
import { expect, test } from 'vitest';
import { version } from '../../release.json';
import { enterByWechat } from '../../tests/phone';
import { account, asked, pass, reconnect, sent } from '../../tests/world';
import { ToStr } from '../connection';
import { NetMgr } from '../framework';
import { AuxiliaryType, IAuxiliaryProto } from '../hall/rewards/interfaces';
import { IRecordExtractReq } from '../hall/withdrawal/interfaces';
import { proto } from '../protocol';

test('requests contain the data by which the platform recognises the player and the phone', async () => {
  await enterByWechat();
  // Brings about the ReqAutoLogin that is checked below.
  await reconnect();
  const net = NetMgr.GetNet()!;
  // The call passes no black_box, so the value expected below has to be added on the way out.
  net.Send(IRecordExtractReq, { extract_id: '9', extract_type: 'cash' });
  net.Send(IAuxiliaryProto, { type: AuxiliaryType.Videos, ad_type: '', auxiliary_sub_id: '' });
  await pass(0.1);
  const fields = [
    [
      proto.ReqUserConfig,
      { imei: 'imei-1', oaid: 'oaid-1', android_id: 'aid-1', mac: 'mac-1', cpu_core_num: 8 },
    ],
    [proto.ReqUserConfig, { platform_name: 'android', system_version: '10' }],
    [proto.ReqWechatLogin, { platform_name: 'android', black_box: 'td-1', dev_token: 'hs-1' }],
    [proto.ReqAutoLogin, { black_box: 'td-1', dev_token: 'hs-1' }],
    [proto.ReqNeedIdentity, { ds: 'ok' }],
    [proto.ReqRecordExtract, { black_box: 'td-1' }],
    [proto.ReqAuxiliaryReward, { black_box: 'td-1', dev_token: 'hs-1' }],
  ] as const;
  // Compares only the listed fields, and names the request if one differs.
  for (const [request, content] of fields) expect(sent(request).at(-1), request.name).toMatchObject(content);

  const { user_id, token, uid } = account();
  const { header } = asked(proto.ReqGetUserInfo).at(-1)!;
  const texts = Object.entries(header!).map(([name, value]) => [
    name,
    value instanceof Uint8Array ? ToStr(value) : value,
  ]);
  expect(Object.fromEntries(texts)).toEqual({
    device_id: 'dev-1',
    did: 'sm-1',
    channel_name: 'other',
    version_name: version,
    server_version: 'v9',
    user_id: `${user_id}`,
    token,
    uid,
  });
});
