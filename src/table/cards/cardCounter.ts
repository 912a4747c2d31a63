/*
 * Shows how many cards of each rank the player has not seen and controls the panel around them.
 * Data from the server passes through RecorderConvert to RecorderBus, which hands the items to the
 * registered views; these find the matching cells, and RecordItemBus fills them. The button uses
 * the same bus, whose open flag gates taps but not direct calls of openRecorderView.
 */
import { type Button, Component, type Label, type SceneNode } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IRecorderButton } from '../../hall/gifts/interfaces';
import type { proto } from '../../protocol';
import { type IStateView, IToastBus, StateView } from '../../toolkit';
import { RoundState } from '../round/roundState';
import {
  CountState,
  type IRecorder,
  IRecorderBus,
  IRecorderConvert,
  type IRecorderItem,
  type IRecorderItemView,
  IRecorderView,
  IRecordItemBus,
} from './interfaces';

export class RecordItem implements IRecorderItem {
  constructor(
    public point: number,
    public count: number,
  ) {}
}

@AutoBind(IRecorderConvert)
export class RecorderConvert implements IRecorderConvert {
  toModel(proto?: proto.LeftCard): IRecorder | undefined {
    // The two lists run in parallel: point [3, 15] with count [4] gives 4 for rank 3 and 0 for
    // rank 15. Without a message the result is undefined, which RecorderBus.Process ignores.
    return proto && { datas: proto.point.map((point, i) => new RecordItem(point, proto.count[i] ?? 0)) };
  }
}

/** Returns false while the player's number of card counters is unknown. */
function ownsNone(): boolean {
  const { count } = objectMgr.Single(IRecorderButton);
  return count !== undefined && count <= 0;
}

@RoundState(IRecorderBus)
export class RecorderBus implements IRecorderBus {
  private _canOpen = false;

  Process(modle?: IRecorder): void {
    if (modle) for (const view of this.views) view.itemDatas = modle.datas;
  }

  openRecorderView(b: boolean): void {
    // Closing works in any case; opening is refused when the player is known to own no counter.
    const shown = b && !ownsNone();
    for (const view of this.views) view.viewActivity = shown;
  }

  getViewActivity(): boolean {
    // The first view stands for all of them, as openRecorderView sets them alike. Without a view,
    // the panel counts as closed.
    return this.views[0]?.activity ?? false;
  }

  open(): void {
    this._canOpen = true;
  }

  close(): void {
    this._canOpen = false;
  }

  canOpen(): boolean {
    return this._canOpen;
  }

  private get views(): readonly IRecorderView[] {
    return objectMgr.GetNewedObjects(IRecorderView);
  }
}

@AutoBind(IRecordItemBus)
export class RecordItemBus implements IRecordItemBus {
  Process({ point, count }: IRecorderItem, view: IRecorderItemView): void {
    view.recorderPoint = point;
    view.recorderCount = `${count}`;
    view.labelState.state =
      count === 0 ? CountState.None : count === 4 ? CountState.AllFour : CountState.Some;
  }
}

/** The cell for one rank in the card counter. */
export class RecorderItemView extends Component implements IRecorderItemView {
  point = -1;
  countLabs: Label[] = [];

  set recorderPoint(v: number) {
    this.point = v;
  }

  set recorderCount(v: string) {
    // Fills the labels of all states, so the count is right whichever label the state shows.
    for (const label of this.countLabs) label.text = v;
  }

  get labelState(): IStateView {
    return this.node.get(StateView)!;
  }
}

export class RecorderView extends Component implements IRecorderView {
  recorderNode!: SceneNode;

  start(): void {
    this.viewActivity = false;
    objectMgr.AddToNewed(IRecorderView, this);
  }

  set itemDatas(items: IRecorderItem[]) {
    const cells = this.node.getAllBelow(RecorderItemView);
    const viewBus = objectMgr.Single(IRecordItemBus);
    for (const item of items) {
      // Ranks without a cell are skipped, and cells whose rank is not listed keep their old count.
      for (const cell of cells) if (cell.point === item.point) viewBus.Process(item, cell);
    }
  }

  set viewActivity(v: boolean) {
    this.recorderNode.active = v;
  }

  get activity(): boolean {
    return this.recorderNode.active;
  }
}

export class RecorderComp extends Component {
  openBtn!: Button;

  start(): void {
    this.openBtn.node.on('click', () => {
      const bus = objectMgr.Single(IRecorderBus);
      if (bus.canOpen()) bus.openRecorderView(!bus.getViewActivity());
      // Does not depend on the gate above, so the hint also appears while the panel may not open
      // yet or when the tap has just closed it.
      if (ownsNone()) objectMgr.Single(IToastBus).Show('您当前没有记牌器，可在结算或大厅页面点击领取');
    });
  }
}
