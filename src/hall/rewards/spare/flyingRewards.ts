// Unused: an animation of flying rewards. The game plays the animation in flyingCoins.ts instead.

import { animate, build, Component, log, type Point, type Prefab, type SceneNode } from '../../../engine';
import { AutoBind, ComponentProxy, ProxyHelper } from '../../../framework';
import { AppUIType } from '../../../table/round/interfaces';
import { AStateView } from '../../../toolkit';
import { circlePoints, type FlightTimes } from '../flyingCoins';
import { RewardType } from '../interfaces';
import { IFlayGainItemAni } from './interfaces';

@AutoBind(IFlayGainItemAni)
export class FlyGainProxy extends ComponentProxy<IFlayGainItemAni> implements IFlayGainItemAni {
  playCoinFlyAnim(types: RewardType[], count: number): void {
    this.v?.playCoinFlyAnim(types, count);
  }
}

/** Remembers whether the player is in the hall or at the table. */
export class FlyGainStateView extends AStateView {
  private current = -1;

  start(): void {
    this.state = AppUIType.Lobby;
  }

  override set state(state: number) {
    this.current = state;
    log('FlyGainStateView', state);
  }

  getState(): number {
    return this.current;
  }
}

/** Identifies a flying coin or gold ingot. */
export class FlyGainView extends Component {
  flayItemId = 0;
}

/** Makes cash and gold burst out of a button and fly to the visible balances. */
export class FlyGainItemAni extends Component implements IFlayGainItemAni {
  coinItem!: Prefab;
  goldItem!: Prefab;
  mainCoinPos!: SceneNode;
  mainGoldPos!: SceneNode;
  gameCoinPos!: SceneNode;
  gameGoldPos!: SceneNode;
  startPos!: SceneNode;
  /** The rewards first move to a circle with this radius. */
  r!: number;
  /** The rewards start in a circle. Each is shifted randomly by up to this distance. */
  randomScope!: number;
  times!: FlightTimes;
  private endPosArray: Point[] = [];

  start(): void {
    ProxyHelper.AddTo(IFlayGainItemAni, this);
    const ends = [this.mainCoinPos, this.mainGoldPos, this.gameCoinPos, this.gameGoldPos];
    this.endPosArray = ends.map(node => node.worldPosition);
  }

  playCoinFlyAnim(types: RewardType[], count: number): void {
    const { burst, next, flight } = this.times;
    const centre = this.startPos.position;
    const pieces = circlePoints(this.r, centre, count, this.randomScope).map((point, k) => {
      const type = types[types.length > 1 ? (k + 1) % 2 : 0]!;
      const end = this.getEndPos(type);
      return {
        node: this.New(type, centre),
        point,
        end,
        distance: Math.hypot(end.x - point.x, end.y - point.y),
      };
    });
    pieces.sort((a, b) => a.distance - b.distance);
    pieces.forEach(({ node, point, end }, n) => {
      animate(node)
        .to({ position: point }, burst)
        .wait(next * n)
        .to({ worldPosition: end }, flight, 'sineInOut')
        .call(() => node.destroy())
        .start();
    });
  }

  private getEndPos(type: RewardType): Point {
    const inGame = this.node.get(FlyGainStateView)?.getState() === AppUIType.Game;
    return this.endPosArray[(inGame ? 2 : 0) + (type === RewardType.RedEnvelope ? 0 : 1)]!;
  }

  private New(type: RewardType, position: Point): SceneNode {
    const piece = build(type === RewardType.RedEnvelope ? this.coinItem : this.goldItem);
    this.node.addChild(piece);
    piece.position = position;
    return piece;
  }
}
