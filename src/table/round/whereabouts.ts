import { IUserInfoProto } from '../../account/interfaces';
import { IReconnect, isAwaited, onLostReply } from '../../connection';
import { app, clock, type Timer } from '../../engine';
import { objectMgr, send } from '../../framework';
import { IActivableViewBus, IToastBus } from '../../toolkit';
import { IRecorderBus } from '../cards/interfaces';
import { IEnterRoomReq } from '../messages/interfaces';
import { IEnterTableReq } from '../messages/snapshot';
import { ICardCountBus, IMoneyTipBus, IMoneyTipsModel, IPlayerBus, IReachTipBus } from '../seats/interfaces';
import { IBgmBus } from '../sounds/interfaces';
import { ICountDownBus, TurnButtons } from '../turns/interfaces';
import {
  AppUIType,
  GameState,
  IClearBus,
  IHomeBus,
  IHomeView,
  IMatchView,
  type IReInGameModel,
  IStartGameBus,
  ITableInfo,
} from './interfaces';
import { cancelPending } from './laterInRound';
import { resetRoundState } from './roundState';

/**
 * Where the player is: in the hall with the home panel, waiting for a round to begin, playing it, or reading its
 * result.
 */
export type Whereabouts = 'home' | 'waiting' | 'playing' | 'result';

/** Seconds from a login until the player returns to their table. */
const REJOIN_DELAY = 1;
/** Seconds from the tap on the start button until the client sends the request for a table. */
const REQUEST_DELAY = 0.2;
/** Seconds from the last card until the result opens. Until then, the player can see the remaining cards. */
const RESULT_DELAY = 2;
/** Seconds until the client asks for another table. */
const RETRY_DELAY = 2;
/** Seconds that the player waits for a round, or for the state of a table to which they return. */
const ROUND_TIMEOUT = 30;
/** Seconds that a player who has returned to a table without a hand waits for a hand or a result. */
const IDLE_TIMEOUT = 8;
/** Seconds without a countdown after which the client asks whether the round is still running. */
const TURN_TIMEOUT = 30;
const MUSIC_DELAY = 0.1;

const table = () => objectMgr.Single(ITableInfo);
const playLobbyMusic = () => objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
/** Whether the client is about to log in again, because it is disconnected or in the background. */
const isOffline = () => app.hidden || objectMgr.Single(IReconnect).isRun;
const prepareTable = (model: IReInGameModel) => objectMgr.Single(IStartGameBus).Do(model);

/**
 * Decides what the player sees: the home panel, the table or a result. Each method handles one event. Whenever the
 * player moves on, everything that was planned until then is cancelled.
 *
 * Servers differ in their result codes, in how long they keep a finished table, and in what they send again. Only
 * a hand or a result that arrives is therefore certain. If neither arrives in time, the player goes home.
 */
class PlayerWhereabouts {
  at: Whereabouts = 'home';
  /** The table of the last result. The server may keep it for a while, or use it again for the next round. */
  private settled = '';
  /** Whether a round has begun since the last result. True at first, because a missed result may follow. */
  private isUnsettled = true;
  private isResultOpen = false;
  /** Handles a result that has arrived between the login and the opening of the hall. */
  private earlyResult?: () => void;
  /** Whether the server has not described the player's table since the last login or start. */
  needsTable = false;
  /** Whether the client follows a round that has begun. False after each login until a hand arrives. */
  hasBegun = false;
  private planned: Timer[] = [];
  private retry?: Timer;
  private timeout?: Timer;
  /** When `timeout` is due. Timers may stand still while the phone is asleep. */
  private deadline = 0;

  get isInRound(): boolean {
    return this.at === 'waiting' || this.at === 'playing';
  }

  private go(at: Whereabouts): void {
    for (const timer of this.planned.splice(0)) timer.stop();
    this.timeout?.stop();
    this.isResultOpen = false;
    this.hasBegun = false;
    this.at = at;
  }

  /** Runs `step` after a delay, unless the player has moved on by then. */
  later(seconds: number, step: () => void): Timer {
    const timer = clock.after(seconds, step);
    this.planned.push(timer);
    return timer;
  }

  /** Sends the player home if neither a hand nor a result arrives within `seconds`. */
  private expectRound(seconds: number): void {
    this.hasBegun = false;
    this.timeout?.stop();
    this.deadline = Date.now() + seconds * 1000;
    this.timeout = clock.after(seconds, () => this.giveUp());
  }

