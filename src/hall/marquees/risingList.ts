import { IClinetLocalData } from '../../account/interfaces';
import {
  animate,
  build,
  Component,
  Label,
  log,
  type Point,
  type Prefab,
  type SceneNode,
  stopAnimations,
  type Timer,
} from '../../engine';
import { objectMgr, send } from '../../framework';
import { IMarquessView, INorvikScorllReq, type MarquessData } from './interfaces';

/** A node counts as arrived when the remaining distance is shorter than this. */
const NEAR = 10;

/** Moves its node in a straight line at a constant speed. */
export class NodeMove extends Component {
  private onEnd?: (node: SceneNode) => void;
  private onStart?: (node: SceneNode) => void;
  private end?: Point;
  private speed = 0;

  init(start: Point, onStart: (node: SceneNode) => void, onEnd: (node: SceneNode) => void): void {
    stopAnimations(this.node);
    this.node.position = start;
    this.node.opacity = 255;
    this.end = undefined;
    this.onStart = onStart;
    this.onEnd = onEnd;
  }

  /** `speed` is in units per second. */
  moveTo(end: Point, speed: number): void {
    this.end = end;
    this.speed = speed;
    this.onStart?.(this.node);
  }

  /** Fades out after `delay` seconds. */
  outOpacity(delay: number, duration: number): void {
    animate(this.node).wait(delay).to({ opacity: 0 }, duration).start();
  }

  update(dt: number): void {
    if (!this.end) return;
    const { x, y } = this.node.position;
    const [dx, dy] = [this.end.x - x, this.end.y - y];
    const remaining = Math.hypot(dx, dy);
    const step = this.speed * dt;
    // In a long frame, `step` can be longer than the remaining distance.
    if (remaining < Math.max(NEAR, step)) {
      this.end = undefined;
      this.onEnd?.(this.node);
    } else {
      this.node.position = { x: x + (dx / remaining) * step, y: y + (dy / remaining) * step };
    }
  }
}

/** A marquee whose messages rise and fade out. */
export class IMarquessViewImplement extends Component implements IMarquessView {
  itemPfb!: Prefab;
  itemParent!: SceneNode;
  /** Seconds between two messages. */
  interval!: number;
  from!: Point;
  to!: Point;
  /** Speed in units per second. */
  speed!: number;
  /** Delay before a message fades out (`after`) and duration of the fade (`time`), in seconds. */
  fading!: { after: number; time: number };
  private messages: MarquessData[] = [];
  /** Hidden nodes that can be reused for new messages. */
  private readonly cache: NodeMove[] = [];
  private timer?: Timer;

  onLoad(): void {
    objectMgr.AddToNewed(IMarquessView, this);
    this.node.active = objectMgr.Single(IClinetLocalData).getIsBarrage();
  }

  onEnable(): void {
    this.timer = this.every(this.interval, () => this.rise());
  }

  onDisable(): void {
    this.timer?.stop();
    this.cache.length = 0;
    for (const item of this.itemParent.children) item.destroy();
  }

  get selfNode(): SceneNode {
    return this.node;
  }

  get getBarrage(): SceneNode {
    return this.node;
  }

  set list(v: MarquessData[]) {
    this.messages = [...this.messages, ...v];
  }

  private rise(): void {
    const move = this.cache.pop() ?? this.newItem();
    move.init(
      this.from,
      item => this.fill(item),
      item => {
        item.active = false;
        this.cache.push(move);
      },
    );
    move.moveTo(this.to, this.speed);
    move.outOpacity(this.fading.after, this.fading.time);
  }

  private newItem(): NodeMove {
    const item = build(this.itemPfb);
    this.itemParent.addChild(item);
    return item.get(NodeMove)!;
  }

  /** Shows the next message. The node keeps its previous text if no message is left. */
  private fill(item: SceneNode): void {
    item.active = true;
    const data = this.next();
    const label = item.find('text')?.get(Label);
    if (data && label) label.text = data.desc;
  }

  private next(): MarquessData | undefined {
    if (this.messages.length < 3) {
      log('发送网络消息, 获取弹幕数据', this.messages);
      send(INorvikScorllReq);
    }
    return this.messages.pop();
  }
}
