import { beforeAll, expect, test, vi } from 'vitest';
import { isTurn, leave, look, playOn, press, start, truth } from '../../../tests/player';
import { account, enterHall, pass, server, until } from '../../../tests/world';
import { proto } from '../../protocol';

beforeAll(() => enterHall());

test.each([
  ['a peek item reveals them', 2],
  ['the bidding ends', 0],
])('the bottom cards appear when %s, even after a snapshot without them', async (_, lookers) => {
  const transmit = server.transmit.bind(server);
  const messages = vi.spyOn(server, 'transmit').mockImplementation((session, type, fields) => {
    if (type.code === proto.NotDealCard.code || type.code === proto.NotConfirmKing.code) {
      const { table, norvikStartGameData, ...snapshot } = account().table!.snapshot('');
      transmit(session, proto.AckEnterTable, { ...snapshot, table: { ...table, finalCards: undefined } });
    }
    transmit(session, type, fields);
  });
  Object.assign(account(), { lookers });
  server.set({ seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  await pass(0.6);
  expect(look()).toMatchObject(truth());
  await press('call2');
  await until(isTurn);
  await pass(1.5);
  expect(look()).toMatchObject(truth());
  messages.mockRestore();
  await playOn();
  await leave();
});
