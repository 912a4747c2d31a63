import { proto } from '../src/protocol';
import type { Account } from './account';
import { MAP, ROOM, type Setup, Table } from './table';

export interface Search {
  /** Seconds until a table is found. */
  search?: number;
}

/** Finds tables for players who have none. */
export class Matching {
  private tables = 100000;

  constructor(private readonly setup: Setup & Search) {}

  /** The player sits down at once, or hears of his table when the search is over. */
  findTable(account: Account) {
    const { search = 0 } = this.setup;
    if (account.table || account.waits) return;
    if (!search) {
      this.sitDown(account);
      return;
    }
    account.waits = true;
    setTimeout(() => {
      account.waits = false;
      const { id } = this.sitDown(account);
      account.session?.send(proto.NotEnterTable, { roomId: ROOM, tableId: id, tableMapId: MAP });
    }, search * 1000);
  }

  private sitDown(account: Account): Table {
    account.table = new Table(++this.tables, account, this.setup);
    return account.table;
  }
}
