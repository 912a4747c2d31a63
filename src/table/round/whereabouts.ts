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
import { ICountDownBus } from '../turns/interfaces';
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
 * Where the player is:
 * - `home`: in the hall, with the home panel
 * - `searching`: at no table yet, or at one that the server has not described
 * - `waiting`: at a table whose round has not begun
 * - `returning`: on the way back to a table whose round may have ended
 * - `playing`: in a round that the client follows
 * - `ending`: looking at the remaining cards
 * - `result`: reading the result
 */
export type Whereabouts = 'home' | 'searching' | 'waiting' | 'returning' | 'playing' | 'ending' | 'result';

/** The ids by which a message names its round. Some servers reuse tables, others leave `roundId` empty. */
export interface RoundIds {
  tableId: string;
  roundId?: string;
}

/** Whether both are the same round, as far as their ids tell. */
function isSame(a: RoundIds, b?: RoundIds): boolean {
  if (!b) return false;
  return a.roundId && b.roundId ? a.roundId === b.roundId : !a.tableId || a.tableId === b.tableId;
}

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
  /** The round whose result the player has not seen. When the page opens, there may be one that is not known yet. */
  private round?: RoundIds = { tableId: '' };
  /** The round of the latest result. */
  private settled?: RoundIds;
  /** Handles a result that has arrived between the login and the opening of the hall. */
  private earlyResult?: () => void;
  private planned: Timer[] = [];
  private question?: Timer;
  private timeout?: Timer;
  /** When the player began to wait for a hand or a result. Timers may stand still while the phone is asleep. */
  private since = 0;

  /** Whether the player wants a new round, and it has not begun. */
  private get isWaiting(): boolean {
    return this.at === 'searching' || this.at === 'waiting';
  }

  get isInRound(): boolean {
    return this.isWaiting || this.at === 'returning' || this.at === 'playing';
  }

  /** Whether the server still has to describe the player's table. */
  get needsTable(): boolean {
    return this.isInRound ? this.at === 'searching' || this.at === 'returning' : table().id !== '';
  }

  private get secondsWaited(): number {
    return (Date.now() - this.since) / 1000;
  }

  private go(at: Whereabouts): void {
    for (const timer of this.planned.splice(0)) timer.stop();
    this.timeout?.stop();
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
    this.timeout?.stop();
    this.since = Date.now();
    this.timeout = clock.after(seconds, () => this.giveUp());
  }

  /** Asks for the table `id`, or for a new one if `id` is empty. Replaces the question that was planned before. */
  private ask(id: string, seconds = REQUEST_DELAY): void {
    this.question?.stop();
    this.question = this.later(seconds, () => {
      if (isOffline()) return; // the next login asks
      if (this.isWaiting) this.at = 'searching';
      table().id = id;
      send(IEnterRoomReq); // `assign` and `enter` follow
    });
  }

  /**
   * Asks again, unless a hand or a result arrives first. Some servers begin the round, or repeat the result, some
   * seconds after the last request. So that they get there, each pause is as long as the whole wait until then.
   */
  private askAgain(id: string, seconds = RETRY_DELAY): void {
    this.ask(id, Math.max(seconds, this.secondsWaited));
  }

  /** The client follows `round`. If the turns end without a result, for example because it is lost, it asks again. */
  private play(round: RoundIds): void {
    if (this.at !== 'playing') this.go('playing');
    this.timeout?.stop();
    this.round = round;
    let silence = 0;
    this.timeout = clock.every(1, () => {
      silence = objectMgr.Single(ICountDownBus).isRunning ? 0 : silence + 1;
      if (silence === TURN_TIMEOUT) this.rejoin();
    });
  }

  /** The player has a table, but the client does not know what happens there. */
  private sitDown(): void {
    this.go(this.isWaiting ? 'searching' : 'returning');
    this.expectRound(ROUND_TIMEOUT);
  }

  /** The player wants to play a new round. */
  start(): void {
    if (this.at === 'ending' || this.at === 'result') return; // a result that the player has missed opens first
    this.go('searching');
    this.expectRound(ROUND_TIMEOUT);
    this.round = undefined;
    prepareTable({ isReInGame: false });
    this.ask('');
  }

  /** The player returns to their table. */
  rejoin(): void {
    this.sitDown();
    prepareTable({ isReInGame: true });
    this.ask(table().id);
  }

  /** The login reply names the player's table, if there is one. As soon as the hall is open, `login` follows. */
  locate(id: string): void {
    // Cancels requests that were planned before the disconnect.
    if (this.isInRound) for (const timer of this.planned.splice(0)) timer.stop();
    if (id) this.timeout?.stop(); // the identity check may take some seconds
    table().id = id;
  }

  /** The client has logged in, and the hall is open. */
  login(): void {
    const { id } = table();
    if (this.isWaiting && this.secondsWaited > ROUND_TIMEOUT) this.goHome(); // nobody waits for a round that long
    if (id && !this.isInRound && !this.round) {
      send(IEnterRoomReq); // the player only leaves the hall or the result for a new hand or result
    } else if (id) {
      this.sitDown();
      this.later(REJOIN_DELAY, () => this.rejoin());
    } else if (this.isWaiting) {
      this.start(); // the server may have stopped looking for a table
    } else {
      if (this.isInRound) this.goHome(); // the round has ended without the player
      this.later(MUSIC_DELAY, playLobbyMusic);
    }
  }

  /** The server has assigned a table. If `info` contains no id, it is still looking for one. */
  assign(info?: ITableInfo): void {
    const isClosed = table().id && !info?.id;
    if (isClosed && this.at === 'playing') return; // the reply belongs to an earlier request
    Object.assign(table(), info);
    if (isClosed && this.isWaiting) this.askAgain('');
    else if (isClosed) this.expectResult();
    else if (!this.isInRound) this.expectRound(IDLE_TIMEOUT); // some servers do not describe a finished table
    send(IEnterTableReq);
  }

  /** The server has sent the state of the player's table. `show` displays it. */
  enter(round: RoundIds, state: number, show: () => void): void {
    if (this.at === 'playing' && state < GameState.Bidding) return; // the description is older than the round
    const isAway = !this.isInRound;
    table().id = round.tableId;
    // If the server was slow, the description may be older than the result, which the player has already seen.
    const isSeen = isAway && !this.round && !!round.roundId && round.roundId === this.settled?.roundId;
    if (!isSeen && state >= GameState.Bidding && state <= GameState.Passing) {
      this.play(round);
      if (isAway) prepareTable({ isReInGame: true });
    } else if (!this.isWaiting) {
      this.expectResult();
      if (isAway) return;
    } else if (state > GameState.Passing) {
      this.askAgain(''); // the server has not closed the finished table yet
      return;
    } else {
      this.at = 'waiting';
      if (this.round) {
        this.askAgain(round.tableId, REQUEST_DELAY); // the description is older than the start notice
      } else if (isSame(round, this.settled)) {
        this.askAgain(''); // this is the finished table, or a new one with the same ids
      } else {
        this.question?.stop();
        this.expectRound(ROUND_TIMEOUT);
      }
    }
    show();
  }

  /** The server has no table for the player, or none yet. Some servers only describe it when the round begins. */
  missTable(): void {
    if (this.at === 'playing') return; // the reply belongs to an earlier request
    const { id } = table();
    if (!this.isWaiting) this.expectResult();
    else if (id) this.askAgain(id, IDLE_TIMEOUT);
  }

  /** The server has no hand for a player who does not want a new round. The result of the last one may follow. */
  private expectResult(): void {
    if (this.isInRound) this.expectRound(IDLE_TIMEOUT);
    else table().id = '';
  }

  /**
   * A round begins. Returns false if the client already follows this round, or if it does not know the table, for
   * example because the player had given up, and needs its state first.
   */
  begin(round: RoundIds): boolean {
    if (this.at === 'playing' && isSame(round, this.round)) return false; // the notice comes twice, or after the deal
    if (this.at === 'waiting' || this.at === 'playing') {
      this.play(round);
      return true;
    }
    this.round = round;
    if (round.tableId) table().id = round.tableId; // if the hall is not open yet, the client asks later
    this.expectRound(ROUND_TIMEOUT); // also shortens the pauses between questions again
    // A description that is on its way contains the hand, unless the server has written it before the round began.
    const isAsked = isAwaited(IEnterRoomReq) || isAwaited(IEnterTableReq);
    this.ask(table().id, isAsked ? RETRY_DELAY : 0);
    return false;
  }

  /** Calls `deal` when the hall is open: at once, or after the login that is still in progress. */
  whenOpen(deal: () => void): void {
    if (objectMgr.GetNewedObjects(IHomeView).length) deal();
    else this.earlyResult = deal;
  }

  /** The scene has opened, and its home panel can be hidden. */
  enterScene(): void {
    this.earlyResult?.();
    this.earlyResult = undefined; // the next scene must not open it again
  }

  /**
   * The result of a round has arrived. `show` opens it. Returns false if the player has seen this result before.
   */
  settle(round: RoundIds, show: () => void): boolean {
    // If a server gives all rounds the same ids, a round has to begin between two results.
    if (isSame(round, this.settled) && !isSame(round, this.round)) return false;
    if (this.round && isSame(this.round, round)) this.round = undefined;
    this.settled = round;
    table().id = '';
    this.go('ending');
    objectMgr.Single(IHomeBus).Show(false);
    objectMgr.Single(IActivableViewBus).SetActive(IMatchView, false);
    this.later(RESULT_DELAY, () => {
      this.at = 'result';
      show();
    });
    return true;
  }

  /** The player has closed the result. The home panel appears after `pause` seconds. */
  closeResult(pause: number): void {
    send(IUserInfoProto);
    if (this.at !== 'result') return; // the window belongs to an earlier round
    this.go('home');
    table().id = ''; // a login while the result was open may have named the table again
    objectMgr.Single(IMoneyTipBus).Process(objectMgr.Single(IMoneyTipsModel).array);
    objectMgr.Single(IPlayerBus).ProcessPlayers();
    this.clearTable();
    objectMgr.Single(IReachTipBus).Run();
    this.later(pause, () => objectMgr.Single(IHomeBus).Show(true));
    if (this.round) this.ask(this.round.tableId); // the result of an earlier round has interrupted this one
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
    if (this.at === 'returning' && isOffline()) {
      this.expectRound(IDLE_TIMEOUT); // the next login tells whether the player still has a table
      return;
    }
    table().id = '';
    if (!this.isInRound) return;
    if (this.isWaiting) objectMgr.Single(IToastBus).Show('网络异常，请稍后再试');
    this.goHome();
    playLobbyMusic();
    send(IUserInfoProto); // the round may have changed the balance
  }

  /** The scene closes. If a round is running, the next login leads back to it. */
  leaveScene(): void {
    if (this.at === 'ending') this.round = this.settled; // the player has not seen the result yet
    this.go('home');
    cancelPending();
    objectMgr.Single(ICountDownBus).Clear();
    resetRoundState();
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
