/*
 * Holds the possible bids, labels the bid buttons, enables those that may be used and sends the
 * chosen bid. The index of a button ties it all together: label, enabled state and request are
 * looked up in `IScores` at the same position, so the child nodes must be in the order of that
 * list. A tap goes from `MasterOperationBtn` to `MasterOperationTri`, which sends the request.
 */
import { type Class, Component, type Label, log } from '../../engine';
import {
  AutoBind,
  ComponentProxy,
  FromChildCollectionView,
  objectMgr,
  ProxyHelper,
  send,
} from '../../framework';
import { type IOperationView, OperationView } from '../../toolkit';
import { ICallScoreReq } from '../messages/interfaces';
import { IUserOperationBus } from '../turns/interfaces';
import {
  type IMasterOperationModel,
  IMasterOperationTri,
  IMasterOperationView,
  IMasterOperationViewBus,
  type IScore,
  IScores,
  IScoresView,
  IScoresViewBus,
  type IScoreView,
  IScoreViewBus,
} from './interfaces';

@AutoBind(IScores)
export class Scores implements IScores {
  array: IScore[] = [{ value: 0 }, { value: 1 }, { value: 2 }];
}

@AutoBind(IScoreViewBus)
export class ScoreViewBus implements IScoreViewBus {
  Process({ value }: IScore, view: IScoreView): void {
    view.value = this.format(value);
  }

  /**
   * `LastScoreViewBus` overrides this to show the same number differently: 1 becomes '1分' on a
   * button, but '1底' as the highest bid.
   */
  protected format(value: number): string {
    return value === 0 ? '不叫' : `${value}分`;
  }
}

@AutoBind(IMasterOperationTri)
export class MasterOperationTri implements IMasterOperationTri {
  Do(id: number): void {
    const { value: score } = objectMgr.Single(IScores).array[id]!;
    send(ICallScoreReq, { score });
    // Tells the turn logic that a bid is on its way. `CallScoreErrorDealer` calls `Refused` as the
    // counterpart if the server rejects it.
    objectMgr.Single(IUserOperationBus).Sent();
  }
}

@AutoBind(IMasterOperationViewBus)
export class MasterOperationViewBus implements IMasterOperationViewBus {
  Process({ score }: IMasterOperationModel): void {
    const options = objectMgr.Single(IScores).array;
    for (const [i, button] of objectMgr.Single(IMasterOperationView).array.entries()) {
      const { value } = options[i]!;
      // Passing is possible at any time, and other bids must be strictly higher. If the highest
      // bid is 1, the button for 1 is disabled and the one for 2 is enabled.
      button.clickable = value === 0 || value > score.value;
    }
  }
}

export class MasterOperationBtn extends Component {
  /** Index of the button's bid in `IScores`. */
  id = 0;

  start(): void {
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

/**
 * Stands in for the row of buttons, so that others can ask for it before a view is attached. Until
 * then `array` is empty, and updating the buttons does nothing.
 */
@AutoBind(IMasterOperationView)
export class Prxy extends ComponentProxy<IMasterOperationView> implements IMasterOperationView {
  get array(): readonly IOperationView[] {
    return this.v?.array ?? [];
  }

  get Length(): number {
    return this.array.length;
  }

  Get(id: number): IOperationView | undefined {
    return this.v?.Get(id);
  }
}

@AutoBind(IScoresViewBus)
export class ScoresViewBus implements IScoresViewBus {
  Process({ array: scores }: IScores, { array: views }: IScoresView): void {
    const viewBus = objectMgr.Single(IScoreViewBus);
    // Each label needs a bid at its index; a fourth label would make `Process` fail on an
    // undefined score.
    for (const [i, view] of views.entries()) viewBus.Process(scores[i]!, view);
  }
}

export class ScoreView extends Component implements IScoreView {
  scoreTxt!: Label;

  set value(v: string) {
    this.scoreTxt.text = v;
  }
}

/** The labels of the bid buttons. */
export class ScoresView extends FromChildCollectionView<ScoreView> implements IScoresView {
  start(): void {
    objectMgr.Single(IScoresViewBus).Process(objectMgr.Single(IScores), this);
    objectMgr.AddToNewed(IScoresView, this);
  }

  protected getItemViewType(): Class<ScoreView> {
    return ScoreView;
  }
}
