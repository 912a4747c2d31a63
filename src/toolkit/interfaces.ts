import type { Class } from '../engine';
import {
  type Action,
  type IClearable,
  type ICollection,
  type ICollectionView,
  IModel,
  type INewable,
  IProcesser,
  IProcesser1,
  IViewModel,
} from '../framework';

// show and hide

export abstract class IActivableView extends IViewModel {
  abstract active: boolean;
}

export abstract class IActivableViewBus {
  /** Shows or hides every view registered under `type`. */
  abstract SetActive(type: Class<IActivableView>, active: boolean): void;
}

// buttons

/** A button that can be disabled and greyed out. */
export abstract class IOperationView extends IViewModel {
  abstract set clickable(v: boolean);
  abstract get onClick(): Action;
}

// animation

export abstract class IAnimView extends IViewModel {
  abstract Play(): void;
}

/** An animation that can jump to its end. One that can jump to its start implements `IClearable`. */
export abstract class IPlayEnd {
  abstract PlayEnd(): void;
}

// pop-ups

export abstract class IPopUpView extends IViewModel {
  abstract get activable(): IActivableView | undefined;
  /** Fired by the pop-up bus after each request to open the pop-up, even if it was open already. */
  abstract onOpen: Action;
  /** Fired by the pop-up bus after each request to close the pop-up, even if it was closed already. */
  abstract onClose: Action;
}

/** The class that identifies a pop-up. */
export type PopupType = Class<IPopUpView>;

export abstract class IPopUpBus {
  abstract GetPopup<T extends IPopUpView>(type: Class<T>): T | null;
  /** Queues the pop-up while another is open; closing opens the next in the queue. `delay` is in seconds. */
  abstract SetActive(type: PopupType, active: boolean, delay?: number): void;
  /** Opens or closes at once, whatever else is open. The queue does not wait for a pop-up opened this way. */
  abstract SetActiveImmediately(type: PopupType, active: boolean): void;
}

// dialog

export interface ITipsParam {
  titleSrc?: string;
  content: string;
  cancelSrc?: string;
  confirmSrc?: string;
  confirmFunc?: () => void;
  cancelFunc?: () => void;
  /** Shows the cancel button. */
  canCancel?: boolean;
  /** The confirm button is shown unless this is `false`. */
  showSureBtn?: boolean | null;
}

export abstract class ITips {
  abstract show(param: ITipsParam): void;
  abstract hide(): void;
}

// toasts

export abstract class IToastBus {
  abstract Show(v: string): void;
}

export abstract class IToastItemView extends IViewModel {
  abstract set str(v: string);
  abstract get anim(): IAnimView | undefined;
}

export abstract class IToastView extends IViewModel {
  abstract New(): IToastItemView;
}

// loading overlays

export interface LoadingArgs {
  msg: string;
  /** Timeout in seconds. Without it, the overlay stays until it is hidden. */
  most?: number;
}

export abstract class ILoadingView {
  abstract onHide: Action;
  abstract hide(): void;
  abstract show(arg?: LoadingArgs): void;
}

export abstract class ILoadingBus {
  abstract Show(arg?: LoadingArgs): void;
  abstract Hide(): void;
}

// state views

export abstract class IStateModel extends IModel {
  /** Hides the nodes of all states. */
  static readonly Invailid: IStateModel = { state: -1 };
  abstract state: number;
}

export abstract class IStateView extends IViewModel {
  abstract set state(v: number);
}

export abstract class IStateViewBus extends IProcesser1<IStateModel, IStateView> {
  /** Writes the model's state into every view registered under `type`. */
  abstract SetState(type: Class<IStateView>, model: IStateModel): void;
}

// progress

export abstract class IProcessModel extends IModel {
  /** The amount reached. */
  abstract min: number;
  /** The amount wanted. */
  abstract max: number;
}

export abstract class IProcessView extends IViewModel {
  abstract set percent(v: number);
  abstract set percentStr(v: string);
}

export abstract class IProcessTxtFormater {
  abstract format(percent: number): string;
}

export abstract class IProcessViewBus {
  abstract Process(model: IProcessModel, view: IProcessView, formater?: Class<IProcessTxtFormater>): void;
}

export abstract class IProcessBus {}

// sounds

export abstract class ISoundModel extends IModel {
  /** Path of the clip, without file extension. */
  abstract url: string;
  valume?: number;
  loop?: boolean;
}

export abstract class ISoundBus {
  abstract Play(model: ISoundModel): void;
  abstract Stop(model: ISoundModel): void;
  abstract Mute: boolean;
  abstract PreLoad(model: ISoundModel): ISoundModel;
}

// lists

/** Renders one item of a list. */
export abstract class IItemViewBus_Internal {
  abstract Process(model: unknown, view: unknown): void;
}

/** A list view that a `ListViewBus` can fill. */
export type FillableList<TView> = ICollectionView<TView> & INewable<TView> & Partial<IClearable>;

export abstract class IListBus<TModel> extends IProcesser<ICollection<TModel>> {}

export abstract class IListViewBus<TModel, TView> extends IProcesser1<ICollection<TModel>, INewable<TView>> {}
