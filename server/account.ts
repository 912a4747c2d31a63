import { randomBytes } from 'node:crypto';
import type { Session } from './session';
import { HEADS } from './strangers';
import type { Table } from './table';
import { newTasks } from './tasks';
import { newWheel } from './wheel';
import type { Withdrawal } from './withdrawal';

/** Whoever sits at a table. Amounts are in hundredths of a yuan. */
export interface Guest {
  readonly uid: number;
  nickname: string;
  /** Number of the picture. */
  head: number;
  cash: number;
  withdrawn: number;
}

/** What the guide of a new player waits for. */
export enum Guide {
  Over,
  RedPacket,
  FirstRound,
}

/** A player with all that he owns. Nothing of it outlives the process. */
export class Account implements Guest {
  readonly user_id: number;
  /** What table messages carry; unlike the `user_id`, so that nobody takes one for the other. */
  readonly uid: number;
  readonly token = randomBytes(16).toString('hex');
  readonly created = new Date();
  /** The newest login; none while the player is away. */
  session?: Session;
  table?: Table;
  /** A table is being looked for. */
  waits = false;

  nickname: string;
  head: number;
  cash: number;
  withdrawn = 0;
  gold = 300;
  recorders = 2;
  lookers = 0;

  /** Before the first round. */
  readonly firstLevel: number;
  rounds = 0;
  wins = 0;
  /** Wins in a row. */
  streak = 0;
  tasks = newTasks();
  wheel = newWheel();
  /** What the video after the last round pays and shows, until it is claimed. */
  settled?: { ad_type: string; pays: number; cash: number };
  /** What the last round offers for a streak. */
  match?: { ad_type: string; cash: number; max_cash: number };
  withdrawals: Withdrawal[] = [];

  constructor(
    index: number,
    public guide: Guide,
    readonly wechat?: string,
  ) {
    this.user_id = 10000001 + index;
    this.uid = 500001 + index;
    this.nickname = `牌友${`${this.uid}`.slice(-3)}`;
    this.head = HEADS + (index % HEADS);
    this.cash = guide ? 0 : 10050;
    this.firstLevel = guide ? 1 : 3;
  }

  /** `cash` is in yuan, as in all replies but those about withdrawals. */
  pay({ cash = 0, gold = 0 }) {
    this.cash += Math.round(cash * 100);
    this.gold += gold;
  }
}
