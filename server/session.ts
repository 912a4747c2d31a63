import { proto } from '../src/protocol';
import type { Account } from './account';
import type { Core, Socket } from './core';
import type { Fields, MessageType } from './frames';
import type { Reply } from './replies';

/** In milliseconds. Clients send a heartbeat every 20 s, so after this time the connection is dead. */
const TIMEOUT = 60_000;

/** A connection and the account that has logged in on it. */
export class Session {
  account?: Account;
  /** The client has received a snapshot of its table. Only then can it follow the round. */
  private hasSnapshot = false;
  private lastMessage = performance.now();

  constructor(
    readonly core: Core,
    readonly socket: Socket,
  ) {}

  /** Whether the client receives the notifications of its table. */
  get attached(): boolean {
    return this.hasSnapshot && performance.now() - this.lastMessage < TIMEOUT;
  }

  attach() {
    this.hasSnapshot = true;
  }

  /** Called for every message. Returns false if the client has missed part of the round during a silence. */
  keepAlive(): boolean {
    const hasMissed = this.hasSnapshot && !this.attached;
    this.lastMessage = performance.now();
    if (this.hasSnapshot) this.account?.table?.confirmDelivery();
    return !hasMissed;
  }

  send<M extends object>(type: MessageType<M>, fields: Fields<M>) {
    this.core.transmit(this, type, fields);
  }

  /** Replies to a request of the hall. All these replies have the same format. */
  reply(code: number, jsonResp: Reply) {
    this.core.transmit(this, { code, encode: proto.AckTaskList.encode }, { jsonResp });
  }

  /**
   * Ends the account's previous login but leaves its connection open: if it were closed, that client would
   * log in again and end this session.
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
