import { randomBytes } from 'node:crypto';
import type { Session } from './session';
import { AVATARS } from './strangers';
import type { Table } from './table';
import { newTasks } from './tasks';
import { newWheel } from './wheel';
import type { Withdrawal } from './withdrawal';

/** Somebody at a table, human or computer player. Amounts are in hundredths of a yuan. */
export interface Player {
  readonly uid: number;
  nickname: string;
  /** Number of the avatar image. */
  avatar: number;
  cash: number;
  withdrawn: number;
}

/** The next step in a new player's guide. */
export enum Guide {
  Over,
  RedPacket,
  FirstRound,
}

/** A player's account. It is kept in memory only. */
export class Account implements Player {
  readonly user_id: number;
  /** Identifies the player in table messages. Differs from `user_id` so that mixing them up shows. */
  readonly uid: number;
  readonly token = randomBytes(16).toString('hex');
  readonly created = new Date();
  /** The session of the latest login; undefined while the player is offline. */
  session?: Session;
  table?: Table;
  /** A search for a table is running. */
  isSearching = false;

  nickname: string;
  avatar: number;
  cash: number;
  withdrawn = 0;
  gold = 300;
  recorders = 2;
  lookers = 0;

  /** The level before the first round. */
  readonly firstLevel: number;
  rounds = 0;
  wins = 0;
  /** Wins in a row. */
  streak = 0;
  tasks = newTasks();
  wheel = newWheel();
  /** Reward for the video after the last round, until it is claimed. `cash` is displayed, `paid` credited. */
  videoReward?: { ad_type: string; cash: number; paid: number };
  /** The offer for a winning streak that came with the last round. */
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
    this.avatar = AVATARS + (index % AVATARS);
    this.cash = guide ? 0 : 10050;
    this.firstLevel = guide ? 1 : 3;
  }

  /** Credits a reward. `cash` is in yuan, as in all replies except those about withdrawals. */
  pay({ cash = 0, gold = 0 }) {
    this.cash += Math.round(cash * 100);
    this.gold += gold;
  }
}
