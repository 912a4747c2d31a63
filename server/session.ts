import { proto } from '../src/protocol';
import type { Account } from './account';
import type { Core, Socket } from './core';
import type { Fields, MessageType } from './frames';
import type { Reply } from './replies';

/** If a client sends nothing for this many milliseconds, its connection counts as dead. */
const TIMEOUT = 60_000;

/** A connection, together with the account that is logged in. */
export class Session {
  account?: Account;
  /** Whether the client has received a snapshot of the table, which it needs to follow the round. */
  private hasSnapshot = false;
  private lastMessage = performance.now();

  constructor(
    readonly core: Core,
    readonly socket: Socket,
  ) {}

  /** Whether the client receives notifications about the table. */
  get attached(): boolean {
    return this.hasSnapshot && performance.now() - this.lastMessage < TIMEOUT;
  }

  attach() {
    this.hasSnapshot = true;
  }

  /**
   * Has to be called for every message from the client. Returns false if the server had already given up on
   * the connection. In this case, the client has missed part of the round.
   */
  keepAlive(): boolean {
    const hasMissed = this.hasSnapshot && !this.attached;
    this.lastMessage = performance.now();
    if (this.hasSnapshot) this.account?.table?.confirmDelivery();
    return !hasMissed;
  }

  send<M extends object>(type: MessageType<M>, fields: Fields<M>) {
    this.core.transmit(this, type, fields);
  }

  /** Replies to a request from the hall. All hall replies have the same format, so one encoder is enough. */
  reply(code: number, jsonResp: Reply) {
    this.core.transmit(this, { code, encode: proto.AckTaskList.encode }, { jsonResp });
  }

  /**
   * Logs the account in, and logs it out on any other device. That device closes its connection itself: if the
   * server closed it and the notice got lost, the device would log in again.
   */
  login(account: Account) {
    const previous = account.session;
    if (previous === this) return;
    previous?.send(proto.NotKick, { userId: account.uid, code: 1, reason: '账号已在别处登录' });
    previous?.logout();
    this.logout();
    this.account = account;
    account.session = this;
  }

  logout() {
    if (this.account) this.account.session = undefined;
    this.account = undefined;
    this.hasSnapshot = false;
  }
}
