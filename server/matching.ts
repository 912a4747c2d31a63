import { proto } from '../src/protocol';
import type { Account } from './account';
import { MAP, ROOM, Table, type TableSetup } from './table';

export interface MatchingSetup {
  /** Duration of matchmaking, in seconds. By default, players get a table immediately. */
  search?: number;
}

const FIRST_TABLE = 100000;

/** Finds tables for players. */
export class Matching {
  private tables = FIRST_TABLE;

  constructor(private readonly setup: TableSetup & MatchingSetup) {}

  /** Gives the player a table. If matchmaking takes time, the player is notified when the table is ready. */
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

  /** Resets the table numbers, as a restart of the server does. */
  restart() {
    this.tables = FIRST_TABLE;
  }

  private sitDown(account: Account): Table {
    account.table = new Table(++this.tables, account, this.setup);
    return account.table;
  }
}
