import {
  type IClearable,
  ICollection,
  ICollectionView,
  type IModel,
  IProcesser,
  IProcesser1,
  IViewModel,
} from '../../framework';
import { IActivableView, type IAnimView } from '../../toolkit';
import type { IToken, ITokenView } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';

/** The dialog that lists the phrases the player can say. */
export abstract class IChatsActiveView extends IActivableView {}

export abstract class IChatsViewTri {
  /** Toggles the chat dialog. The dialog opens only during a round. */
  abstract Run(): void;
  abstract Close(): void;
}

/** Shows invented chat messages from the other players while somebody is thinking. */
export abstract class ISimpleAIChatBus implements IClearable {
  abstract Chat(countdown: ICountDownModel): void;
  abstract Clear(): void;
}

// Unused: phrases that the player can say, and the speech bubbles of the seats.

export interface IChatModel extends IModel, IToken {
  id: number;
  message: string;
}

/** The phrases that the player can say. */
export abstract class IChatsModel extends ICollection<IChatModel> {}

/** Displays a chat phrase, either in a seat's speech bubble or in the list that the player chooses from. */
export abstract class IChatView extends IViewModel implements ITokenView {
  abstract get id(): number;
  abstract set message(v: string);
  abstract get anim(): IAnimView | undefined;
}

export abstract class IChatsView extends ICollectionView<IChatView> {}

/** Shows a message in the speech bubble of a seat. */
export abstract class IChatBus extends IProcesser<IChatModel> {}

export abstract class IChatViewBus extends IProcesser1<IChatModel, IChatView> {}

export abstract class IChatsViewBus extends IProcesser<IChatsModel> {}
