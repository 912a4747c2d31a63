import { beforeAll, expect, test, vi } from 'vitest';
import { isTurn, leave, look, playOn, start, truth } from '../../../tests/player';
import { account, enterHall, pass, server, until } from '../../../tests/world';
import { proto } from '../../protocol';

beforeAll(() => enterHall());

test('the bottom cards appear when a peek item reveals them, even after a snapshot without them', async () => {
  const transmit = server.transmit.bind(server);
  const messages = vi.spyOn(server, 'transmit').mockImplementation((session, type, fields) => {
    if (type.code === proto.NotDealCard.code) {
      const { table, norvikStartGameData, ...snapshot } = account().table!.snapshot('');
      transmit(session, proto.AckEnterTable, { ...snapshot, table: { ...table, finalCards: undefined } });
    }
    transmit(session, type, fields);
  });
  Object.assign(account(), { lookers: 2 });
  server.set({ seat: 0, firstBidder: 0 });
  await start();
  await until(isTurn);
  await pass(0.6);
  expect(look()).toMatchObject(truth());
  messages.mockRestore();
  await playOn();
  await leave();
});
