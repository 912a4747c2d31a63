import type { Account } from '../server/account';
import type { Core } from '../server/core';
import { text } from '../server/frames';
import { proto } from '../src/protocol';
import { own, seats } from './nodePaths';
import type { Page } from './pageReload';

/** Codes of the requests that a player sends to bid or to play cards. */
const actions: number[] = [proto.ReqCallScore.code, proto.ReqDiscard.code];
/** Codes of the messages after which it can be the player's turn. */
const turnUpdates: number[] = [
  proto.AckAutoLogin,
  proto.AckCallScore,
  proto.AckDiscard,
  proto.AckEnterTable,
  proto.NotDealCard,
  proto.NotCallScore,
  proto.NotConfirmKing,
  proto.NotDiscard,
].map(({ code }) => code);
/** Message codes of the server's replies to claims. */
const claimReplies: number[] = [
  proto.AckGetAdAward.code,
  proto.AckAuxiliaryReward.code,
  proto.AckReceiveTask.code,
];

const hand = `${own}/PlayerCardsViewDrag_Sorted/Rows`;
/** Names of nodes that can start a round when touched. */
const startNames = /^(StartBtn|goBtn|touchNode|BlackHole)$/;

/** Detects events that must never happen to a player, even if a connection, a video or a server fails. */
export class FairnessWatch {
  /** Describes the first unfair event. */
  error?: Error;
  /** Whether the player has tapped a start button, and has not seen a turn since. */
  wantsRound = false;
  /** Whether the page has received the result of a round but has not shown it yet. */
  isResultDue = false;
  /** Whether the page has received a refusal and has not drawn a frame since. */
  private isRefusalDue = false;
  /** Codes of the claims that the server has refused. The refusals have not reached the page yet. */
  private refusals = new Set<number>();
  /** Id of the latest task that the server refused to pay because it had replaced the task. */
  private oldTask?: string;
  /** The table of the latest result that the server has sent, and of the latest one that the page has received. */
  private tables: { sent?: string; received?: string } = {};
  /** Start and end of each video for which the player has not received a reward yet. */
  private unpaidVideos: { start: number; end: number }[] = [];
  /** Codes of the replies that confirm a reward but have not reached the page yet. */
  private undeliveredReplies = new Set<number>();
  /**
   * Codes of the replies that confirmed a reward but were lost before the latest login. The player does not
   * know about these rewards, so watching another video and claiming them again is not an error.
   */
  private lostReplies = new Set<number>();

  /** Returns how many videos started after `time` and ended without a reward. */
  unpaidSince(time: number): number {
    this.unpaidVideos = this.unpaidVideos.filter(({ start }) => start > time);
    return this.unpaidVideos.filter(({ end }) => end < performance.now()).length;
  }

  /** Has to be called after each frame. */
  checkFrame({ stage, toasts }: Page): void {
    const hasHand = stage.find(hand)?.children.some(row => row.children.length);
    if (hasHand && seats.some(seat => stage.find(`${seat}/CountDownView/View`)?.shown))
      this.wantsRound = false;
    if (this.isRefusalDue && !toasts().length) this.report('a refusal was not shown');
    this.isRefusalDue = false;
  }

  watchPage({ Socket, host, pointer, targetsAt }: Page): void {
    const { down } = pointer;
    pointer.down = (position, finger) => {
      if (startNames.test(targetsAt(position)[0]?.name ?? '')) this.wantsRound = true;
      down(position, finger);
    };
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
    this.isResultDue = false;
    Socket.onMessage = (direction, code) => {
      if (direction === 'received') {
        this.undeliveredReplies.delete(code);
        if (this.refusals.delete(code)) this.isRefusalDue = true;
        if (code === proto.NotSettlement.code) this.noteResult();
        if (code === proto.AckAutoLogin.code) {
          this.lostReplies = new Set(this.undeliveredReplies);
          this.refusals.clear(); // they were lost with the earlier connection
        }
        if (turnUpdates.includes(code)) hasActed = false;
      } else if (code === proto.ReqWechatLogin.code) {
        this.wantsRound = false; // the login may be for another account
      } else if (actions.includes(code)) {
        if (hasActed) this.report('the player has acted twice in one turn');
        hasActed = true;
      }
    };
  }

  watchServer(server: Core): void {
    const findTable = server.matching.findTable.bind(server.matching);
    server.matching.findTable = account => {
      if (!account.table && !account.isSearching && !this.wantsRound)
        this.report('a round has started without a request from the player');
      findTable(account);
    };
    const transmit = server.transmit.bind(server);
    server.transmit = (session, type, fields) => {
      if (type.code === proto.NotSettlement.code) this.tables.sent = Reflect.get(fields, 'tableId');
      const { code, message } = Object(Reflect.get(fields, 'jsonResp'));
      const isTask = type.code === proto.AckReceiveTask.code;
      if (code && isTask && this.isOldTask(server, session.account)) this.lostReplies.add(type.code);
      if (claimReplies.includes(type.code)) (code ? this.refusals : this.undeliveredReplies).add(type.code);
      transmit(session, type, fields);
      // If the account has no rounds, the server has restarted and has forgotten the earlier ones.
      if (!claimReplies.includes(type.code) || !session.account?.rounds) return;
      if (!code || this.lostReplies.has(type.code)) this.unpaidVideos.pop();
      else this.report(`a reward was refused: ${message}`);
    };
  }

  /**
   * Whether the latest claim was for a task that the server has replaced. Only the first such claim is excused,
   * because the refusal tells the player.
   */
  private isOldTask({ frames }: Core, account?: Account): boolean {
    const { message } = frames.filter(({ code }) => code === proto.ReqReceiveTask.code).pop()!;
    const id = text((message as proto.ReqReceiveTask).task_id);
    const isRepeated = id === this.oldTask;
    this.oldTask = id;
    return !isRepeated && !account?.tasks.some(({ task_id }) => task_id === id);
  }

  /** The page shows a result only once, even if the server sends it again. */
  private noteResult(): void {
    const { sent, received } = this.tables;
    if (sent !== received) this.isResultDue = true;
    this.tables.received = sent;
  }

  private report(message: string): void {
    this.error ??= new Error(message);
  }
}
