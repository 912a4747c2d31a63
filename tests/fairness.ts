import type { Core } from '../server/core';
import { proto } from '../src/protocol';
import type { Page } from './pageReload';

/** Requests by which the player acts in a round. */
const acts: number[] = [proto.ReqCallScore.code, proto.ReqDiscard.code];
/** Messages after which the player may act again: those that show whose turn it is, and a new login. */
const turns: number[] = [
  proto.AckAutoLogin,
  proto.AckCallScore,
  proto.AckDiscard,
  proto.AckEnterTable,
  proto.NotDealCard,
  proto.NotCallScore,
  proto.NotConfirmKing,
  proto.NotDiscard,
].map(({ code }) => code);
/** Replies to the claim of a reward. */
const claims: number[] = [proto.AckGetAdAward.code, proto.AckAuxiliaryReward.code, proto.AckReceiveTask.code];

/** Notices what must never happen to a player, whatever fails. */
export class FairnessWatch {
  /** The first violation. */
  error?: Error;
  /** How many touches have requested a round that has not started yet. */
  requests = 0;

  watchPage({ Socket }: Page): void {
    let hasActed = false;
    Socket.onMessage = (direction, code) => {
      if (direction === 'received') hasActed &&= !turns.includes(code);
      else if (acts.includes(code)) {
        if (hasActed) this.report('the player has acted twice in one turn');
        hasActed = true;
      }
    };
  }

  watchServer(server: Core): void {
    const findTable = server.matching.findTable.bind(server.matching);
    server.matching.findTable = account => {
      if (!account.table && !account.isSearching && --this.requests < 0)
        this.report('a round has started that the player did not request');
      findTable(account);
    };
    const transmit = server.transmit.bind(server);
    server.transmit = (session, type, fields) => {
      transmit(session, type, fields);
      const { code, message } = Object(Reflect.get(fields, 'jsonResp'));
      if (code && claims.includes(type.code)) this.report(`a reward was refused: ${message}`);
    };
  }

  private report(message: string): void {
    this.error ??= new Error(message);
  }
}
