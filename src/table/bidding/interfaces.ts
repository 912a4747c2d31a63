import { ICollection, ICollectionView, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, type IOperationView } from '../../toolkit';
import type { IReInGameModel } from '../round/interfaces';
import { IToken, type ITokenView } from '../seats/interfaces';

// scores

/** A bid. The singleton is the highest bid of the round so far. */
export abstract class IScore extends IModel {
  abstract value: number;
}

/** The scores to choose from, in the order of the buttons. */
export abstract class IScores extends ICollection<IScore> {}

export abstract class IScoreView extends IViewModel {
  abstract set value(v: string);
}

export abstract class IScoresView extends ICollectionView<IScoreView> {}

/** Raises the score of the round, which never drops, and updates the call buttons. */
export abstract class IScoreBus extends IProcesser<IScore> {}

/** Writes a score on a call button. */
export abstract class IScoreViewBus extends IProcesser1<IScore, IScoreView> {}

/** Writes the score of the round beside the bottom cards. */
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
  /** Calls the score with this index in `IScores`. */
  abstract Do(id: number): void;
}

/** Disables the calls that would not raise the bid. */
export abstract class IMasterOperationViewBus extends IProcesser<IMasterOperationModel> {}

// landlord

/** The seat of the landlord. It keeps its value after the round, until the next landlord is confirmed. */
export abstract class IMasterModel extends IToken {}

export interface IMasterBusModel extends IModel, IReInGameModel {
  token: IToken;
  isReInGame?: boolean;
}

/** Tells every observer who the landlord is. Observers are registered under this contract too. */
export abstract class IMasterBus extends IProcesser<IMasterBusModel> {}

/** A mark of the landlord, such as the image on the panel or the badge on the cards. */
export abstract class IMasterView extends IActivableView implements ITokenView {
  abstract get id(): number;
}

/** Shows a mark if it belongs to the given seat, and hides it otherwise. */
export abstract class IMasterViewBus extends IProcesser1<IToken, IMasterView> {}

/** The figure that flies to the landlord. */
export abstract class IMasterAnimView extends IViewModel {
  abstract set target(token: number);
  abstract get anim(): IAnimView | undefined;
}
