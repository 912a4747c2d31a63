import { expect, test } from 'vitest';
import { isTurn, start } from '../../../tests/player';
import { account, enterHall, sent, until } from '../../../tests/world';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IRoomInfo } from '../round/interfaces';

test('requests for a table contain the ids of the player, the room, the table and the maps', async () => {
  await enterHall();
  Object.assign(objectMgr.Single(IRoomInfo), { id: 5, mapId: 6 });
  await start();
  await until(isTurn);
  const { uid: userId, table } = account();
  expect(sent(proto.ReqEnterRoom)).toMatchObject([{ userId, roomId: 5, mapId: 6 }]);
  expect(sent(proto.ReqEnterTable)).toMatchObject([
    { userId, tableId: table?.id, tableMapId: 7, goldCoin: 1_000_000 },
  ]);
});
