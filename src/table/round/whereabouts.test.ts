import { expect, test, vi } from 'vitest';
import { openHall, pass, Send } from '../../../tests/client';
import { matching, startButton } from '../../../tests/nodePaths';
import { app } from '../../engine';
import { shown } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IEnterRoomReq } from '../messages/interfaces';
import { IEnterTableReq } from '../messages/snapshot';
import { IBgmBus } from '../sounds/interfaces';
import { AppUIType, ILoginBus, ITableInfo } from './interfaces';
import { StartGameBinder } from './start';
import { type Whereabouts, whereabouts } from './whereabouts';

new StartGameBinder().Bind();

const T1 = { tableId: 'T1' };
const lobby = 'HallCanvas-used/Lobby';

/** Simulates a login whose reply names the table `id`. */
function logIn(id: string): void {
  whereabouts.locate(id);
  objectMgr.Single(ILoginBus).Process(undefined!, Object.assign(new proto.AckAutoLogin(), { uid: 5 }));
}

/** The server assigns a table, and describes it without cards. `state` is negative before the round. */
function sitDownAt(tableId: string, state = -2): void {
  whereabouts.assign({ id: tableId, mapId: 0 });
  whereabouts.enter({ tableId }, state, () => {});
}

/** Brings the player to the table "T1", as far as `at`. */
const lead = {
  home() {},
  searching: () => whereabouts.start(),
  playing: () => whereabouts.enter(T1, 0, () => {}),
  ending() {
    lead.playing();
    whereabouts.settle(T1, () => {});
  },
};

test.each<{
  at: keyof typeof lead;
  table: string;
  after: Whereabouts;
  /** Where the player is 8 seconds after a description of the table without a hand: before or after the round. */
  idle?: [before: Whereabouts, after: Whereabouts];
  requests: object[];
}>([
  { at: 'home', table: '', after: 'home', requests: [] },
  { at: 'home', table: 'T1', after: 'returning', idle: ['home', 'home'], requests: [IEnterRoomReq] },
  { at: 'searching', table: '', after: 'searching', requests: [IEnterRoomReq] },
  {
    at: 'searching',
    table: 'T1',
    after: 'searching',
    idle: ['waiting', 'searching'],
    requests: [IEnterRoomReq],
  },
  { at: 'playing', table: '', after: 'home', requests: [] },
  { at: 'playing', table: 'T1', after: 'returning', idle: ['home', 'home'], requests: [IEnterRoomReq] },
  { at: 'ending', table: '', after: 'result', requests: [] },
  { at: 'ending', table: 'T1', after: 'result', idle: ['result', 'result'], requests: [IEnterRoomReq] },
  { at: 'ending', table: 'T2', after: 'result', idle: ['result', 'result'], requests: [IEnterRoomReq] },
])('after a login, the player goes from $at to $after if the reply names the table $table', async row => {
  for (const gamePhase of row.idle ? [0, 1, 2, 3, 4, 5, 6] : [undefined]) {
    await openHall();
    lead[row.at]();
    await pass(1);
    Send.mockClear();
    const music = vi.spyOn(objectMgr.Single(IBgmBus), 'PlayByType').mockClear();
    logIn(row.table);
    await pass(1.3);
    expect(whereabouts.at).toBe(row.after);
    if (row.after === 'home') expect(music).toHaveBeenLastCalledWith(AppUIType.Lobby);
    const sent = Send.mock.calls.map(([type]) => type);
    expect(sent.filter(type => type === IEnterRoomReq || type === IEnterTableReq)).toEqual(row.requests);
    expect([shown(startButton), shown(matching)]).toEqual([row.after === 'home', row.at === 'searching']);
    if (gamePhase !== undefined) {
      whereabouts.enter({ tableId: row.table }, gamePhase - proto.GamePhase.Bidding, () => {});
      await pass(8.1);
      const [before, after] = row.idle!;
      const expected = gamePhase < 2 ? before : gamePhase > 4 ? after : 'playing';
      expect([gamePhase, whereabouts.at]).toEqual([gamePhase, expected]);
    }
    whereabouts.goHome();
  }
});

test('a player who left the hall while waiting for a round does not get a table at the next login', async () => {
  await openHall();
  whereabouts.start();
  await openHall(); // replaces the scene, as after a rejected login
  logIn('');
  await pass(1.3);
  expect([Send.mock.calls, shown(startButton)]).toEqual([[], true]);
});

