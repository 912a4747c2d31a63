import { ICollection, ICollectionView, IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import { IActivableView, type IAnimView, type IOperationView } from '../../toolkit';
import type { IReInGameModel } from '../round/interfaces';
import { IToken, type ITokenView } from '../seats/interfaces';

// bids

/** A bid. `objectMgr.Single(IScore)` is the highest bid of the round. */
export abstract class IScore extends IModel {
  abstract value: number;
}

/** The possible bids, in the order of the bid buttons. */
export abstract class IScores extends ICollection<IScore> {}

export abstract class IScoreView extends IViewModel {
  abstract set value(v: string);
}

export abstract class IScoresView extends ICollectionView<IScoreView> {}

/** `Process` updates the bid buttons, and stores the bid if it is the highest so far. */
export abstract class IScoreBus extends IProcesser<IScore> {}

/** Sets the label of a bid button. */
export abstract class IScoreViewBus extends IProcesser1<IScore, IScoreView> {}

/** Shows the highest bid of the round beside the bottom cards. */
export abstract class ILastScoreViewBus extends IProcesser1<IScore, IScoreView> {}

export abstract class IScoresViewBus extends IProcesser1<IScores, IScoresView> {}

// bid buttons

export interface IMasterOperationModel extends IModel {
  /** The highest bid so far. */
  score: IScore;
}

/** The bid buttons, in the same order as the bids in `IScores`. */
export abstract class IMasterOperationView extends ICollectionView<IOperationView> {}

export abstract class IMasterOperationTri {
  /** Makes a bid. `id` is the index of the bid in `IScores`. */
  abstract Do(id: number): void;
}

/** Disables the buttons for bids that are too low. */
export abstract class IMasterOperationViewBus extends IProcesser<IMasterOperationModel> {}

// landlord

/** The landlord's seat, or -1 while nobody is the landlord. */
export abstract class IMasterModel extends IToken {}

export interface IMasterBusModel extends IModel, IReInGameModel {
  token: IToken;
  isReInGame?: boolean;
}

/** Shows who the landlord is. */
export abstract class IMasterBus extends IProcesser<IMasterBusModel> {}

/** Marks the landlord's seat or cards. */
export abstract class IMasterView extends IActivableView implements ITokenView {
  abstract get id(): number;
}

/** Shows the landlord mark of the given seat, and hides the marks of the other seats. */
export abstract class IMasterViewBus extends IProcesser1<IToken, IMasterView> {}

/** An image of the landlord that flies to the landlord's seat. */
export abstract class IMasterAnimView extends IViewModel {
  abstract set target(token: number);
  abstract get anim(): IAnimView | undefined;
}
