import { proto } from '../src/protocol';
import type { Account } from './account';
import type { Core, Socket } from './core';
import type { Fields, Type } from './frames';
import type { Reply } from './replies';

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
    if (this.entered) this.account?.table?.heard();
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