test.each([
  ['at the previous table, just before the client asks for another one', () => pass(1.8), 'T1', true],
  ['at a table that the server has not described yet', () => pass(2.1), 'T2', false],
  ['at another table right after a login', () => logIn('T2'), 'T2', false],
  ['at a table that the notice does not name', () => logIn('T2'), '', false],
  [
    'only once, even if the table is described without cards after the notice',
    () => {
      whereabouts.begin({ ...T1, roundId: '2' });
      whereabouts.enter(T1, -1, () => {});
    },
    'T1',
    false,
  ],
  [
    'although the result of the last one is missing',
    () => whereabouts.enter({ ...T1, roundId: '1' }, 0, () => {}),
    'T1',
    true,
  ],
])('a round can begin %s', async (_, step, tableId, isKnown) => {
  await openHall();
  lead.ending();
  whereabouts.goHome();
  whereabouts.start();
  await pass(0.3);
  sitDownAt('T1');
  await step();
  expect(whereabouts.begin({ tableId, roundId: '2' })).toBe(isKnown);
  await pass(0.1);
  expect(objectMgr.Single(ITableInfo).id).toBe(tableId || 'T2');
  whereabouts.goHome();
});

test('a player whose phone was asleep for a long time does not wait for a round any more', async () => {
  await openHall();
  whereabouts.start();
  await pass(0.3);
  vi.setSystemTime(Date.now() + 60_000); // timers may stand still in the meantime
  logIn('');
  expect([whereabouts.at, shown(startButton)]).toEqual(['home', true]);
});

test('the player does not give up a table while the client is still logging in', async () => {
  await openHall();
  whereabouts.start();
  await pass(29);
  whereabouts.locate('T1');
  await pass(2);
  whereabouts.login();
  expect(Send).toHaveBeenLastCalledWith(IEnterRoomReq);
  await pass(8.1);
});

test('a finished table that the server names but no longer describes is forgotten', async () => {
  await openHall();
  lead.ending();
  await pass(2.1);
  logIn('T1');
  whereabouts.closeResult(0);
  expect(objectMgr.Single(ITableInfo).id).toBe('');
  whereabouts.assign({ id: 'T1', mapId: 0 }); // the reply to a request from before
  expect(objectMgr.Single(ITableInfo).id).toBe('T1');
  await pass(8.1);
  expect(objectMgr.Single(ITableInfo).id).toBe('');
});

test('a player who has given up waiting returns when a round begins, even at the previous table', async () => {
  await openHall();
  lead.ending();
  whereabouts.goHome();
  const known = whereabouts.begin(T1);
  await pass(0.05);
  expect([known, whereabouts.needsTable]).toEqual([false, true]);
  for (const _ of [1, 2]) lead.playing(); // the server may send the description twice
  await pass(0.1);
  expect([whereabouts.at, shown(startButton), shown(lobby)]).toEqual(['playing', false, false]);
  whereabouts.goHome();
});

test.each([
  ['names', () => whereabouts.assign({ id: '', mapId: 0 })],
  ['describes', () => whereabouts.missTable()],
  ['has a hand at', () => whereabouts.enter(T1, -2, () => {})],
])('the player goes home if the server no longer %s the table', async (_, answer) => {
  await openHall();
  objectMgr.Single(ITableInfo).id = 'T0';
  lead.playing();
  answer(); // belongs to an earlier request
  expect([whereabouts.at, objectMgr.Single(ITableInfo).id]).toEqual(['playing', 'T1']);
  whereabouts.rejoin();
  answer();
  await pass(8.1);
  expect(whereabouts.at).toBe('home');
});

test('a player who returns to the table does not go home while another app is open', async () => {
  await openHall();
  lead.playing();
  whereabouts.rejoin();
  app.hide();
  await pass(60);
  expect(whereabouts.at).toBe('returning');
  app.show();
  await pass(8.1);
  expect(whereabouts.at).toBe('home');
});

test('neither the reward of an earlier round nor a start prevents a result from opening', async () => {
  await openHall();
  const open = vi.fn();
  for (const tableId of ['T10', 'T11']) whereabouts.settle({ tableId }, open);
  whereabouts.closeResult(1.5);
  whereabouts.start();
  await pass(2.1);
  expect(open).toHaveBeenCalledTimes(1);
  whereabouts.closeResult(1.5);
  expect(whereabouts.at).toBe('home');
});

test('a player who reads a late result of an earlier round returns to the current one', async () => {
  await openHall();
  lead.playing();
  whereabouts.settle({ tableId: 'T0' }, () => {});
  await pass(2.1);
  whereabouts.closeResult(1.5);
  await pass(0.3);
  expect([Send.mock.lastCall, objectMgr.Single(ITableInfo).id]).toEqual([[IEnterRoomReq], 'T1']);
  lead.playing();
  await pass(2);
  expect([whereabouts.at, shown(startButton)]).toEqual(['playing', false]);
  whereabouts.goHome();
});

