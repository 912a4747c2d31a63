import { Account, Guide } from './account';
import { type Change, changed } from './changedMessages';
import type { Report } from './errorReport';
import { type Fields, frame, hex, type Sent, type Type } from './frames';
import { Matching, type Search } from './matching';
import type { Reply } from './replies';
import { readRequest } from './requests';
import { Session } from './session';
import type { Setup } from './table';

/** A connection as the network sees it. */
export interface Socket {
  /** Address of the page, for the links in replies. */
  origin: string;
  send(bytes: Uint8Array): void;
  /** Ends it without a word. */
  drop(): void;
}

interface Options {
  /** New accounts start the guide. */
  newPlayers: boolean;
  /** Of the game that is offered as an update. */
  version?: string;
}

/** Long enough for a test to look back, short enough for a server that runs for days. */
const REMEMBERED = 1000;
function remember<T>(list: T[], item: T) {
  if (list.push(item) > REMEMBERED) list.shift();
}

/** The class of a message, or of the request to which it is the reply. */
type Coded = Pick<Sent, 'code'>;

/** The whole game server but for the network. */
export class Core {
  readonly accounts: Account[] = [];
  readonly frames: { code: number; message: object }[] = [];
  readonly reports: Report[] = [];
  online = true;
  private readonly setup: Setup & Search & Options = { speed: 1, newPlayers: false };
  readonly matching = new Matching(this.setup);
  private readonly sessions = new Set<Session>();
  private readonly changes = new Map<number, Change[]>();
  private cutAfter?: { code: number; count: number };
  private players = 0;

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
    const account = new Account(this.players++, this.setup.newPlayers ? Guide.RedPacket : Guide.Over, wechat);
    this.accounts.push(account);
    return account;
  }

  transmit(session: Session, type: Sent, fields: object) {
    if (!this.sessions.has(session)) return;
    const { code } = type;
    const { result, jsonResp }: { result?: number; jsonResp?: Reply | string } = fields;
    const refusal = result || (typeof jsonResp === 'object' && jsonResp.code);
    if (refusal) this.log(`${hex(code)} of ${session.account?.uid ?? 'nobody'} refused: ${refusal}`);

    const change = this.changes.get(code)?.shift();
    if (change !== 'drop') session.socket.send(frame(type, change ? changed(fields, change) : fields));
    if (this.cutAfter?.code !== code || --this.cutAfter.count > 0) return;
    this.cutAfter = undefined;
    this.cut();
  }

  report(report: Report) {
    remember(this.reports, report);
    this.log(`report: ${JSON.stringify(report)}`);
  }

  private receive(session: Session, data: string | Uint8Array) {
    if (!this.sessions.has(session)) return;
    if (!session.speak()) return this.end(session); // its next login shows it the table
    const request = readRequest(data);
    if (typeof request === 'string') return this.log(`dropped ${request}`);
    remember(this.frames, { code: request.code, message: request.message });
    request.act(session);
  }

  private end(session: Session) {
    this.close(session);
    session.socket.drop();
  }

  private close(session: Session) {
    // A line that can be closed has carried what was sent; a dead one is still open at the next login.
    session.account?.table?.heard();
    session.logout();
    this.sessions.delete(session);
  }

  // For tests

  /** From the next table on; `speed` and the options at once. */
  set(setup: Partial<Setup & Search & Options>) {
    Object.assign(this.setup, setup);
  }

  /** Changes the next replies, or notices, of this kind. */
  answer({ code }: Coded, change: Change, times = 1) {
    const waiting = this.changes.get(code) ?? [];
    this.changes.set(code, [...waiting, ...Array<Change>(times).fill(change)]);
  }

  push<M extends object>(type: Type<M>, fields: Fields<M>) {
    for (const session of this.sessions) if (session.account) session.send(type, fields);
  }

  /** Drops all sockets, at once or right after the `count`-th message of this kind. */
  cut(after?: Coded, count = 1) {
    if (after) {
      this.cutAfter = { code: after.code, count };
      return;
    }
    for (const session of this.sessions) this.end(session);
  }

  offline(on: boolean) {
    this.online = !on;
    if (on) this.cut();
  }

  dropTable() {
    for (const { table } of this.accounts) table?.leave();
  }
}

export const createCore = (log: (line: string) => void = () => {}) => new Core(log);
