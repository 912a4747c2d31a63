/*
 * Brings the list of players to the seats, fades the seats in and out of view, and stores balances
 * that arrive after a bomb. `PlayerBus` sends the list through the framework to the `PlayerView`
 * with the same id, and from there `PlayerViewBus` leaves the display to `IUserViewBus`. Views can
 * be reached once their `start` has registered them. Storing a balance and showing it are separate
 * steps: `PlayerConvert` writes to the models, and `ProcessPlayers` displays them.
 */
import { IMoneyBus } from '../../connection';
import { animate, Component, log, stopAnimations } from '../../engine';
import {
  AutoBind,
  autoJoin,
  IForeacher,
  IIdFilter,
  type INet,
  type IProtoDealer,
  objectMgr,
} from '../../framework';
import type { proto } from '../../protocol';
import { AlphaAnimView } from '../../toolkit';
import { ITokenConvert } from '../messages/interfaces';
import { IBoomAwardNotify } from '../messages/money';
import {
  IOwnTokenBus,
  IPlayerAnimView,
  IPlayerBus,
  IPlayerConvert,
  type IPlayerModel,
  IPlayersModel,
  IPlayerView,
  IPlayerViewBus,
  type IUserView,
  IUserViewBus,
} from './interfaces';
import { UserView } from './nameAndAvatar';
import { TokenableView } from './places';

@AutoBind(IPlayersModel)
export class PlayersModel implements IPlayersModel {
  array: IPlayerModel[] = [];
}

@AutoBind(IPlayerBus)
export class PlayerBus implements IPlayerBus {
  Process(players: IPlayerModel[]): void {
    objectMgr.Single(IForeacher).ForeachModel(IPlayerView, IIdFilter, IPlayerViewBus, players);
  }

  ProcessPlayers(): void {
    this.Process(objectMgr.Single(IPlayersModel).array);
  }

  Show(): void {
    // Reaches the views that have already started; a view that starts later stays transparent
    // until the next call.
    for (const view of objectMgr.GetNewedObjects(IPlayerAnimView)) view.Play();
  }

  Clear(): void {
    for (const view of objectMgr.GetNewedObjects(IPlayerAnimView)) view.Clear();
  }
}

@AutoBind(IPlayerViewBus)
export class PlayerViewBus implements IPlayerViewBus {
  Process({ info }: IPlayerModel, { userView }: IPlayerView): void {
    objectMgr.Single(IUserViewBus).Process(info, userView);
  }
}

export class PlayerView extends TokenableView implements IPlayerView {
  get userView(): IUserView {
    // Expects a `UserView` somewhere below this node and takes the first one.
    return this.node.getAllBelow(UserView)[0]!;
  }

  start(): void {
    objectMgr.AddToNewed(IPlayerView, this);
  }
}

/** Keeps a seat transparent until its player has arrived. */
export class PlayerAnimView extends Component implements IPlayerAnimView {
  /** Duration of the fade, in seconds. */
  fadeTime!: number;
  /**
   * Stays undefined on a node without an `AlphaAnimView`, where `Clear` and `Play` then do
   * nothing.
   */
  private anim?: AlphaAnimView;

  start(): void {
    this.anim = this.node.get(AlphaAnimView);
    // Makes the seat transparent before it is registered, so a `Play` that comes afterwards is not
    // undone by this call.
    this.Clear();
    objectMgr.AddToNewed(IPlayerAnimView, this);
  }

  Clear(): void {
    if (!this.anim) return;
    // Has to come before the alpha is reset, or a fade that is still running would raise it again.
    stopAnimations(this.anim);
    this.anim.alpha = 0;
  }

  Play(): void {
    // Starts from 0 even if the seat is already visible or halfway through a fade, so two fades do
    // not overlap.
    this.Clear();
    if (this.anim) animate(this.anim).to({ alpha: 1 }, this.fadeTime).start();
  }
}

@AutoBind(IPlayerConvert)
export class PlayerConvert implements IPlayerConvert {
  /** Skips the signed-in player, whose balance arrives with `IUserInfoResProto`. */
  toUserInfos(infos: readonly proto.UserBill[]): IPlayerModel[] {
    const players = objectMgr.Single(IPlayersModel).array;
    for (const { seatNo, chips } of infos) {
      // Bills carry the seat number of the server, while the players in the list have local ids.
      const id = objectMgr.Single(ITokenConvert).toLocal(seatNo);
      const player = players.find(player => player.id === id);
      // Bills for seats without a player in the list are ignored.
      if (!player || objectMgr.Single(IOwnTokenBus).Test(player)) continue;
      // Changes the existing `info` object, so whoever shares it sees the new balance.
      player.info.money = objectMgr.Single(IMoneyBus).ToView(chips);
    }
    // Returns the whole list, including players that had no bill.
    return players;
  }
}

/** Stores the other players' balances after a bomb. */
@autoJoin(IBoomAwardNotify)
export class BoomAwardDealer implements IProtoDealer<IBoomAwardNotify> {
  Deal(_net: INet, { bills }: IBoomAwardNotify): void {
    log('BoomAwardDealer');
    // The returned list is not needed here because the models have been changed in place. The
    // seats show the new balances when the players are processed again.
    objectMgr.Single(IPlayerConvert).toUserInfos(bills);
  }
}
