/** Plain data. Callers may pass any object that has the fields. */
export abstract class IModel {}

/** The part of a scene component that processors use: values to set and methods to call. */
export abstract class IViewModel extends IModel {}

/** Applies a model, for example to the views that show it. Implementations are named `...Bus`. */
export abstract class IProcesser<T> {
  abstract Process(modle: T): void;
}

/** Writes a model into one view. Implementations are named `...ViewBus`. */
export abstract class IProcesser1<T, T1> {
  abstract Process(modle: T, modle1: T1): void;
}

export interface IProcesser2<T, T1, T2> {
  Process(modle: T, modle1: T1, modle2: T2): void;
}

export interface ITrigger {
  Run(): void;
}

/** Registers observers at start-up. Observers of the same event are called in the order of registration. */
export interface IBinder {
  Bind(): void;
}
