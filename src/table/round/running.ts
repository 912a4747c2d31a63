import { AutoBind } from '../../framework';
import { IGameingBus } from './interfaces';

/** A round counts as running from the start of matchmaking until the result arrives. */
@AutoBind(IGameingBus)
export class GamingBus implements IGameingBus {
  private _isRun = false;

  Run(): void {
    this._isRun = true;
  }

  Stop(): void {
    this._isRun = false;
  }

  isRun(): boolean {
    return this._isRun;
  }
}
