import { proto } from '../src/protocol';
import type { Account } from './account';
import { MAP, ROOM, Table, type TableSetup } from './table';

export interface SearchSetup {
  /** How long a search takes, in seconds. */
  search?: number;
}

const FIRST_TABLE = 100000;

/** Assigns tables to players. */
export class Matching {
  private tables = FIRST_TABLE;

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

  /** Numbers the tables from the start. */
  restart() {
    this.tables = FIRST_TABLE;
  }

  private sitDown(account: Account): Table {
    account.table = new Table(++this.tables, account, this.setup);
    return account.table;
  }
}
