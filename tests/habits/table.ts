import type { Account } from '../../server/account';
import type { Core } from '../../server/core';
import type { Encoder } from '../../server/frames';
import type { Session } from '../../server/session';
import { proto } from '../../src/protocol';
import type { SeededRun } from '../seededRun';
import { type Fields, type Habits, intercept } from './habits';

const after = (seconds: number, step: () => void) => setTimeout(step, seconds * 1000);
/** Compares the codes, because a reload of the page also loads its message classes again. */
const is = ({ code }: Encoder, ...types: Encoder[]) => types.some(type => type.code === code);
const isLogin = (type: Encoder) => is(type, proto.AckAutoLogin, proto.AckWechatLogin);
/** Whether a reply tells the player that there is no table, or none yet. */
const lacksTable = (type: Encoder, { tableId, table }: Fields) =>
  (is(type, proto.AckEnterRoom) && !tableId) || (is(type, proto.AckEnterTable) && !table);

/** The result code of replies to players who have no table yet. */
const answerWith = (result: number) => (server: Core) =>
  intercept(server, (send, type, fields) => send(lacksTable(type, fields) ? { result } : {}));

/**
 * For some seconds after the result, the player cannot leave the table. The server still names it, and describes
 * it without a hand, but does not repeat the result.
 */
function keepFinishedTables(server: Core, run: SeededRun): void {
  const seconds = run.pick([1, 4, 12]);
  const gamePhase = run.pick([0, 1, 5, 6]);
  const kept = new Map<Account, { tableId: string; snapshot: Fields }>();
  intercept(server, (send, type, fields, session) => {
    const { account } = session;
    const table = account?.table;
    const old = account && !table ? kept.get(account) : undefined;
    if (old && (isLogin(type) || is(type, proto.AckEnterRoom)))
      return send({ result: 0, tableId: old.tableId });
    if (old && is(type, proto.AckEnterTable) && fields.tableId === old.tableId) return send(old.snapshot);
    send();
    if (!is(type, proto.NotSettlement) || !account || !table?.isFinished) return;
    const snapshot: Fields = table.snapshot('');
    snapshot.table = { ...Object(snapshot.table), gamePhase };
    kept.set(account, { tableId: table.id, snapshot });
    table.leave();
    after(seconds, () => kept.delete(account));
  });
  const findTable = server.matching.findTable.bind(server.matching);
  server.matching.findTable = account => {
    if (!kept.has(account)) findTable(account);
  };
}

/** A login reply may name the table of a round that has just ended. */
function nameClosedTables(server: Core): void {
  const latest = new Map<Account, string>();
  intercept(server, (send, type, fields, { account }) => {
    const table = account?.table;
    if (account && table) latest.set(account, table.id);
    if (account && !table && isLogin(type)) send({ tableId: latest.get(account) ?? '' });
    else send(lacksTable(type, fields) ? { result: 0 } : {});
  });
}

/** Players stay at the same table for all their rounds. */
function reuseTables(server: Core): void {
  intercept(server, (send, type, _, { account }) => {
    const isNamed = isLogin(type) || is(type, proto.AckEnterRoom) || is(type, proto.NotEnterTable);
    if (!isNamed || !account?.table) return send();
    Object.assign(account.table, { id: 'T1' });
    send({ tableId: 'T1' });
  });
}

/** Tells players their table in a notice instead of the reply. */
function nameTablesLater(server: Core, run: SeededRun): void {
  const seconds = run.pick([0.05, 0.5, 2]);
  intercept(server, (send, type, _, session) => {
    const table = session.account?.table;
    if (!is(type, proto.AckEnterRoom) || !table) return send();
    send({ tableId: '', tableMapId: 0 });
    after(seconds, () => {
      if (session.account?.table === table) session.send(proto.NotEnterTable, { tableId: table.id });
    });
  });
}

/** Players who have missed the end of a round get its result after the login, without the table. */
function sendMissedResults(server: Core): void {
  intercept(server, (send, type, _, session) => {
    const table = session.account?.table;
    if (!isLogin(type) || !table?.isFinished) return send();
    send({ tableId: '' });
    session.attach();
    table.entered();
  });
}

/** Deals some time after the start of a round. In the meantime, players see a table without cards. */
function dealLate(server: Core, run: SeededRun): void {
  const seconds = run.pick([0.5, 2]);
  const waiting = new Map<Session, (() => void)[]>();
  intercept(server, (send, type, { table }, session) => {
    const { account } = session;
    const notices = waiting.get(session);
    const ownTable = account?.table;
    if (ownTable && is(type, proto.NotStartGame)) {
      send();
      session.send(proto.NotEnterTable, { tableId: ownTable.id });
      waiting.set(session, []);
      after(seconds, () => {
        const held = waiting.get(session) ?? [];
        waiting.delete(session);
        if (account.table === ownTable) for (const notify of held) notify();
      });
    } else if (!notices || type.code < proto.AckEnterTable.code) {
      send();
    } else if (is(type, proto.AckEnterTable) && table) {
      const { chairs = [], ...rest } = Object(table);
      const hidden = chairs.map((chair: Fields) => ({ ...chair, cards: [] }));
      send({ table: { ...rest, chairs: hidden, gamePhase: 1, activeSeat: -1, remainingTime: 0 } });
    } else {
      // The player may win items in the meantime.
      const items = () => ({ norvikStartGameData: ownTable?.snapshot('').norvikStartGameData });
      notices.push(() => send(is(type, proto.NotDealCard) ? items() : {}));
    }
  });
}

