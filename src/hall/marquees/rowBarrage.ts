import { IClinetLocalData } from '../../account/interfaces';
import {
  animate,
  build,
  Component,
  type Label,
  type Prefab,
  type SceneNode,
  stopAnimations,
  type Timer,
} from '../../engine';
import { objectMgr, send } from '../../framework';
import { IMarquessView, INorvikScorllReq, type MarquessData } from './interfaces';

/** Assigns free rows in random order. */
export class RandomNumberTools {
  private readonly free: number[] = [];

  constructor(min: number, max: number) {
    for (let row = min; row <= max; row++) this.free.push(row);
  }

  /** Returns -1 if no row is free. */
  getRandomNum(): number {
    const [row = -1] = this.free.splice(Math.floor(Math.random() * this.free.length), 1);
    return row;
  }

  addRandomNum(row: number): void {
    if (!this.free.includes(row)) this.free.push(row);
  }
}

export interface BarrageItemData {
  startX: number;
  startY: number;
  /** Horizontal position where the message stops. */
  endX: number;
  /** Speed in units per second. */
  moveSpeed: number;
  row: number;
}

/** A message that crosses the screen. Its row becomes free as soon as another message fits behind it. */
export class BarrageItemBase extends Component {
  /** Minimum distance to the next message in the same row. */
  gap!: number;
  protected selfInfo!: MarquessData;
  private manager!: BarrageManager;
  private itemData!: BarrageItemData;
  private releaseDistance = 0;
  private hasRow = false;

  init(manager: BarrageManager, itemData: BarrageItemData, info: MarquessData): void {
    this.manager = manager;
    this.selfInfo = info;
    this.onInit();
    const { width } = this.node.bounds();
    this.itemData = { ...itemData, endX: itemData.endX - width };
    this.releaseDistance = width + this.gap;
  }

  /** Subclasses override this method to show the new message. `selfInfo` contains the message. */
  protected onInit(): void {}

  open(): void {
    const { startX: x, startY: y, endX, moveSpeed } = this.itemData;
    this.hasRow = true;
    this.node.active = true;
    this.node.position = { x, y };
    animate(this.node)
      .to({ position: { x: endX, y } }, Math.abs(x - endX) / moveSpeed)
      .call(() => this.close())
      .start();
  }

  close(): void {
    stopAnimations(this.node);
    this.node.active = false;
    this.freeRow();
    this.manager.removeItemShowList(this);
  }

  update(): void {
    if (this.itemData.startX - this.node.position.x >= this.releaseDistance) this.freeRow();
  }

  private freeRow(): void {
    if (!this.hasRow) return;
    this.hasRow = false;
    this.manager.randomTools.addRandomNum(this.itemData.row);
  }
}

export class BarrageItem extends BarrageItemBase {
  content!: Label;
  /** Padding after the text. */
  room!: number;

  /** Shows the text and adjusts the node's width to fit it. */
  protected override onInit(): void {
    this.content.text = this.selfInfo.desc;
    this.node.width = this.content.node.position.x + this.content.node.width + this.room;
  }
}

/** Sends messages across the screen in several rows. */
export class BarrageManager extends Component {
  itemPrefab!: Prefab;
  viewSpaceHeight = 800;
  viewSpaceWidth = -400;
  /** Seconds between two messages. */
  creatorItemTime = 4;
  itemMoveSpeed = 300;
  itemUnitHeight = 100;

  itemInfoList: MarquessData[] = [];
  /** Requests more messages. Called when fewer than three messages are left. */
  onSetItemInfo?: () => void;
  randomTools!: RandomNumberTools;
  private readonly shown = new Set<BarrageItemBase>();
  private readonly closed: BarrageItemBase[] = [];
  private timer?: Timer;

  init(): void {
    this.randomTools = new RandomNumberTools(0, Math.floor(this.viewSpaceHeight / this.itemUnitHeight) - 1);
  }

  open(): void {
    this.timer?.stop();
    this.timer = this.every(this.creatorItemTime, () => this.sendItem());
  }

  close(): void {
    this.timer?.stop();
    for (const item of this.shown) item.close();
  }

  removeItemShowList(item: BarrageItemBase): void {
    if (this.shown.delete(item)) this.closed.push(item);
  }

  private sendItem(): void {
    const row = this.randomTools.getRandomNum();
    if (row < 0) {
      console.warn('没有空白行, 请检查是否回收');
      return;
    }
    if (this.itemInfoList.length < 3) this.onSetItemInfo?.();
    const info = this.itemInfoList.pop();
    if (!info) {
      this.randomTools.addRandomNum(row);
      return;
    }
    const startX = this.viewSpaceWidth / 2;
    const startY = (row + 0.5) * this.itemUnitHeight;
    const item = this.closed.pop() ?? this.newItem();
    this.shown.add(item);
    item.init(this, { startX, startY, endX: -startX, moveSpeed: this.itemMoveSpeed, row }, info);
    item.open();
  }

  private newItem(): BarrageItemBase {
    const node = build(this.itemPrefab);
    this.node.addChild(node);
    return node.get(BarrageItemBase)!;
  }
}

export class BarrageView extends Component implements IMarquessView {
  barrageMng!: BarrageManager;

  onLoad(): void {
    objectMgr.AddToNewed(IMarquessView, this);
    const askForMore = () => send(INorvikScorllReq);
    this.barrageMng.init();
    askForMore();
    this.barrageMng.onSetItemInfo = askForMore;
    this.barrageMng.open();
    this.getBarrage.active = objectMgr.Single(IClinetLocalData).getIsBarrage();
  }

  get selfNode(): SceneNode {
    return this.node;
  }

  get getBarrage(): SceneNode {
    return this.barrageMng.node;
  }

  set list(v: MarquessData[]) {
    this.barrageMng.itemInfoList = [...this.barrageMng.itemInfoList, ...v];
  }
}
