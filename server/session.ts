import { proto } from '../src/protocol';
import type { Account } from './account';
import type { Core, Socket } from './core';
import { codeOf, type Fields, type Name, on, type Reply, type Request, text } from './messages';
import { type Answer, platform, userInfo, type Visit } from './platform';
import { MAP, ROOM, type Table } from './table';

/** One connection, and who has logged in on it. */
export class Session {
  account?: Account;
  /** Has been shown its table since the socket opened; before that it hears nothing of the hand. */
  attached = false;

  constructor(
    readonly core: Core,
    readonly socket: Socket,
  ) {}

  send<N extends Name>(name: N, fields: Fields<N>) {
    this.core.transmit(this, codeOf(name), fields);
  }

  reply(code: number, jsonResp: Reply) {
    this.core.transmit(this, code, { jsonResp });
  }

  /** Ends an older login but leaves its socket open: closed, it would log in again and end this one. */
  login(account: Account) {
    const older = account.session;
    if (older === this) return;
    older?.send('NotKick', { userId: account.uid, code: 1, reason: '账号已在别处登录' });
    older?.logout();
    this.logout();
    this.account = account;
    account.session = this;
  }

  logout() {
    if (this.account) this.account.session = undefined;
    this.account = undefined;
    this.attached = false;
  }
}

const accepted = (data: object): Reply => ({ code: 0, message: '', data });
const refused = (message: string, code = 1): Reply => ({ code, message });
const expired = refused('登录已过期，请重新登录', 12003);

/** The account that the stored login names, or that this socket has; a browser without either gets a new one. */
function recognise(session: Session, request: proto.ReqAutoLogin): Account | undefined {
  const { core, account } = session;
  const { user_id, token } = request.header ?? new proto.NorvikHeader();
  const stored = core.accounts.find(
    each => `${each.user_id}` === text(user_id) && each.token === text(token),
  );
  const isPhone = Object.hasOwn(request, 'black_box');
  return stored ?? (isPhone ? undefined : (account ?? core.newAccount()));
}

const place = (account?: Account) => ({
  uid: account?.uid ?? 0,
  roomId: ROOM,
  tableId: account?.table?.id ?? '',
  serverUrl: '',
});

/** The table that the player sits at, if the request means just that one. */
function seated(
  { account, attached }: Session,
  request: { tableId: Uint8Array; seatNo: number },
): Table | undefined {
  const table = attached ? account?.table : undefined;
  return table && text(request.tableId) === table.id && request.seatNo === table.seat ? table : undefined;
}

/** A request of the hall, answered for the player who has logged in. */
function hall(code: number, request: Request<Visit, Answer>): [number, Request<Session, void>] {
  return [
    code,
    body => {
      const { message, act } = request(body);
      return {
        message,
        act(session) {
          const { account, socket } = session;
          const answer = account && act({ account, origin: socket.origin });
          if (!answer) return session.reply(code, expired);
          return session.reply(code, typeof answer === 'string' ? refused(answer) : accepted(answer));
        },
      };
    },
  ];
}

export const requests = new Map<number, Request<Session, void>>([
  ...[...platform].map(([code, request]) => hall(code, request)),

  on(0x010000, proto.Heartbeat, (session, { times }) => session.send('Heartbeat', { times })),
  on(0x020020, proto.ReqUserConfig, session => session.reply(0x020020, accepted({}))),
  on(0x020036, proto.ReqAgreementReport, session => session.reply(0x020036, accepted({}))),
  on(0x020021, proto.ReqWechatLogin, (session, { access_code }) => {
    const account = access_code.length ? session.core.accountFor(text(access_code)) : undefined;
    if (account) session.login(account);
    const jsonResp = account
      ? accepted({ user_id: account.user_id, token: account.token })
      : refused('微信授权失败，请重试');
    session.send('AckWechatLogin', { jsonResp, ...place(account) });
  }),
  on(0x020022, proto.ReqAutoLogin, (session, request) => {
    const account = recognise(session, request);
    if (account) session.login(account);
    const jsonResp = account ? accepted({ user_id: `${account.user_id}`, token: account.token }) : expired;
    session.send('AckAutoLogin', { jsonResp, ...place(account) });
  }),
  on(0x020023, proto.ReqGetUserInfo, session => {
    const { account, socket } = session;
    session.send('AckGetUserInfo', {
      jsonResp: account ? accepted(userInfo({ account, origin: socket.origin })) : expired,
      cardRecorderNum: account?.recorders ?? 0,
      watchHandNum: account?.lookers ?? 0,
    });
  }),
  on(0x020039, proto.ReqLogOff, session => {
    const { account } = session;
    session.reply(0x020039, account ? accepted({}) : expired);
    if (account) session.core.forget(account);
  }),

  on(0x030001, proto.ReqEnterRoom, (session, { tableId }) => {
    const { account, core } = session;
    if (account && !tableId.length) account.table ??= core.newTable(account);
    const table = account?.table;
    session.send('AckEnterRoom', {
      result: Number(!table),
      userId: account?.uid ?? 0,
      roomId: ROOM,
      tableId: table?.id ?? '',
      tableMapId: MAP,
    });
  }),
  on(0x040001, proto.ReqEnterTable, (session, { tableId }) => {
    const { account } = session;
    const table = account?.table;
    if (!table || text(tableId) !== table.id) {
      session.send('AckEnterTable', {
        result: 1,
        userId: account?.uid ?? 0,
        tableId: text(tableId),
        seatNo: 0,
      });
      return;
    }
    session.attached = true;
    session.send('AckEnterTable', table.snapshot(session.socket.origin));
    table.entered();
  }),
  on(0x040004, proto.ReqDiscard, (session, request) => {
    const next = seated(session, request)?.discard(request.cardType, request.discards);
    session.send('AckDiscard', { result: Number(!next) });
    next?.();
  }),
  on(0x040005, proto.ReqTrust, (session, request) => {
    const next = seated(session, request)?.endTrust();
    session.send('AckTrust', { result: Number(!next) });
    next?.();
  }),
  on(0x040006, proto.ReqCallScore, (session, request) => {
    // An accepted bid is known by its notice.
    if (!seated(session, request)?.callScore(request.callScore)) session.send('AckCallScore', { result: 1 });
  }),
  on(0x040007, proto.ReqRecommendDiscard, (session, request) => {
    const cards = seated(session, request)?.recommend();
    session.send('AckRecommendDiscard', { result: Number(!cards), ...cards });
  }),
]);
