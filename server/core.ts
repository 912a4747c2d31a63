import { Account, Guide } from './account';
import type { Report } from './errorReport';
import { type Encoder, encodeMessage, type Fields, hex, type MessageType } from './frames';
import { Matching, type SearchSetup } from './matching';
import { applyOverride, type Override } from './messageOverrides';
import type { Reply } from './replies';
import { readRequest } from './requests';
import { Session } from './session';
import type { TableSetup } from './table';

/** The transport of a connection. */
export interface Socket {
  /** Origin of the page, for the links in replies. */
  origin: string;
  send(bytes: Uint8Array): void;
  /** Ends the connection without a closing handshake. */
  drop(): void;
}

interface Setup extends TableSetup, SearchSetup {
  /** New accounts start with the guide. */
  newPlayers: boolean;
  /** Version of the game that is offered as an update. */
  version?: string;
}

/** The history is long enough for tests and short enough for a server that runs for days. */
const MAX_HISTORY = 1000;
function record<T>(history: T[], item: T) {
  if (history.push(item) > MAX_HISTORY) history.shift();
}

/** The class of a message. Platform replies have the code of their request. */
type Coded = Pick<Encoder, 'code'>;

/** The whole game server without its network layer. */
export class Core {
  readonly accounts: Account[] = [];
  /** The latest requests. */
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
      this.log(`${hex(code)} of ${session.account?.uid ?? 'an unknown player'} refused: ${refusal}`);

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
    // A client that missed part of its round gets a snapshot of the table when it logs in again.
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
    // A close event proves that earlier messages arrived. A dead connection stays open until the next login.
    session.account?.table?.confirmDelivery();
    session.logout();
    this.sessions.delete(session);
  }

  // For tests

  /** Settings of the table apply from the next one on, except `speed`. The others apply at once. */
  set(setup: Partial<Setup>) {
    Object.assign(this.setup, setup);
  }

  /** Overrides the next messages of this type. */
  answer({ code }: Coded, override: Override, times = 1) {
    const pending = this.overrides.get(code) ?? [];
    this.overrides.set(code, [...pending, ...Array<Override>(times).fill(override)]);
  }

  /** Sends a message to all players who are logged in. */
  push<M extends object>(type: MessageType<M>, fields: Fields<M>) {
    for (const session of this.sessions) if (session.account) session.send(type, fields);
  }

  /** Drops all connections, at once or right after the `count`-th message of this type. */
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

  /** Ends all rounds without a result. */
  dropTable() {
    for (const { table } of this.accounts) table?.leave();
  }

  /** As after a restart: all accounts are lost, and new accounts and tables get the same numbers again. */
  restart() {
    this.dropTable();
    this.cut();
    this.accounts.length = 0;
    this.accountsCreated = 0;
    this.matching.restart();
  }
}

export const createCore = (log: (line: string) => void = () => {}) => new Core(log);
