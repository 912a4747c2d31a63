import { randomBytes } from 'node:crypto';
import type { Session } from './session';
import { AVATARS } from './strangers';
import type { Table } from './table';
import { newTasks } from './tasks';
import { newWheel } from './wheel';
import type { Withdrawal } from './withdrawal';

/** A player at a table, either a person or the computer. Amounts of money are in hundredths of a yuan. */
export interface Player {
  readonly uid: number;
  nickname: string;
  /** Number of the avatar image. */
  avatar: number;
  cash: number;
  withdrawn: number;
}

/** How far a new player has got in the guide. */
export enum Guide {
  Over,
  RedPacket,
  FirstRound,
}

/** A player's account, kept in memory only. */
export class Account implements Player {
  /** Identifies the player at login and in the hall. */
  readonly user_id: number;
  /** Identifies the player at a table. Never equals `user_id`, so that confusing the two causes an error. */
  readonly uid: number;
  readonly token = randomBytes(16).toString('hex');
  readonly created = new Date();
  /** The session of the latest login; undefined while the player is offline. */
  session?: Session;
  table?: Table;
  /** Whether matchmaking is in progress. */
  isSearching = false;

  nickname: string;
  avatar: number;
  cash: number;
  withdrawn = 0;
  gold = 300;
  /** Number of card counters that the player owns. */
  recorders = 2;
  /** Number of peek items that the player owns. */
  lookers = 0;

  /** The player's level before their first round. */
  readonly firstLevel: number;
  rounds = 0;
  wins = 0;
  /** Number of wins in a row. */
  streak = 0;
  tasks = newTasks();
  wheel = newWheel();
  /** Rewards for watching a video after each of the latest rounds, until they are claimed. */
  videoRewards: {
    ad_type: string;
    /** The amount that the client displays. After a win, it includes the money won in the round. */
    cash: number;
    /** The amount that the player receives for watching the video. */
    paid: number;
  }[] = [];
  /** The bonus for several wins in a row, if the latest round earned one. */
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

  /** Credits a reward to the account. `cash` is in yuan. */
  pay({ cash = 0, gold = 0 }) {
    this.cash += Math.round(cash * 100);
    this.gold += gold;
  }
}
