/*
 * Turns an incoming binary message into a decoded request with a `handle` function, which the
 * caller runs later with the session. `readRequest` checks the header, finds the handler by code
 * and decodes the body. Hall handlers only return an outcome, and `withReply` sends it under the
 * code of the request. Login, room and table handlers work on the session themselves. In the
 * replies for rooms and tables, a `result` of 0 means success and 1 a refusal.
 */
import { proto } from '../src/protocol';
import type { Account } from './account';
import { hex, on, type RequestHandler, text, unframe } from './frames';
import { loginRequests } from './login';
import { banner, news } from './marquees';
import { openPacket } from './newPlayerPacket';
import { asksRealNames, checkRealName, needsRealName } from './realName';
import { EXPIRED, type Outcome, replyOf } from './replies';
import type { Session } from './session';
import { claimVideoReward } from './settlementWindow';
import { MAP, ROOM, type Table } from './table';
import { claimTask, taskList } from './tasks';
import { userInfo } from './userInfo';
import { spin, wheelInfo } from './wheel';
import { claimStreak, declineStreak, streakOffer } from './winStreak';
import { withdraw, withdrawalHistory, withdrawalTarget, withdrawalTiers } from './withdrawal';

const { AuxiliaryType } = proto;

/** The sender of a request. */
interface Caller {
  account: Account;
  /** The origin at which the client reaches the server. Links in replies start with this origin. */
  origin: string;
}

/** Handlers for requests from the hall. Requests for unused features get an empty reply. */
const hallRequests: [number, RequestHandler<Caller, Outcome>][] = [
  on(proto.ReqGetAdAward, ({ account }, { ad_type }) => claimVideoReward(account, text(ad_type))),
  on(proto.ReqTaskList, ({ account }) => taskList(account)),
  on(proto.ReqReceiveTask, ({ account }, { task_id, ad_type }) =>
    claimTask(account, text(task_id), text(ad_type)),
  ),
  on(proto.ReqRecordExtract, ({ account }, { extract_id, extract_type }) =>
    withdraw(account, text(extract_id), text(extract_type)),
  ),
  on(proto.ReqScrollMsg, ({ origin }) => news(origin)),
  on(proto.ReqExtractTarget, ({ account }) => withdrawalTarget(account)),
  on(proto.ReqExtractRecords, ({ account }) => withdrawalHistory(account)),
  on(proto.ReqExtractDashboard, ({ account }) => withdrawalTiers(account)),
  on(proto.ReqCardRecorderInfo, () => ({})),
  on(proto.ReqDailyGiftInfo, () => ({})),
  on(proto.ReqFreeRedInfo, () => ({})),
  on(proto.ReqLevelGiftInfo, () => ({})),
  on(proto.ReqMatchRewardInfo, ({ account }) => streakOffer(account)),
  on(proto.ReqTurntableInfo, ({ account }) => wheelInfo(account)),
  on(proto.ReqAuxiliaryReward, ({ account }, { auxiliary_type, auxiliary_sub_id, ad_type }) => {
    if (auxiliary_type === AuxiliaryType.Match) return claimStreak(account, text(ad_type));
    if (auxiliary_type === AuxiliaryType.Turntable)
      return spin(account, text(auxiliary_sub_id), text(ad_type));
    if (auxiliary_type === AuxiliaryType.Lucky) return openPacket(account, text(ad_type));
    // Other types succeed with empty data, since an object becomes a reply with code 0.
    return {};
  }),
  on(proto.ReqToast, () => ({})),
  on(proto.ReqCancelMatchReward, ({ account }) => declineStreak(account)),
  on(proto.ReqConfmeConfig, asksRealNames),
  on(proto.ReqNeedIdentity, needsRealName),
  on(proto.ReqVerifyIdentity, (_, request) => checkRealName(request)),
  on(proto.ReqExtractNotice, ({ origin }) => banner(origin)),
];

/** Returns the player's table; undefined if the request contains the id of another table or another seat. */
function tableOf(
  { account, attached }: Session,
  request: { tableId: Uint8Array; seatNo: number },
): Table | undefined {
  // A session that is not attached has no table here, even if its account sits at one. Requests to
  // play or bid are therefore refused until ReqEnterTable has attached the session.
  const table = attached ? account?.table : undefined;
  return table && text(request.tableId) === table.id && request.seatNo === table.seat ? table : undefined;
}

/**
 * Wraps a handler so that its outcome is sent as a reply. Players who are not logged in get `EXPIRED`.
 */
