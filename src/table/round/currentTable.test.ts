import { expect, test } from 'vitest';
import { bindFake } from '../../../tests/bindFake';
import { hex } from '../../../tests/bytes';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { ITokenConvert } from '../messages/interfaces';
import { IOwnUserModel } from '../seats/interfaces';
import { IInfoBus, ITableInfo, ITableInfoBus } from './interfaces';
import './currentTable';

const owner = bindFake(IOwnUserModel, { userId: 0 });
bindFake(ITokenConvert, { seat: 2 });

test('requests during a round contain the table id, the seat number and the user id', () => {
  objectMgr.Single(ITableInfoBus).Update(proto.AckAutoLogin.decode(new Uint8Array([0x22, 1, 0x74])));
  objectMgr.Single(ITableInfo).mapId = 7;
  owner.userId = 300;
  const request = new proto.ReqTrust();
  objectMgr.Single(IInfoBus).Process(request);
  expect(hex(proto.ReqTrust.encode(request).finish())).toBe('0a0174' + '1007' + '2002' + '28ac02');
});
