import { IModel } from '../../framework';

/** The card counters that the player owns; unknown until the server has told. */
export abstract class IRecorderButton extends IModel {
  count?: number;
}
