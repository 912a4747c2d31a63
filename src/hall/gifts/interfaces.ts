import { IModel, IProcesser } from '../../framework';

/** The card counters that the player owns; unknown until the server has told. */
export abstract class IRecorderButton extends IModel {
  count?: number;
}

export abstract class IRecorderButtonBus extends IProcesser<IRecorderButton> {}
