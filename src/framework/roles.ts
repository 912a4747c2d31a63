/** Plain data. Any object with the right fields can be used as a model. */
export abstract class IModel {}

/** Base of the interfaces through which other code updates a component in a scene. */
export abstract class IViewModel extends IModel {}

/** Applies a model, for example by updating all views that show it. Implementations are named `...Bus`. */
export abstract class IProcesser<T> {
  abstract Process(modle: T): void;
}

/** Shows the model `modle` in the view `modle1`. Most implementations are named `...ViewBus`. */
export abstract class IProcesser1<T, T1> {
  abstract Process(modle: T, modle1: T1): void;
}

export interface IProcesser2<T, T1, T2> {
  Process(modle: T, modle1: T1, modle2: T2): void;
}

export interface ITrigger {
  Run(): void;
}

/** Registers observers at start-up. */
export interface IBinder {
  Bind(): void;
}
