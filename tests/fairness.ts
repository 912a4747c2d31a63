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
  /** The videos that the player has watched, but not been paid for. The times are in milliseconds. */
  private unpaidVideos: { start: number; end: number }[] = [];

  /** Returns the number of unpaid videos since a failure, which may have cost the player a reward. */
  unpaidSince(lastFailure: number): number {
    this.unpaidVideos = this.unpaidVideos.filter(({ start }) => start > lastFailure);
    return this.unpaidVideos.filter(({ end }) => end < performance.now()).length;
  }

  watchPage({ Socket, host }: Page): void {
    const playVideo = host?.callStatic.bind(host);
    if (host && playVideo)
      host.callStatic = (classPath, method, ...others) => {
        const { video, loads, lasts } = host.script;
        const start = performance.now();
        if (method === 'showRewardVideoAd' && video === 'watched')
          this.unpaidVideos.push({ start, end: start + (loads + lasts) * 1000 });
        return playVideo(classPath, method, ...others);
      };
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
      // A restarted server does not know the rewards of earlier rounds.
      if (!claims.includes(type.code) || !session.account?.rounds) return;
      if (code) this.report(`a reward was refused: ${message}`);
      else this.unpaidVideos.shift();
    };
  }

  private report(message: string): void {
    this.error ??= new Error(message);
  }
}