function withReply(
  code: number,
  handler: RequestHandler<Caller, Outcome>,
): [number, RequestHandler<Session, void>] {
  return [
    code,
    body => {
      // Decoding happens here, so that an invalid body throws inside the `try` of `readRequest`.
      // `message` must be passed on as the same object: checkRealName empties its fields in place,
      // and a copy would keep the personal data.
      const { message, handle } = handler(body);
      return {
        message,
        handle(session) {
          const { account, socket } = session;
          // Without an account the handler does not run at all, so handlers can rely on one. A
          // returned text becomes code 1, an object code 0.
          session.reply(code, account ? replyOf(handle({ account, origin: socket.origin })) : EXPIRED);
        },
      };
    },
  ];
}

/**
 * If two entries have the same code, the later one replaces the earlier.
 */
const requests = new Map<number, RequestHandler<Session, void>>([
  ...hallRequests.map(([code, handler]) => withReply(code, handler)),
  ...loginRequests,

  on(proto.Heartbeat, (session, { times }) => session.send(proto.Heartbeat, { times })),
  on(proto.ReqUserConfig, session => session.send(proto.AckUserConfig, { jsonResp: replyOf({}) })),
  on(proto.ReqAgreementReport, session => session.send(proto.AckAgreementReport, { jsonResp: replyOf({}) })),
  on(proto.ReqGetUserInfo, session => {
    const { account, socket } = session;
    // Players who are not logged in still get this message, with EXPIRED inside and both counts at
    // 0.
    session.send(proto.AckGetUserInfo, {
      jsonResp: account ? replyOf(userInfo(account, socket.origin)) : EXPIRED,
      cardRecorderNum: account?.recorders ?? 0,
      watchHandNum: account?.lookers ?? 0,
    });
  }),

  on(proto.ReqEnterRoom, (session, { tableId }) => {
    const { account, core } = session;
    // Only an empty id starts a search. A request with an id just reports where the account is
    // now. The search comes before `account.table` is read, so that a table found at once is
    // already in the reply.
    if (account && !tableId.length) core.matching.findTable(account);
    const table = account?.table;
    // An account that is still searching gets result 0 with an empty table id. Result 1 means that
    // there is neither a table nor a search, as for a player who is not logged in.
    session.send(proto.AckEnterRoom, {
      result: Number(!table && !account?.isSearching),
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
        result: Number(!account?.isSearching),
        userId: account?.uid ?? 0,
        tableId: text(tableId),
        seatNo: 0,
      });
      return;
    }
    // The order matters: `tableOf` needs an attached session, and the client should have the
    // snapshot before anything that `entered` sets off.
    session.attach();
    session.send(proto.AckEnterTable, table.snapshot(session.socket.origin));
    table.entered();
  }),
  on(proto.ReqDiscard, (session, request) => {
    // `discard` returns a function if the play is accepted, and nothing if it is refused or there
    // is no table. Calling it last lets the player's own reply go out before the notifications.
    const notify = tableOf(session, request)?.discard(request.cardType, request.discards);
    session.send(proto.AckDiscard, { result: Number(!notify) });
    notify?.();
  }),
  on(proto.ReqTrust, (session, request) => {
    const notify = tableOf(session, request)?.endTrust();
    session.send(proto.AckTrust, { result: Number(!notify) });
    notify?.();
  }),
  on(proto.ReqCallScore, (session, request) => {
    // Only a refused bid gets a reply. For an accepted bid, the client receives a notification instead.
    if (!tableOf(session, request)?.callScore(request.callScore))
      session.send(proto.AckCallScore, { result: 1 });
  }),
  on(proto.ReqRecommendDiscard, (session, request) => {
    // Without a recommendation, the result is 1 and spreading `undefined` adds no fields.
    const cards = tableOf(session, request)?.recommend();
    session.send(proto.AckRecommendDiscard, { result: Number(!cards), ...cards });
  }),
]);

/** Decodes a request. If the request is invalid, returns an error message for the log instead. */
export function readRequest(data: string | Uint8Array) {
  // Text messages have no header, so they are rejected in the same way as a frame whose length is
  // wrong.
  const frame = typeof data === 'string' ? undefined : unframe(data);
  if (!frame) return 'a message without a valid header';
  const { code, body } = frame;
  const decode = requests.get(code);
  if (!decode) return `${hex(code)}: unknown code`;
  try {
    // Only decoding is covered by this `try`. `handle` runs later, so its errors do not end up
    // here as an invalid body.
    return { code, ...decode(body) };
  } catch {
    return `${hex(code)}: invalid body`;
  }
}
