import type { INet } from '../../framework';

export abstract class INetDectorater {
  /** Watches the replies that the player waits for. */
  abstract Dectorate(net: INet): void;
}
