import { expect, test, vi } from 'vitest';
import { openHall, pass, Send } from '../../../tests/client';
import { matching, startButton } from '../../../tests/nodePaths';
import { shown } from '../../engine/drive';
import { objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IEnterRoomReq } from '../messages/interfaces';
import { IEnterTableReq } from '../messages/snapshot';
import { ILoginBus, ITableInfo } from './interfaces';
import { StartGameBinder } from './start';
import { type Whereabouts, whereabouts } from './whereabouts';

new StartGameBinder().Bind();

/** Brings the player to the table "T1", as far as `at`. */
const lead: Record<Whereabouts, () => void> = {
  home() {},
  waiting: () => whereabouts.start(),
  playing: () => whereabouts.enter('T1', 0, () => {}),
  result() {
    lead.playing();
    whereabouts.settle('T1', () => {});
  },
};

test.each<{ at: Whereabouts; table: string; after: Whereabouts; idle?: Whereabouts; requests: object[] }>([
  { at: 'home', table: '', after: 'home', requests: [] },
  { at: 'home', table: 'T1', after: 'playing', idle: 'home', requests: [IEnterRoomReq] },
  { at: 'waiting', table: '', after: 'waiting', requests: [IEnterRoomReq] },
  { at: 'waiting', table: 'T1', after: 'waiting', idle: 'waiting', requests: [IEnterRoomReq] },
  { at: 'playing', table: '', after: 'home', requests: [] },
  { at: 'playing', table: 'T1', after: 'playing', idle: 'home', requests: [IEnterRoomReq] },
  { at: 'result', table: '', after: 'result', requests: [] },
  { at: 'result', table: 'T1', after: 'result', idle: 'result', requests: [IEnterRoomReq] },
  { at: 'result', table: 'T2', after: 'result', idle: 'result', requests: [IEnterRoomReq] },
])('after a login, the player goes from $at to $after if the reply names the table $table', async row => {
  for (const gamePhase of row.idle ? [0, 1, 2, 3, 4, 5, 6] : [undefined]) {
    await openHall();
    lead[row.at]();
    await pass(1);
    Send.mockClear();
    const reply = Object.assign(new proto.AckAutoLogin(), { uid: 5 });
    whereabouts.locate(row.table);
    objectMgr.Single(ILoginBus).Process(undefined!, reply);
    await pass(1.3);
    expect(whereabouts.at).toBe(row.after);
    const sent = Send.mock.calls.map(([type]) => type);
    expect(sent.filter(type => type === IEnterRoomReq || type === IEnterTableReq)).toEqual(row.requests);
    expect([shown(startButton), shown(matching)]).toEqual([row.after === 'home', row.at === 'waiting']);
    if (gamePhase !== undefined) {
      whereabouts.enter(row.table, gamePhase - proto.GamePhase.Bidding, () => {});
      await pass(8.1);
      expect([gamePhase, whereabouts.at]).toEqual([
        gamePhase,
        gamePhase >= 2 && gamePhase <= 4 ? 'playing' : row.idle,
      ]);
    }
    whereabouts.goHome();
  }
});

test('a player who left the hall while waiting for a round does not get a table at the next login', async () => {
  await openHall();
  whereabouts.start();
  await openHall(); // replaces the scene, as after a rejected login
  whereabouts.locate('');
  whereabouts.login();
  await pass(1.3);
  expect([Send.mock.calls, shown(startButton)]).toEqual([[], true]);
});

test('a round can begin at the previous table just before the client asks for another one', async () => {
  await openHall();
  lead.result();
  whereabouts.goHome();
  whereabouts.start();
  await pass(0.3);
  whereabouts.assign({ id: 'T1', mapId: 0 });
  whereabouts.enter('T1', -2, () => {});
  await pass(2.1);
  expect([whereabouts.begin('T1'), objectMgr.Single(ITableInfo).id]).toEqual([true, 'T1']);
  whereabouts.goHome();
});

test('a player who has given up waiting returns when a round begins, even at the previous table', async () => {
  await openHall();
  lead.result();
  whereabouts.goHome();
  expect([whereabouts.begin('T1'), whereabouts.at, whereabouts.needsTable]).toEqual([false, 'playing', true]);
  whereabouts.goHome();
});

test('the player goes home if the server no longer names a table', async () => {
  await openHall();
  lead.playing();
  whereabouts.assign({ id: '', mapId: 0 });
  await pass(8.1);
  expect(whereabouts.at).toBe('home');
});

test('the reward of an earlier round does not close a result that has not opened yet', async () => {
  await openHall();
  lead.result();
  const open = vi.fn();
  whereabouts.settle('T2', open);
  whereabouts.closeResult(1.5);
  await pass(2.1);
  expect(open).toHaveBeenCalledTimes(1);
  whereabouts.closeResult(1.5);
  expect(whereabouts.at).toBe('home');
});