/** The other players arrive some seconds after the player has last entered the table. */
function fillSlowly(server: Core, run: SeededRun): void {
  const seconds = run.pick([3, 6]);
  const findTable = server.matching.findTable.bind(server.matching);
  server.matching.findTable = account => {
    const { table: previous } = account;
    findTable(account);
    const { table } = account;
    if (!table || table === previous) return;
    const entered = table.entered.bind(table);
    let pending: ReturnType<typeof after>;
    table.entered = () => {
      clearTimeout(pending);
      if (table.snapshot('').table?.gamePhase) entered();
      else pending = after(seconds, entered);
    };
  };
}

/** Sends the result of the last round again, when the next round begins or some seconds later. */
function repeatResults(server: Core, run: SeededRun): void {
  const seconds = run.pick([0, 4]);
  const latest = new Map<Account, Fields>();
  intercept(server, (send, type, fields, { account }) => {
    send();
    if (is(type, proto.AckUserConfig)) latest.clear(); // a restarted game does not know the result
    if (!account) return;
    if (is(type, proto.NotSettlement)) latest.set(account, fields);
    if (!is(type, proto.NotStartGame)) return;
    after(seconds, () => {
      const result = latest.get(account);
      if (result) account.session?.send(proto.NotSettlement, result);
    });
  });
}

/** Describes tables late. If the round has not begun, the description may be outdated when it arrives. */
function describeLate(server: Core, run: SeededRun): void {
  const seconds = run.pick([0.3, 1.2]);
  const isOutdated = run.pick([false, true]);
  intercept(server, (send, type, { table }, session) => {
    const own = session.account?.table;
    if (!is(type, proto.AckEnterTable) || !table || !own) return send();
    const isWaiting = !Object(table).gamePhase;
    after(seconds, () => {
      if (session.account?.table === own) send(isWaiting && isOutdated ? {} : own.snapshot(''));
    });
  });
}

/** Removes all values that a reader has to take for granted: zeros and empty texts and lists. */
const withoutDefaults = (fields: object): Fields =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, value]) => {
      if (name === 'jsonResp') return [[name, value]];
      if (!value || (Array.isArray(value) && !value.length)) return [[name, undefined]];
      if (Array.isArray(value))
        return [[name, typeof value[0] === 'object' ? value.map(withoutDefaults) : value]];
      return [[name, typeof value === 'object' ? withoutDefaults(value) : value]];
    }),
  );

/** Replies to an action after all players know of it, and also to accepted bids. */
function replyAfterNotices(server: Core): void {
  intercept(server, (send, type, { result, lastActionSeat }, session) => {
    if (is(type, proto.AckDiscard, proto.AckTrust) && !result) setTimeout(send);
    else send();
    if (is(type, proto.NotCallScore) && lastActionSeat === session.account?.table?.seat)
      session.send(proto.AckCallScore, { result: 0 });
  });
}

/** Habits of a server around a round: matchmaking, tables and results. */
export const tableHabits: Habits<Core> = {
  'players without a table get the result 1': answerWith(1),
  'players without a table get the result 0': answerWith(0),
  'players without a table get no description': server =>
    intercept(server, (send, type, fields) => {
      if (!is(type, proto.AckEnterTable) || !lacksTable(type, fields)) send();
    }),
  'tables fill slowly': fillSlowly,
  'results come again': repeatResults,
  'tables are described late': describeLate,
  'tables are described when the round begins': server =>
    intercept(server, (send, type, { table }) => {
      const isWaiting = is(type, proto.AckEnterTable) && table && !Object(table).gamePhase;
      send(isWaiting ? { table: undefined } : {});
    }),
  'finished tables stay open': keepFinishedTables,
  'logins name closed tables': nameClosedTables,
  'tables are reused': reuseTables,
  'notices name the tables': nameTablesLater,
  'missed results follow the login': sendMissedResults,
  'messages contain no default values': server =>
    intercept(server, (send, _, fields) => send(withoutDefaults(fields))),
  'replies follow the notices': replyAfterNotices,
  'tables list their chairs in any order': (server, run) => {
    const start = run.below(3);
    intercept(server, (send, type, { table }) => {
      const { chairs = [] } = Object(table);
      if (is(type, proto.AckEnterTable) && table)
        send({
          table: { ...Object(table), chairs: [...chairs.slice(start), ...chairs.slice(0, start)].reverse() },
        });
      else send();
    });
  },
  'cards are dealt late': dealLate,
  'notices repeat the replies': server =>
    intercept(server, (send, type, { tableId }, session) => {
      send();
      if (is(type, proto.AckEnterRoom) && tableId)
        session.send(proto.NotEnterTable, { tableId: `${tableId}` });
    }),
  'hands are shown after the result': server =>
    intercept(server, (send, type) => {
      if (is(type, proto.NotShowCards)) setTimeout(send);
      else send();
    }),
  'results come late': (server, run) => {
    const seconds = run.pick([0.5, 3]);
    intercept(server, (send, type) => {
      if (is(type, proto.NotSettlement)) after(seconds, send);
      else send();
    });
  },
};
