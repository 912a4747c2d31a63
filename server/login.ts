import { proto } from '../src/protocol';
import type { Account } from './account';
import { on, type RequestHandler, text } from './frames';
import { EXPIRED, replyOf } from './replies';
import type { Session } from './session';
import { ROOM } from './table';

/**
 * Finds the account that belongs to the login stored by the client. Browsers store no login, so each of their
 * connections gets a new account. Phones without a stored login have to log in with WeChat.
 */
function findAccount({ core, account }: Session, request: proto.ReqAutoLogin): Account | undefined {
  const { user_id, token } = request.header ?? new proto.NorvikHeader();
  const stored = core.accounts.find(
    each => `${each.user_id}` === text(user_id) && each.token === text(token),
  );
  const isPhone = Object.hasOwn(request, 'black_box');
  return stored ?? (isPhone ? undefined : (account ?? core.newAccount()));
}

/** Identifies the player by the access code alone, since this server does not contact WeChat. */
const wechatAccount = ({ core }: Session, code: string): Account =>
  core.accounts.find(({ wechat }) => wechat === code) ?? core.newAccount(code);

/** Deletes the account. If a round is running, the server plays it to the end for the player. */
function deleteAccount({ core }: Session, account: Account) {
  account.session?.logout();
  core.accounts.splice(core.accounts.indexOf(account), 1);
}

/** Tells the client whether the player has to rejoin a round. */
const currentTable = (account?: Account) => ({
  uid: account?.uid ?? 0,
  roomId: ROOM,
  tableId: account?.table?.id ?? '',
  serverUrl: '',
});

export const loginRequests: [number, RequestHandler<Session, void>][] = [
  on(proto.ReqWechatLogin, (session, { access_code }) => {
    const account = access_code.length ? wechatAccount(session, text(access_code)) : undefined;
    if (account) session.login(account);
    const jsonResp = replyOf(
      account ? { user_id: account.user_id, token: account.token } : '微信授权失败，请重试',
    );
    session.send(proto.AckWechatLogin, { jsonResp, ...currentTable(account) });
  }),
  on(proto.ReqAutoLogin, (session, request) => {
    const account = findAccount(session, request);
    if (account) session.login(account);
    const jsonResp = account ? replyOf({ user_id: `${account.user_id}`, token: account.token }) : EXPIRED;
    session.send(proto.AckAutoLogin, { jsonResp, ...currentTable(account) });
  }),
  on(proto.ReqLogOff, session => {
    const { account } = session;
    session.send(proto.AckLogOff, { jsonResp: account ? replyOf({}) : EXPIRED });
    if (account) deleteAccount(session, account);
  }),
];
