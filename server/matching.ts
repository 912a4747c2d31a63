import { proto } from '../src/protocol';
import type { Account } from './account';
import { MAP, ROOM, Table, type TableSetup } from './table';

export interface SearchSetup {
  /** How long a search takes, in seconds. */
  search?: number;
}

/** Assigns tables to players. */
export class Matching {
  private tables = 100000;

  constructor(private readonly setup: TableSetup & SearchSetup) {}

  /** Seats the player at once, or notifies them of their table after the search. */
  findTable(account: Account) {
    const { search = 0 } = this.setup;
    if (account.table || account.isSearching) return;
    if (!search) {
      this.sitDown(account);
      return;
    }
    account.isSearching = true;
    setTimeout(() => {
      account.isSearching = false;
      const { id } = this.sitDown(account);
      account.session?.send(proto.NotEnterTable, { roomId: ROOM, tableId: id, tableMapId: MAP });
    }, search * 1000);
  }

  private sitDown(account: Account): Table {
    account.table = new Table(++this.tables, account, this.setup);
    return account.table;
  }
}
