import { proto } from '../src/protocol';
import type { Account } from './account';
import type { Core, Socket } from './core';
import { type Fields, on, type Reply, type Request, type Type, text } from './messages';
import { type Answer, platform, userInfo, type Visit } from './platform';
import { MAP, ROOM, type Table } from './table';

/** In milliseconds. A player says something every 20 s, so one who was silent for so long is out of reach. */
const SILENCE = 60_000;

/** One connection, and who has logged in on it. */
export class Session {
  account?: Account;
  /** Has been shown its table since the socket opened; before that it hears nothing of the round. */
  private entered = false;
  private heard = Date.now();

  constructor(
    readonly core: Core,
    readonly socket: Socket,
  ) {}

  /** Follows the round at its table. */
  get attached(): boolean {
    return this.entered && Date.now() - this.heard < SILENCE;
  }

  enter() {
    this.entered = true;
  }

  /** Says something. False: it comes too late, part of the round has passed by. */
  speak(): boolean {
    const isLost = this.entered && !this.attached;
    this.heard = Date.now();
    return !isLost;
  }

  send<M extends object>(type: Type<M>, fields: Fields<M>) {
    this.core.transmit(this, type, fields);
  }

  /** Answers a request of the platform. These answers all look alike. */
  reply(code: number, jsonResp: Reply) {
    this.core.transmit(this, { code, encode: proto.AckTaskList.encode }, { jsonResp });
  }

  /** Ends an older login but leaves its socket open: closed, it would log in again and end this one. */
  login(account: Account) {
    const older = account.session;
    if (older === this) return;
    older?.send(proto.NotKick, { userId: account.uid, code: 1, reason: '账号已在别处登录' });
    older?.logout();
    this.logout();
    this.account = account;
    account.session = this;
  }

  logout() {
    if (this.account) this.account.session = undefined;
    this.account = undefined;
    this.entered = false;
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

  on(proto.Heartbeat, (session, { times }) => session.send(proto.Heartbeat, { times })),
  on(proto.ReqUserConfig, session => session.send(proto.AckUserConfig, { jsonResp: accepted({}) })),
  on(proto.ReqAgreementReport, session => session.send(proto.AckAgreementReport, { jsonResp: accepted({}) })),
  on(proto.ReqWechatLogin, (session, { access_code }) => {
    const account = access_code.length ? session.core.accountFor(text(access_code)) : undefined;
    if (account) session.login(account);
    const jsonResp = account
      ? accepted({ user_id: account.user_id, token: account.token })
      : refused('微信授权失败，请重试');
    session.send(proto.AckWechatLogin, { jsonResp, ...place(account) });
  }),
  on(proto.ReqAutoLogin, (session, request) => {
    const account = recognise(session, request);
    if (account) session.login(account);
    const jsonResp = account ? accepted({ user_id: `${account.user_id}`, token: account.token }) : expired;
    session.send(proto.AckAutoLogin, { jsonResp, ...place(account) });
  }),
  on(proto.ReqGetUserInfo, session => {
    const { account, socket } = session;
    session.send(proto.AckGetUserInfo, {
      jsonResp: account ? accepted(userInfo({ account, origin: socket.origin })) : expired,
      cardRecorderNum: account?.recorders ?? 0,
      watchHandNum: account?.lookers ?? 0,
    });
  }),
  on(proto.ReqLogOff, session => {
    const { account } = session;
    session.send(proto.AckLogOff, { jsonResp: account ? accepted({}) : expired });
    if (account) session.core.forget(account);
  }),

  on(proto.ReqEnterRoom, (session, { tableId }) => {
    const { account, core } = session;
    if (account && !tableId.length) core.findTable(account);
    const table = account?.table;
    session.send(proto.AckEnterRoom, {
      result: Number(!table && !account?.waits),
      userId: account?.uid ?? 0,
      roomId: ROOM,
      tableId: table?.id ?? '',
      tableMapId: MAP,
    });
  }),
  on(proto.ReqEnterTable, (session, { tableId }) => {
    const { account } = session;
    const table = account?.table;
    if (!table || text(tableId) !== table.id) {
      session.send(proto.AckEnterTable, {
        result: Number(!account?.waits),
        userId: account?.uid ?? 0,
        tableId: text(tableId),
        seatNo: 0,
      });
      return;
    }
    session.enter();
    session.send(proto.AckEnterTable, table.snapshot(session.socket.origin));
    table.entered();
  }),
  on(proto.ReqDiscard, (session, request) => {
    const next = seated(session, request)?.discard(request.cardType, request.discards);
    session.send(proto.AckDiscard, { result: Number(!next) });
    next?.();
  }),
  on(proto.ReqTrust, (session, request) => {
    const next = seated(session, request)?.endTrust();
    session.send(proto.AckTrust, { result: Number(!next) });
    next?.();
  }),
  on(proto.ReqCallScore, (session, request) => {
    // An accepted bid is known by its notice.
    if (!seated(session, request)?.callScore(request.callScore))
      session.send(proto.AckCallScore, { result: 1 });
  }),
  on(proto.ReqRecommendDiscard, (session, request) => {
    const cards = seated(session, request)?.recommend();
    session.send(proto.AckRecommendDiscard, { result: Number(!cards), ...cards });
  }),
]);
