/** Between the seats of the server and those that the player sees, the own one being 0. */
export abstract class ITokenConvert {
  /** The own seat at the server. */
  abstract seat: number;
  abstract toLocal(seat: number): number;
  abstract toRemote(token: number): number;
}
