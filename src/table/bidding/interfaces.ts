import { ICollection, ICollectionView, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, type IOperationView } from '../../toolkit';
import type { IReInGameModel } from '../round/interfaces';
import { IToken, type ITokenView } from '../seats/interfaces';

// scores

/** A bid. The bound one is the highest of the round so far. */
export abstract class IScore extends IModel {
  abstract value: number;
}

/** What a player may call, in the order of the buttons. */
export abstract class IScores extends ICollection<IScore> {}

export abstract class IScoreView extends IViewModel {
  abstract set value(v: string);
}

export abstract class IScoresView extends ICollectionView<IScoreView> {}

/** Raises the score of the round, never lowers it, and greys the calls that no longer raise it. */
export abstract class IScoreBus extends IProcesser<IScore> {}

/** The score on a call button. */
export abstract class IScoreViewBus extends IProcesser1<IScore, IScoreView> {}

/** The score of the round, beside the bottom cards. */
export abstract class ILastScoreViewBus extends IProcesser1<IScore, IScoreView> {}

export abstract class IScoresViewBus extends IProcesser1<IScores, IScoresView> {}

// call buttons

export interface IMasterOperationModel extends IModel {
  /** The highest bid so far. */
  score: IScore;
}

/** The call buttons, in the order of their scores. */
export abstract class IMasterOperationView extends ICollectionView<IOperationView> {}

export abstract class IMasterOperationTri {
  /** Calls the score with this place among the options. */
  abstract Do(id: number): void;
}

/** Greys the calls that would not raise the bid. */
export abstract class IMasterOperationViewBus extends IProcesser<IMasterOperationModel> {}

// landlord

/** Who is the landlord: the last one confirmed, also after his round. */
export abstract class IMasterModel extends IToken {}

export interface IMasterBusModel extends IModel, IReInGameModel {
  token: IToken;
  isReInGame?: boolean;
}

/** Tells every observer who the landlord is. The observers are registered under it too. */
export abstract class IMasterBus extends IProcesser<IMasterBusModel> {}

/** A mark of the landlord: the picture on his panel, the badge on his cards. */
export abstract class IMasterView extends IActivableView implements ITokenView {
  abstract get id(): number;
}

/** Shows the mark if it belongs to the seat. */
export abstract class IMasterViewBus extends IProcesser1<IToken, IMasterView> {}

/** The figure that flies to the landlord. */
export abstract class IMasterAnimView extends IViewModel {
  abstract set target(token: number);
  abstract get anim(): IAnimView | undefined;
}