test('a result that arrives again does not end the next round, but a new result at the same table opens', async () => {
  await openHall();
  const settle = (tableId: string, roundId = '') => whereabouts.settle({ tableId, roundId }, () => {});
  whereabouts.enter({ tableId: 'T3', roundId: '1' }, 0, () => {});
  expect([settle('T3', '1'), settle('T3', '1'), settle('')]).toEqual([true, false, false]);
  whereabouts.enter({ tableId: 'T3', roundId: '1' }, 0, () => {}); // the server described the table before the result
  expect(whereabouts.at).toBe('ending');
  whereabouts.goHome();
  whereabouts.begin({ tableId: 'T3', roundId: '1' }); // a restarted server uses the same ids again
  whereabouts.enter({ tableId: 'T3', roundId: '1' }, 0, () => {});
  expect([settle('T3', '1'), whereabouts.at]).toEqual([true, 'ending']);
  whereabouts.goHome();
  whereabouts.start();
  whereabouts.enter({ tableId: 'T3', roundId: '1' }, 0, () => {});
  expect(whereabouts.at).toBe('playing');
  whereabouts.enter({ tableId: 'T4', roundId: '2' }, 0, () => {});
  expect([settle('T3', '1'), whereabouts.at]).toEqual([false, 'playing']);
  whereabouts.goHome();
  expect([settle('T3', '3'), settle('T3')]).toEqual([true, false]); // the client has missed this round
  expect(shown(startButton)).toBe(false);
  whereabouts.goHome();
  whereabouts.start();
  await pass(0.1);
  expect([settle('T3', '4'), shown(matching)]).toEqual([true, false]);
  whereabouts.enter({ tableId: 'T3' }, 0, () => {}); // this server uses the same ids for all rounds
  expect([settle('T3'), settle('T3')]).toEqual([true, false]);
  whereabouts.goHome();
});

test.each([
  [
    'uses the table of the last round again',
    'T1',
    () => whereabouts.enter({ tableId: 'T1', roundId: '2' }, -2, () => {}),
  ],
  ['only describes the table when the round begins', 'T1', () => whereabouts.missTable()],
  [
    'is still looking for players',
    '',
    () => {
      whereabouts.missTable();
      return pass(3);
    },
  ],
  [
    'names a finished table before the new one',
    'T1',
    () => {
      whereabouts.enter(T1, 4, () => {});
      sitDownAt('T2');
    },
  ],
])('the client asks for a table only once if the server %s', async (_, id, answer) => {
  await openHall();
  whereabouts.enter({ tableId: 'T1', roundId: '1' }, 0, () => {});
  whereabouts.settle({ tableId: 'T1', roundId: '1' }, () => {});
  whereabouts.goHome();
  Send.mockClear();
  for (const _ of [1, 2]) whereabouts.start(); // a double tap
  await pass(0.3);
  whereabouts.assign({ id, mapId: 0 });
  await answer();
  await pass(7);
  expect(Send.mock.calls.filter(([type]) => type === IEnterRoomReq)).toHaveLength(1);
  whereabouts.goHome();
});

test('a player who gets a finished table asks for another one, and has enough time to wait there', async () => {
  await openHall();
  whereabouts.start();
  await pass(0.3);
  sitDownAt('T6', 4);
  Send.mockClear();
  await pass(2.1);
  expect([Send.mock.calls, objectMgr.Single(ITableInfo).id]).toEqual([[[IEnterRoomReq]], '']);
  await pass(18);
  sitDownAt('T7');
  await pass(20);
  expect(whereabouts.at).toBe('waiting');
  whereabouts.goHome();
});

test('the client soon asks again if the description of a table is older than the start notice', async () => {
  await openHall();
  whereabouts.start();
  await pass(10);
  whereabouts.assign({ id: 'T8', mapId: 0 });
  whereabouts.begin({ tableId: 'T8' });
  await pass(0.1);
  Send.mockClear();
  whereabouts.enter({ tableId: 'T8' }, -2, () => {});
  await pass(0.3);
  expect(Send.mock.calls).toEqual([[IEnterRoomReq]]);
  whereabouts.goHome();
});

test('the client leaves a slow server enough time to close a finished table', async () => {
  await openHall();
  let closing: ReturnType<typeof setTimeout>;
  Send.mockImplementation(type => {
    if (type !== IEnterRoomReq) return;
    clearTimeout(closing);
    closing = setTimeout(() => whereabouts.settle({ tableId: 'T5' }, () => {}), 7000);
    sitDownAt('T5', 4);
  });
  whereabouts.start();
  await pass(29);
  Send.mockReset();
  expect(whereabouts.at).toBe('result');
  whereabouts.goHome();
});
