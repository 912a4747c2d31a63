import { proto } from '../src/protocol';
import type { Account } from './account';
import { hex, on, type Request, text, unframe } from './frames';
import { loginRequests } from './login';
import { banner, news } from './marquees';
import { openPacket } from './newPlayerPacket';
import { asksRealNames, checkRealName, needsRealName } from './realName';
import { type Answer, EXPIRED, replyOf } from './replies';
import type { Session } from './session';
import { claimSettlement } from './settlementWindow';
import { MAP, ROOM, type Table } from './table';
import { claimTask, taskList } from './tasks';
import { userInfo } from './userInfo';
import { draw, wheelInfo } from './wheel';
import { claimStreak, declineStreak, streakOffer } from './winStreak';
import { withdraw, withdrawalLog, withdrawalTarget, withdrawalTiers } from './withdrawal';

const { AuxiliaryType } = proto;

/** Who asks, and the address of his page, for links. */
interface Visit {
  account: Account;
  origin: string;
}

/** The requests of the hall. Those that answer with nothing belong to gifts that no scene offers. */
const hallRequests: [number, Request<Visit, Answer>][] = [
  on(proto.ReqGetAdAward, ({ account }, { ad_type }) => claimSettlement(account, text(ad_type))),
  on(proto.ReqTaskList, ({ account }) => taskList(account)),
  on(proto.ReqReceiveTask, ({ account }, { task_id, ad_type }) =>
    claimTask(account, text(task_id), text(ad_type)),
  ),
  on(proto.ReqRecordExtract, ({ account }, { extract_id, extract_type }) =>
    withdraw(account, text(extract_id), text(extract_type)),
  ),
  on(proto.ReqScrollMsg, ({ origin }) => news(origin)),
  on(proto.ReqExtractTarget, ({ account }) => withdrawalTarget(account)),
  on(proto.ReqExtractRecords, ({ account }) => withdrawalLog(account)),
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
      return draw(account, text(auxiliary_sub_id), text(ad_type));
    if (auxiliary_type === AuxiliaryType.Lucky) return openPacket(account, text(ad_type));
    return {};
  }),
  on(proto.ReqToast, () => ({})),
  on(proto.ReqCancelMatchReward, ({ account }) => declineStreak(account)),
  on(proto.ReqConfmeConfig, asksRealNames),
  on(proto.ReqNeedIdentity, needsRealName),
  on(proto.ReqVerifyIdentity, (_, request) => checkRealName(request)),
  on(proto.ReqExtractNotice, ({ origin }) => banner(origin)),
];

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
          session.reply(code, account ? replyOf(act({ account, origin: socket.origin })) : EXPIRED);
        },
      };
    },
  ];
}

const requests = new Map<number, Request<Session, void>>([
  ...hallRequests.map(([code, request]) => hall(code, request)),
  ...loginRequests,

  on(proto.Heartbeat, (session, { times }) => session.send(proto.Heartbeat, { times })),
  on(proto.ReqUserConfig, session => session.send(proto.AckUserConfig, { jsonResp: replyOf({}) })),
  on(proto.ReqAgreementReport, session => session.send(proto.AckAgreementReport, { jsonResp: replyOf({}) })),
  on(proto.ReqGetUserInfo, session => {
    const { account, socket } = session;
    session.send(proto.AckGetUserInfo, {
      jsonResp: account ? replyOf(userInfo(account, socket.origin)) : EXPIRED,
      cardRecorderNum: account?.recorders ?? 0,
      watchHandNum: account?.lookers ?? 0,
    });
  }),

  on(proto.ReqEnterRoom, (session, { tableId }) => {
    const { account, core } = session;
    if (account && !tableId.length) core.matching.findTable(account);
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

/** What is no good request has no effect, and no answer; a text says for the log what is wrong with it. */
export function readRequest(data: string | Uint8Array) {
  const found = typeof data === 'string' ? undefined : unframe(data);
  if (!found) return 'what is no frame';
  const { code, body } = found;
  const read = requests.get(code);
  if (!read) return `${hex(code)}: unknown`;
  try {
    return { code, ...read(body) };
  } catch {
    return `${hex(code)}: its body does not decode`;
  }
}