  /** A hand has arrived. If the turns end without a result, for example because it is lost, asks for the table. */
  play(): void {
    this.go('playing');
    this.isUnsettled = true;
    this.hasBegun = true;
    let silence = 0;
    this.timeout = clock.every(1, () => {
      silence = isOffline() || objectMgr.Single(ICountDownBus).isRunning ? 0 : silence + 1;
      if (silence === TURN_TIMEOUT) this.rejoin();
    });
  }

  /** The player has a table. The client does not know yet whether a round is running there. */
  private sitDown(): void {
    if (this.at !== 'waiting') this.go('playing');
    this.expectRound(ROUND_TIMEOUT);
  }

  /** Asks the server for the player's table. `assign` and `enter` follow. */
  private ask(): void {
    this.needsTable = true;
    send(IEnterRoomReq);
  }

  /** Whether the player has seen the end of the round at this table, so that only a new hand is of interest. */
  private isSeen(id: string): boolean {
    return this.at === 'result' || (this.at === 'home' && id === this.settled && !this.isUnsettled);
  }

  /** The player wants to play a new round. */
  start(): void {
    if (this.at === 'result') return; // a result that the player has missed opens first
    if (this.at !== 'waiting') {
      this.go('waiting');
      this.expectRound(ROUND_TIMEOUT);
    }
    prepareTable({ isReInGame: false });
    this.later(REQUEST_DELAY, () => {
      table().id = ''; // the server only looks for a new table if the request contains no id
      this.ask();
    });
  }

  /** The table that the server has named is of no use. It may find another one soon. */
  private tryAgain(): void {
    this.retry?.stop();
    this.retry = this.later(RETRY_DELAY, () => this.start());
  }

  /** The player returns to their table. */
  rejoin(): void {
    this.sitDown();
    prepareTable({ isReInGame: true });
    this.later(REQUEST_DELAY, () => this.ask());
  }

  /** The login reply names the player's table, if there is one. As soon as the hall is open, `login` follows. */
  locate(id: string): void {
    // Cancels requests that were planned before the disconnect.
    if (this.isInRound) for (const timer of this.planned.splice(0)) timer.stop();
    if (id) this.timeout?.stop();
    table().id = id;
    this.earlyResult = undefined;
  }

  /** The client has logged in, and the hall is open. */
  login(): void {
    const { id } = table();
    this.needsTable = id !== '';
    if (this.at === 'waiting' && Date.now() > this.deadline) this.goHome(); // nobody waits for a round that long
    if (id && this.isSeen(id)) {
      this.ask();
      this.expectRound(IDLE_TIMEOUT);
    } else if (id) {
      this.sitDown();
      this.later(REJOIN_DELAY, () => this.rejoin());
    } else if (this.at === 'waiting') {
      this.start(); // the server may have stopped looking for a table
    } else {
      if (this.at === 'playing') this.goHome(); // the round has ended without the player
      this.later(MUSIC_DELAY, playLobbyMusic);
    }
    this.earlyResult?.();
    this.earlyResult = undefined;
  }

  /** The server has assigned a table. If `info` contains no id, it is still looking for one. */
  assign(info?: ITableInfo): void {
    const isClosed = table().id && !info?.id;
    Object.assign(table(), info);
    if (isClosed && this.at === 'waiting') this.tryAgain();
    else if (isClosed && this.at === 'playing') this.expectRound(IDLE_TIMEOUT);
    if (!this.isInRound && info?.id && !this.isSeen(info.id)) {
      this.needsTable = true;
      this.sitDown(); // the server has found a table after the player had given up
      prepareTable({ isReInGame: true });
    }
    send(IEnterTableReq);
  }

  /** The server has sent the state of the player's table. `show` displays it. */
  enter(id: string, state: number, show: () => void): void {
    const hasHand = state >= GameState.Bidding && state <= TurnButtons.PassOnly;
    if (!this.isInRound && !hasHand) {
      this.leaveTable();
      return;
    }
    this.needsTable = false;
    this.retry?.stop();
    table().id = id;
    if (hasHand) {
      const isAway = !this.isInRound;
      this.play();
      if (isAway) prepareTable({ isReInGame: true });
    } else if (this.at === 'playing') {
      this.expectRound(IDLE_TIMEOUT);
    } else if (id === this.settled || state > GameState.Playing) {
      this.tryAgain(); // the server has not closed the finished table yet
      if (state > GameState.Playing) return;
    } else {
      this.expectRound(ROUND_TIMEOUT);
    }
    objectMgr.Single(IHomeBus).Show(false);
    show();
  }

