// Unused: a marquee whose rows move up one place at a time.

import { IClinetLocalData } from '../../../account/interfaces';
import { animate, Component, clock, type Label, type Point, type SceneNode } from '../../../engine';
import { objectMgr, send } from '../../../framework';
import { IMarquessProcesserImplement } from '../allMarquees';
import { IMarquessView, INorvikScorllReq, type MarquessData } from '../interfaces';

/** A row of the marquee. */
export class RollListItem extends Component {
  conentLabel!: Label;
  data?: RollListView;
  listManager?: RollList;
  private place = 0;

  get listID(): number {
    return this.place;
  }

  set listID(v: number) {
    this.place = v;
    const isLast = v === this.listManager!.itemNodeList.length - 1;
    this.node.active = !isLast && this.conentLabel.text !== '';
    if (this.node.active) return;
    const message = this.data?.getData();
    if (message) this.conentLabel.text = message.desc;
  }
}

/** The component that scenes use for a row. */
export class RollListViewItem extends RollListItem {}

/** Moves all rows up by one place. The first row moves to the end. */
export class RollList extends Component {
  posList: Point[] = [];
  itemNodeList: SceneNode[] = [];
  /** Duration of a step, in seconds. */
  moveTime = 1;
  /** Pause before the list moves on by one row, in seconds. */
  intervalTime = 1;

  init(): void {
    if (this.posList.length < this.itemNodeList.length) {
      console.error('数据配置错误, 位置数据少于节点', this.posList, this.itemNodeList);
      return;
    }
    this.items.forEach((item, i) => {
      item.listManager = this;
      item.listID = i;
      item.node.position = this.posList[i]!;
    });
  }

  run(): void {
    clock.after(this.intervalTime, () => this.step());
  }

  setListItemsData(data: RollListView): void {
    for (const item of this.items) item.data = data;
  }

  private get items(): RollListItem[] {
    return this.itemNodeList.map(node => node.get(RollListItem)!);
  }

  private step(): void {
    for (const item of this.items) {
      item.listID = (item.listID || this.posList.length) - 1;
      animate(item.node).to({ position: this.posList[item.listID]! }, this.moveTime).start();
    }
  }
}

export class RollListView extends Component implements IMarquessView {
  rollList!: RollList;
  private messages: MarquessData[] = [];

  start(): void {
    objectMgr.AddToNewed(IMarquessView, this);
    this.rollList.setListItemsData(this);
    this.rollList.init();
    send(INorvikScorllReq);
    if (objectMgr.Single(IClinetLocalData).getIsBarrage()) this.rollList.run();
  }

  get selfNode(): SceneNode {
    return this.node;
  }

  get getBarrage(): SceneNode {
    return this.rollList.node;
  }

  set list(v: MarquessData[]) {
    this.messages = [...v];
  }

  getData(): MarquessData | undefined {
    if (this.messages.length <= 3) send(INorvikScorllReq);
    return this.messages.pop();
  }
}

/** Starts moving the rows when the player turns the marquees on. */
export class RollListProcessor extends IMarquessProcesserImplement {
  override openBarrage(): void {
    super.openBarrage();
    for (const { getBarrage } of this.views) getBarrage?.get(RollList)?.run();
  }
}
