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

/** Distance from the end at which a line counts as arrived. */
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
    const left = Math.hypot(dx, dy);
    const step = this.speed * dt;
    // Considers the step too, because a long frame could otherwise carry the node past the end.
    if (left < Math.max(NEAR, step)) {
      this.end = undefined;
      this.onEnd?.(this.node);
    } else {
      this.node.position = { x: x + (dx / left) * step, y: y + (dy / left) * step };
    }
  }
}

/** Makes lines rise one after the other and fade out, the newest first. */
export class IMarquessViewImplement extends Component implements IMarquessView {
  itemPfb!: Prefab;
  itemParent!: SceneNode;
  /** Seconds between two lines. */
  interval!: number;
  from!: Point;
  to!: Point;
  /** In units per second. */
  speed!: number;
  /** Durations in seconds: before a line starts to fade, and the fading itself. */
  fading!: { after: number; time: number };
  private lines: MarquessData[] = [];
  /** Lines that have arrived and can be reused. */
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
    for (const line of this.itemParent.children) line.destroy();
  }

  get selfNode(): SceneNode {
    return this.node;
  }

  get getBarrage(): SceneNode {
    return this.node;
  }

  set list(v: MarquessData[]) {
    this.lines = [...this.lines, ...v];
  }

  private rise(): void {
    const move = this.cache.pop() ?? this.newLine();
    move.init(
      this.from,
      line => this.fill(line),
      line => {
        line.active = false;
        this.cache.push(move);
      },
    );
    move.moveTo(this.to, this.speed);
    move.outOpacity(this.fading.after, this.fading.time);
  }

  private newLine(): NodeMove {
    const line = build(this.itemPfb);
    this.itemParent.addChild(line);
    return line.get(NodeMove)!;
  }

  /** Without new data the line keeps its old text. */
  private fill(line: SceneNode): void {
    line.active = true;
    const data = this.next();
    const label = line.find('text')?.get(Label);
    if (data && label) label.text = data.desc;
  }

  private next(): MarquessData | undefined {
    if (this.lines.length < 3) {
      log('发送网络消息, 获取弹幕数据', this.lines);
      send(INorvikScorllReq);
    }
    return this.lines.pop();
  }
}
