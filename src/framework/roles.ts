/** Plain data. Callers may pass any record that has the fields. */
export abstract class IModel {}

/** What a processor sees of a scene component: plain values to set, operations to call. */
export abstract class IViewModel extends IModel {}

/** Carries a model to where it belongs; named `...Bus`. */
export abstract class IProcesser<T> {
  abstract Process(modle: T): void;
}

/** Writes a model into one view; named `...ViewBus`. */
export abstract class IProcesser1<T, T1> {
  abstract Process(modle: T, modle1: T1): void;
}

export interface IProcesser2<T, T1, T2> {
  Process(modle: T, modle1: T1, modle2: T2): void;
}

export interface ITrigger {
  Run(): void;
}

/** Registers observers at start-up, in the order in which their dispatcher runs them. */
export interface IBinder {
  Bind(): void;
}
