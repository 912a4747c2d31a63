import { Account, Guide } from './account';
import type { Report } from './errorReport';
import { type Encoder, encodeMessage, type Fields, hex, type MessageType } from './frames';
import { Matching, type MatchingSetup } from './matching';
import { applyOverride, type Override } from './messageOverrides';
import type { Reply } from './replies';
import { readRequest } from './requests';
import { Session } from './session';
import type { TableSetup } from './table';

/** The server's end of a connection, over the network or in memory. */
export interface Socket {
  /** The origin at which the client reaches the server. Links in replies start with this origin. */
  origin: string;
  send(bytes: Uint8Array): void;
  /** Closes the connection without a closing handshake. */
  drop(): void;
}

interface Setup extends TableSetup, MatchingSetup {
  /** Whether new accounts start with the guide. */
  newPlayers: boolean;
  /** The version of the game that the server offers as an update. */
  version?: string;
}

const MAX_HISTORY = 1000;
function record<T>(history: T[], item: T) {
  if (history.push(item) > MAX_HISTORY) history.shift();
}

/** Identifies a type of message. The reply to a hall request has the same code as the request. */
type Coded = Pick<Encoder, 'code'>;

/** The whole game server without its network layer. */
export class Core {
  readonly accounts: Account[] = [];
  /** The requests that the server has received recently. */
  readonly frames: { code: number; message: object }[] = [];
  readonly reports: Report[] = [];
  online = true;
  private readonly setup: Setup = { speed: 1, newPlayers: false };
  readonly matching = new Matching(this.setup);
  private readonly sessions = new Set<Session>();
  private readonly overrides = new Map<number, Override[]>();
  private cutAfter?: { code: number; count: number };
  private accountsCreated = 0;

  constructor(private readonly log: (line: string) => void) {}

  open(socket: Socket) {
    const session = new Session(this, socket);
    this.sessions.add(session);
    return {
      receive: (data: string | Uint8Array) => this.receive(session, data),
      closed: () => this.close(session),
    };
  }

  get version(): string | undefined {
    return this.setup.version;
  }

  newAccount(wechat?: string): Account {
    const guide = this.setup.newPlayers ? Guide.RedPacket : Guide.Over;
    const account = new Account(this.accountsCreated++, guide, wechat);
    this.accounts.push(account);
    return account;
  }

  transmit(session: Session, type: Encoder, fields: object) {
    if (!this.sessions.has(session)) return;
    const { code } = type;
    const { result, jsonResp }: { result?: number; jsonResp?: Reply | string } = fields;
    const refusal = result || (typeof jsonResp === 'object' && jsonResp.code);
    if (refusal)
      this.log(
        `refused a request from ${session.account?.uid ?? 'an unknown player'}: ${hex(code)}, ${refusal}`,
      );

    const override = this.overrides.get(code)?.shift();
    if (override !== 'drop')
      session.socket.send(encodeMessage(type, override ? applyOverride(fields, override) : fields));
    if (this.cutAfter?.code !== code || --this.cutAfter.count > 0) return;
    this.cutAfter = undefined;
    this.cut();
  }

  report(report: Report) {
    record(this.reports, report);
    this.log(`report: ${JSON.stringify(report)}`);
  }

  private receive(session: Session, data: string | Uint8Array) {
    if (!this.sessions.has(session)) return;
    // If the connection has timed out, the client has missed part of the round. It has to reconnect.
    if (!session.keepAlive()) return this.drop(session);
    const request = readRequest(data);
    if (typeof request === 'string') return this.log(`ignored ${request}`);
    record(this.frames, { code: request.code, message: request.message });
    request.handle(session);
  }

  private drop(session: Session) {
    this.close(session);
    session.socket.drop();
  }

  private close(session: Session) {
    session.logout();
    this.sessions.delete(session);
  }

  // The methods below are for tests.

  /** Changes settings. `seed`, `seat`, `firstBidder` and `deal` only affect tables that are created later. */
  set(setup: Partial<Setup>) {
    Object.assign(this.setup, setup);
  }

  /**
   * Changes the next messages of one type before the server sends them. `times` is the number of messages.
   */
  answer({ code }: Coded, override: Override, times = 1) {
    const pending = this.overrides.get(code) ?? [];
    this.overrides.set(code, [...pending, ...Array<Override>(times).fill(override)]);
  }

  /** Sends a message to all players who are logged in. */
  push<M extends object>(type: MessageType<M>, fields: Fields<M>) {
    for (const session of this.sessions) if (session.account) session.send(type, fields);
  }

  /** Drops all connections, immediately or after the server has sent `count` messages of type `after`. */
  cut(after?: Coded, count = 1) {
    if (after) {
      this.cutAfter = { code: after.code, count };
      return;
    }
    for (const session of this.sessions) this.drop(session);
  }

  offline(on: boolean) {
    this.online = !on;
    if (on) this.cut();
  }

  /** Aborts all current rounds. Nobody wins or loses. */
  dropTable() {
    for (const { table } of this.accounts) table?.leave();
  }

  /** Simulates a restart of the server, which loses all accounts and tables. */
  restart() {
    this.dropTable();
    this.cut();
    this.accounts.length = 0;
    this.accountsCreated = 0;
    this.matching.restart();
  }
}

export const createCore = (log: (line: string) => void = () => {}) => new Core(log);
