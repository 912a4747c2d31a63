/*
 * Checks that repeated requests during matchmaking lead to a single table, and that a table the
 * player has left cannot be entered again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn, utf8 } from '../tests/protocolPlayer';
import { text } from './frames';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('matchmaking gives a player one table at a time', () => {
  const { core, player, account } = logIn();
  core.set({ search: 3 });
  const tables = () => player.all(proto.NotEnterTable).map(({ tableId }) => text(tableId));
  // The second pass repeats everything after leaving the first table, and expects the next number.
  for (const expected of [['T100001'], ['T100001', 'T100002']]) {
    player.send(proto.ReqEnterRoom, {});
    vi.advanceTimersByTime(2900);
    player.send(proto.ReqEnterRoom, {}); // a second tap on the start button
    player.send(proto.ReqEnterTable, {});
    expect([player.last(proto.AckEnterRoom).result, player.last(proto.AckEnterTable).result]).toEqual([0, 0]);
    expect(tables()).toEqual(expected.slice(0, -1));
    // Reaches 5.9 seconds, when a search started by the second tap would also have ended and given
    // another table.
    vi.advanceTimersByTime(3000);
    expect(tables()).toEqual(expected);

    account.table?.leave();
    player.send(proto.ReqEnterRoom, { tableId: utf8(expected.at(-1)!) });
    expect([player.last(proto.AckEnterRoom).result, account.isSearching]).toEqual([1, false]);
  }
});