  /** The server has no table for the player, or none yet. */
  missTable(): void {
    if (isAwaited(IEnterTableReq)) return; // the reply to a later request follows
    if (this.at === 'waiting' && table().id) this.tryAgain();
    else if (!this.isInRound) this.leaveTable();
    else if (this.at === 'playing') {
      this.expectRound(this.needsTable ? IDLE_TIMEOUT : ROUND_TIMEOUT);
      if (!this.needsTable) this.ask(); // the table has closed, or the reply belongs to an earlier request
    }
  }

  /**
   * A round begins at the table `id`. Returns false if the client does not know the table, for example because the
   * player had given up, and has to ask for its state first.
   */
  begin(id: string): boolean {
    if (this.isInRound && !this.needsTable) {
      this.play();
      return true;
    }
    this.isUnsettled = true;
    this.assign({ id: id || table().id, mapId: table().mapId });
    return false;
  }

  /** Calls `deal` when the hall is open: at once, or after the login that is still in progress. */
  whenOpen(deal: () => void): void {
    if (objectMgr.GetNewedObjects(IHomeView).length) deal();
    else this.earlyResult = deal;
  }

  /**
   * The result of a round has arrived. `show` opens it. Returns false if the player has seen this result before.
   */
  settle(id: string, show: () => void): boolean {
    if (!this.isUnsettled && (!id || id === this.settled)) return false;
    this.isUnsettled = false;
    this.settled = id;
    table().id = '';
    this.go('result');
    objectMgr.Single(IHomeBus).Show(false);
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, false);
    this.later(RESULT_DELAY, () => {
      this.isResultOpen = true;
      show();
    });
    return true;
  }

  /** The player has closed the result. The home panel appears after `pause` seconds. */
  closeResult(pause: number): void {
    send(IUserInfoProto);
    if (!this.isResultOpen) return; // the window belongs to an earlier round
    this.go('home');
    this.leaveTable();
    objectMgr.Single(IMoneyTipBus).Process(objectMgr.Single(IMoneyTipsModel).array);
    objectMgr.Single(IPlayerBus).ProcessPlayers();
    this.clearTable();
    objectMgr.Single(IReachTipBus).Run();
    this.later(pause, () => objectMgr.Single(IHomeBus).Show(true));
    playLobbyMusic();
  }

  /** Clears the table and shows the home panel at once, without a result. */
  goHome(): void {
    this.go('home');
    this.clearTable();
    objectMgr.Single(IHomeBus).Show(true);
  }

  /** Neither a hand nor a result has arrived in time. If one of them arrives later, the player still sees it. */
  private giveUp(): void {
    if (this.at === 'playing' && isOffline()) return; // the next login tells whether the player still has a table
    this.leaveTable();
    if (!this.isInRound) return;
    if (this.at === 'waiting') objectMgr.Single(IToastBus).Show('网络异常，请稍后再试');
    this.goHome();
    playLobbyMusic();
    send(IUserInfoProto); // the round may have changed the balance
  }

  /** The scene closes. If a round is running, the next login leads back to it. */
  leaveScene(): void {
    if (this.at === 'result' && !this.isResultOpen) this.isUnsettled = true; // the player has not seen it yet
    this.go('home');
    cancelPending();
    objectMgr.Single(ICountDownBus).Clear();
    resetRoundState();
  }

  private leaveTable(): void {
    this.needsTable = false;
    table().id = '';
  }

  private clearTable(): void {
    objectMgr.Single(IClearBus).Clear();
    objectMgr.Single(ICardCountBus).Show(false);
    objectMgr.Single(ICountDownBus).Clear();
    objectMgr.Single(IRecorderBus).openRecorderView(false);
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, false);
  }
}

export const whereabouts = new PlayerWhereabouts();

for (const request of [IEnterRoomReq, IEnterTableReq])
  onLostReply(request, () => {
    if (whereabouts.needsTable) send(request);
  });
