import { IUserInfoProto } from '../../account/interfaces';
import { isAwaited, onLostReply } from '../../connection';
import { clock, type Timer } from '../../engine';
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
/** Seconds that the server needs to close a table when it learns that the result has arrived. */
const RELEASE_TIME = 2;
const MUSIC_DELAY = 0.1;

const table = () => objectMgr.Single(ITableInfo);
const playLobbyMusic = () => objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);

/**
 * Decides what the player sees: the home panel, the table or a result. Each method handles one event. Whenever the
 * player moves on, everything that was planned until then is cancelled.
 */
class PlayerWhereabouts {
  at: Whereabouts = 'home';
  /** The last table whose result has arrived. The server may not know yet that it has arrived. */
  private settled?: string;
  private isResultOpen = false;
  private planned: Timer[] = [];

  get isInRound(): boolean {
    return this.at === 'waiting' || this.at === 'playing';
  }

  go(at: Whereabouts): void {
    for (const timer of this.planned.splice(0)) timer.stop();
    this.isResultOpen = false;
    this.at = at;
  }

  /** Runs `step` after a delay, unless the player has moved on by then. */
  later(seconds: number, step: () => void): void {
    this.planned.push(clock.after(seconds, step));
  }

  /** The player wants to play a new round. */
  start(): void {
    if (this.at !== 'waiting') this.go('waiting');
    table().id = ''; // the server only looks for a new table if the request contains no id
    this.request({ isReInGame: false });
  }

  /** The player returns to their table. */
  rejoin(): void {
    this.request({ isReInGame: true });
  }

  /** The login reply names the player's table, if there is one. As soon as the hall is open, `login` follows. */
  locate(id: string): void {
    if (this.isInRound) this.go(this.at); // cancels requests that were planned before the disconnect
    table().id = id;
  }

  /** The client has logged in, and the hall is open. */
  login(): void {
    const { id } = table();
    if (id === this.settled) {
      send(IEnterTableReq); // the server repeats the result, learns that it has arrived, and closes the table
    } else if (id) {
      this.go('playing'); // the round may have begun while the connection was down
      this.later(REJOIN_DELAY, () => this.rejoin());
    } else if (this.at === 'waiting') {
      this.start(); // the server may have stopped looking for a table
    } else {
      if (this.at === 'playing') this.goHome(); // the round has ended without the player
      this.later(MUSIC_DELAY, playLobbyMusic);
    }
  }

  /** The server has found a table. If `info` contains no id, the server is still looking for one. */
  assign(info?: ITableInfo): void {
    Object.assign(table(), info);
    send(IEnterTableReq);
  }

  /** The server has sent the state of the player's table. `show` displays it. */
  enter(id: string, state: number, show: () => void): void {
    if (id === this.settled && state === GameState.Settled) {
      table().id = '';
      if (this.at === 'waiting') this.later(RELEASE_TIME, () => this.start());
      return;
    }
    if (id === this.settled) this.settled = undefined; // a restarted server reuses the ids of its tables
    table().id = id;
    if (this.at !== 'waiting' || state >= GameState.Bidding) this.go('playing');
    objectMgr.Single(IHomeBus).Show(false);
    show();
  }

  /** All seats are taken, and the round begins. */
  begin(): void {
    if (this.at === 'waiting') this.go('playing');
  }

  /** The server has rejected a request for a table. */
  refuse(): void {
    if (isAwaited(IEnterTableReq)) return; // the server may accept the next request
    const { id } = table();
    table().id = '';
    if (this.at === 'waiting' && id === this.settled) {
      this.start(); // the server has just closed the finished table, and can now look for a new one
    } else if (this.isInRound) {
      this.goHome();
      playLobbyMusic();
      objectMgr.Single(IToastBus).Show('网络异常，请稍后再试');
    }
  }

  /**
   * The result of a round has arrived. `show` opens it. Returns false if the player has seen this result before.
   */
  settle(id: string, show: () => void): boolean {
    if (!id || id === this.settled) return false;
    this.settled = id;
    table().id = '';
    this.go('result');
    this.later(RESULT_DELAY, () => {
      this.isResultOpen = true;
      show();
    });
    return true;
  }

  /** The player has closed the result. The home panel appears after `pause` seconds. */
  closeResult(pause: number): void {
    if (!this.isResultOpen) return;
    this.go('home');
    objectMgr.Single(IMoneyTipBus).Process(objectMgr.Single(IMoneyTipsModel).array);
    objectMgr.Single(IPlayerBus).ProcessPlayers();
    this.clearTable();
    objectMgr.Single(IReachTipBus).Run();
    this.later(pause, () => objectMgr.Single(IHomeBus).Show(true));
    send(IUserInfoProto);
    playLobbyMusic();
  }

  /** Clears the table and shows the home panel at once, without a result. */
  goHome(): void {
    this.go('home');
    this.clearTable();
    objectMgr.Single(IHomeBus).Show(true);
  }

  /** The scene closes. If a round is running, the next login leads back to it. */
  leaveScene(): void {
    if (this.at === 'result' && !this.isResultOpen) this.settled = undefined; // the player has not seen it yet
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

  private request(model: IReInGameModel): void {
    objectMgr.Single(IStartGameBus).Do(model);
    this.later(REQUEST_DELAY, () => send(IEnterRoomReq));
  }
}

export const whereabouts = new PlayerWhereabouts();

onLostReply(IEnterTableReq, () => send(IEnterTableReq));
onLostReply(IEnterRoomReq, () => {
  if (whereabouts.isInRound) send(IEnterRoomReq);
});
