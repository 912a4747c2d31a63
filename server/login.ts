import { proto } from '../src/protocol';
import type { Account } from './account';
import { on, type Request, text } from './frames';
import { EXPIRED, replyOf } from './replies';
import type { Session } from './session';
import { ROOM } from './table';

/** The account that the stored login names, or that this socket has; a browser without either gets a new one. */
function recognise({ core, account }: Session, request: proto.ReqAutoLogin): Account | undefined {
  const { user_id, token } = request.header ?? new proto.NorvikHeader();
  const stored = core.accounts.find(
    each => `${each.user_id}` === text(user_id) && each.token === text(token),
  );
  const isPhone = Object.hasOwn(request, 'black_box');
  return stored ?? (isPhone ? undefined : (account ?? core.newAccount()));
}

/** The same code of the phone's WeChat means the same player. */
const accountFor = ({ core }: Session, code: string): Account =>
  core.accounts.find(({ wechat }) => wechat === code) ?? core.newAccount(code);

/** A round that is under way is played out without the player. */
function forget({ core }: Session, account: Account) {
  account.session?.logout();
  core.accounts.splice(core.accounts.indexOf(account), 1);
}

/** Where a player who has logged in finds his round again. */
const place = (account?: Account) => ({
  uid: account?.uid ?? 0,
  roomId: ROOM,
  tableId: account?.table?.id ?? '',
  serverUrl: '',
});

export const loginRequests: [number, Request<Session, void>][] = [
  on(proto.ReqWechatLogin, (session, { access_code }) => {
    const account = access_code.length ? accountFor(session, text(access_code)) : undefined;
    if (account) session.login(account);
    const jsonResp = replyOf(
      account ? { user_id: account.user_id, token: account.token } : '微信授权失败，请重试',
    );
    session.send(proto.AckWechatLogin, { jsonResp, ...place(account) });
  }),
  on(proto.ReqAutoLogin, (session, request) => {
    const account = recognise(session, request);
    if (account) session.login(account);
    const jsonResp = account ? replyOf({ user_id: `${account.user_id}`, token: account.token }) : EXPIRED;
    session.send(proto.AckAutoLogin, { jsonResp, ...place(account) });
  }),
  on(proto.ReqLogOff, session => {
    const { account } = session;
    session.send(proto.AckLogOff, { jsonResp: account ? replyOf({}) : EXPIRED });
    if (account) forget(session, account);
  }),
];
