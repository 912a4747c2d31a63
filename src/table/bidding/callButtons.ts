/*
 * Connects a row of bid buttons with the bids in `IScores`. A tap passes the index of the button
 * to `MasterOperationTri`, which sends the bid at that index, and `MasterOperationViewBus` uses
 * the same index to enable or disable the button. The row must therefore have the order of the
 * list and no more buttons than it has bids.
 */
import { type Class, Component, log } from '../../engine';
import {
  AutoBind,
  ComponentProxy,
  FromChildCollectionView,
  objectMgr,
  ProxyHelper,
  send,
} from '../../framework';
import { ICallScoreReq } from '../messages/interfaces';
import type { IOperationView } from '../turns/interfaces';
import { OperationView } from '../turns/operationView';
import {
  type IMasterOperationModel,
  IMasterOperationTri,
  IMasterOperationView,
  IMasterOperationViewBus,
  IScores,
} from './interfaces';

@AutoBind(IMasterOperationTri)
export class MasterOperationTri implements IMasterOperationTri {
  Do(id: number): void {
    const { value: score } = objectMgr.Single(IScores).array[id];
    send(ICallScoreReq, { score });
  }
}

@AutoBind(IMasterOperationViewBus)
export class MasterOperationViewBus implements IMasterOperationViewBus {
  Process({ score }: IMasterOperationModel): void {
    const options = objectMgr.Single(IScores).array;
    objectMgr.Single(IMasterOperationView).array.forEach((button, i) => {
      const { value } = options[i];
      // A bid must beat the highest one, except for 0, which is a pass. At a highest bid of 2,
      // only the buttons for 0 and for bids above 2 can be clicked.
      button.clickable = value === 0 || value > score.value;
    });
  }
}

export class MasterOperationBtn extends Component {
  /** Its place among the scores to call. */
  id = 0;

  start(): void {
    // `id` is read at the tap, not here, so a value that is set after `start` still counts.
    this.node.get(OperationView)?.onClick.Add(() => objectMgr.Single(IMasterOperationTri).Do(this.id));
  }
}

export class MasterOperationView
  extends FromChildCollectionView<IOperationView>
  implements IMasterOperationView
{
  start(): void {
    log('node', this.parentNode.name);
    ProxyHelper.AddTo(IMasterOperationView, this);
  }

  protected getItemViewType(): Class<OperationView> {
    return OperationView;
  }
}

@AutoBind(IMasterOperationView)
export class Prxy extends ComponentProxy<IMasterOperationView> implements IMasterOperationView {
  get array(): readonly IOperationView[] {
    // Without an attached view there are no buttons, and loops over them do nothing.
    return this.v?.array ?? [];
  }

  get Length(): number {
    return this.array.length;
  }

  Get(id: number): IOperationView | undefined {
    return this.v?.Get(id);
  }
}
