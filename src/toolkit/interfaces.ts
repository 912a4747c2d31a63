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

/** An animation that can jump to its end. Animations that can jump to their start implement `IClearable`. */
export interface IPlayEnd {
  PlayEnd(): void;
}

// pop-ups

export abstract class IPopUpView extends IViewModel {
  abstract get activable(): IActivableView | undefined;
  /** Invoked when the pop-up opens, and also when an open pop-up is opened again. */
  abstract onOpen: Action;
  /** Invoked when the pop-up closes, and also when a closed pop-up is closed again. */
  abstract onClose: Action;
}

/** The class that identifies a pop-up. */
export type PopupType = Class<IPopUpView>;

export abstract class IPopUpBus {
  abstract GetPopup<T extends IPopUpView>(type: Class<T>): T | null;
  abstract IsOpen(type: PopupType): boolean;
  /**
   * If `active` is true, opens the pop-up after `delay` seconds, or queues it if another pop-up is open. If
   * `active` is false, closes the pop-up, and opens the next one in the queue after `delay` seconds.
   */
  abstract SetActive(type: PopupType, active: boolean, delay?: number): void;
  /** Opens or closes the pop-up immediately, without affecting the queue. */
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
  /** Whether the cancel button is shown. The default is `false`. */
  canCancel?: boolean;
  /** Whether the confirm button is shown. The default is `true`. */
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

export interface IToastItemView extends IViewModel {
  set str(v: string);
  get anim(): IAnimView | undefined;
}

export abstract class IToastView extends IViewModel {
  abstract New(): IToastItemView;
}

// loading overlays

export interface LoadingArgs {
  msg: string;
  /** Seconds until the overlay hides itself. By default, the overlay stays until `hide` is called. */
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
  /** The state in which a view hides all its nodes. */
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

// progress bars

export interface IProcessModel extends IModel {
  /** The amount reached so far. */
  min: number;
  /** The amount required to fill the progress bar. */
  max: number;
}

export interface IProcessView extends IViewModel {
  set percent(v: number);
  set percentStr(v: string);
}

export abstract class IProcessTxtFormater {
  abstract format(percent: number): string;
}

export abstract class IProcessViewBus {
  abstract Process(model: IProcessModel, view: IProcessView, formatter?: Class<IProcessTxtFormater>): void;
}

export abstract class IProcessBus {}

// sounds

export interface ISoundModel extends IModel {
  /** Path of the clip, without file extension. */
  url: string;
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

/** Copies the data of one list item into the item's view. */
export interface IItemViewBus_Internal {
  Process(model: unknown, view: unknown): void;
}

/** A list view that a `ListViewBus` can fill. */
export type FillableList<TView> = ICollectionView<TView> & INewable<TView> & Partial<IClearable>;

export abstract class IListBus<TModel> extends IProcesser<ICollection<TModel>> {}

export abstract class IListViewBus<TModel, TView> extends IProcesser1<ICollection<TModel>, INewable<TView>> {}
