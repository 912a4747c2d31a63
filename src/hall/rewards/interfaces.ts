import { IModel, IProcesser } from '../../framework';

/** Gold ingots, as their labels show them. */
export abstract class IGold extends IModel {
  abstract gold: number;
}

export abstract class IGoldBus extends IProcesser<IGold> {}
