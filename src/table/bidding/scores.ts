/*
 * Turns bid values into the texts on the table. A call reaches ScoreBus, which updates the one
 * shared IScore and hands that same object to the score views and to IMasterOperationViewBus. The
 * call buttons are filled from IScores when ScoresView starts. Both paths use ScoreViewBus for
 * painting, but the round's score goes through the subclass, which changes only the text format.
 */
import { type Class, Component, type Label } from '../../engine';
import { AutoBind, FromChildCollectionView, IForeacher, joinIn, objectMgr } from '../../framework';
import {
  ILastScoreViewBus,
  IMasterOperationViewBus,
  IScore,
  IScoreBus,
  IScores,
  IScoresView,
  IScoresViewBus,
  IScoreView,
  IScoreViewBus,
} from './interfaces';

@AutoBind(IScore)
export class Score implements IScore {
  constructor(public value = 0) {}
}

@AutoBind(IScores)
export class Scores implements IScores {
  array: IScore[] = [new Score(0), new Score(1), new Score(2)];
}

@AutoBind(IScoreBus)
export class ScoreBus implements IScoreBus {
  Process({ value }: IScore): void {
    const score = objectMgr.Single(IScore);
    // A pass (0) or a lower call leaves the shared score alone: after 2, a call of 1 keeps 2, and
    // the views show 2底.
    score.value = Math.max(score.value, value);
    objectMgr.Single(IForeacher).ModelForeachView(IScoreView, ILastScoreViewBus, score);
    objectMgr.Single(IMasterOperationViewBus).Process({ score });
  }
}

@AutoBind(IScoreViewBus)
export class ScoreViewBus implements IScoreViewBus {
  Process({ value }: IScore, view: IScoreView): void {
    view.value = this.format(value);
  }

  protected format(value: number): string {
    return value === 0 ? '不叫' : `${value}分`;
  }
}

@AutoBind(ILastScoreViewBus)
export class LastScoreViewBus extends ScoreViewBus implements ILastScoreViewBus {
  protected override format(value: number): string {
    return `${value}底`;
  }
}

@AutoBind(IScoresViewBus)
export class ScoresViewBus implements IScoresViewBus {
  Process({ array: scores }: IScores, { array: views }: IScoresView): void {
    const painter = objectMgr.Single(IScoreViewBus);
    // Pairs views with scores by position. Each view needs a score at its index, because the
    // painter destructures it and would throw on a missing one; fewer views than scores is fine.
    for (const [i, view] of views.entries()) painter.Process(scores[i], view);
  }
}

export class ScoreView extends Component implements IScoreView {
  scoreTxt!: Label;

  set value(v: string) {
    this.scoreTxt.text = v;
  }
}

/** Makes the view beside it show the score of the round. */
export class ScoreJoin extends joinIn(IScoreView, ScoreView) {}

/** The texts of the call buttons. */
export class ScoresView extends FromChildCollectionView<ScoreView> implements IScoresView {
  start(): void {
    objectMgr.Single(IScoresViewBus).Process(objectMgr.Single(IScores), this);
    objectMgr.AddToNewed(IScoresView, this);
  }

  protected getItemViewType(): Class<ScoreView> {
    return ScoreView;
  }
}
