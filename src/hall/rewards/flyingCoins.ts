import {
  animate,
  build,
  ClipPlayer,
  Component,
  clock,
  display,
  log,
  type Point,
  type Prefab,
  type SceneNode,
  stage,
} from '../../engine';
import { AutoBind, IResLoader, objectMgr } from '../../framework';
import { Result } from '../../table/seats/interfaces';
import { ISoundBus } from '../../toolkit';
import { IFinishCloseUseGoldAnim, IGoldAnimUse } from './interfaces';

/** Returns `count` points on a circle, each moved by a random offset of up to `randomScope`. */
export function circlePoints(r: number, pos: Point, count: number, randomScope: number): Point[] {
  const step = Math.round(360 / count);
  return Array.from({ length: count }, (_, k) => {
    const angle = ((count - 1 - k) * step * Math.PI) / 180;
    return {
      x: pos.x + r * Math.sin(angle) + Math.random() * randomScope,
      y: pos.y + r * Math.cos(angle) + Math.random() * randomScope,
    };
  });
}

/** Timing of the animation, in seconds. */
export interface FlightTimes {
  burst: number;
  /** Interval between the departures of two coins. */
  next: number;
  flight: number;
}

/** Makes coins burst out of the node and fly one by one to a target. */
export class goldAnim extends Component {
  r = 150;
  pos: Point = { x: 0, y: 0 };
  count = 20;
  randomScope = 60;
  animPrefab!: Prefab;
  times!: FlightTimes;
  /** Callback for the arrival of the first coin. */
  nodeToEndPosCB?: () => void;
  private _isNodeToEndPos = false;

  playAnimtion(endWorld: Point): void {
    const { burst, next, flight } = this.times;
    this._isNodeToEndPos = false;
    circlePoints(this.r, this.pos, this.count, this.randomScope).forEach((position, k) => {
      const coin = build(this.animPrefab);
      this.node.addChild(coin);
      animate(coin)
        .to({ position }, burst)
        .wait(next * k)
        .to({ worldPosition: endWorld }, flight)
        .call(() => this.arrive(coin))
        .start();
    });
  }

  private arrive(coin: SceneNode): void {
    coin.destroy();
    if (this._isNodeToEndPos) return;
    this._isNodeToEndPos = true;
    this.nodeToEndPosCB?.();
  }
}

@AutoBind(IGoldAnimUse)
export class GoldAnimUse implements IGoldAnimUse {
  /** The node that plays the animation. Reused until the scene is destroyed. */
  private goldAnimNode?: SceneNode;

  playAnimtion(startWorld: Point): void {
    const balance = stage.find('GameCanvas_used/View/UI/MoneyView/Sprite');
    const effectParent = stage.find('HallCanvas-used');
    if (!balance || !effectParent) return;
    const fly = (node: SceneNode) => {
      effectParent.addChild(node);
      node.worldPosition = startWorld;
      const coins = node.get(goldAnim);
      if (!coins) return;
      coins.nodeToEndPosCB = () => balance.get(ClipPlayer)?.play('swell');
      coins.playAnimtion(balance.worldPosition);
    };
    if (this.goldAnimNode?.alive) fly(this.goldAnimNode);
    else
      objectMgr.Single(IResLoader).Load<Prefab>('animPrefab/goldAnim/goldAnim', layout => {
        this.goldAnimNode = build(layout);
        fly(this.goldAnimNode);
      });
    clock.after(0.6, () => objectMgr.Single(ISoundBus).Play({ url: 'audios/core/guideRedPackage' }));
  }
}

@AutoBind(IFinishCloseUseGoldAnim)
export class FinishCloseUseGoldAnim extends IFinishCloseUseGoldAnim {}

/** Makes coins fly when the player closes the settlement window after a win. */
export class FinishCloseUseGoldAnimCom extends Component {
  closeNode!: SceneNode;

  onLoad(): void {
    this.closeNode.on('up', () => this.touch());
  }

  private touch(): void {
    const { data } = objectMgr.Single(IFinishCloseUseGoldAnim);
    log('点击结算关闭按钮数据', data);
    if (!data || data.isCloseActive || data.win !== Result.Win) return;
    const { width, height } = display.visible;
    objectMgr.Single(IGoldAnimUse).playAnimtion({ x: width / 2, y: height / 2 });
  }
}
