import { AutoBind, objectMgr } from '../../framework';
import { IMasterModel } from '../bidding/interfaces';
import { Place, Result } from '../seats/interfaces';
import { IWinBus, IWinToken } from './interfaces';

@AutoBind(IWinToken)
export class WinToken implements IWinToken {
  id = Place.Nobody;
}

@AutoBind(IWinBus)
export class WinBus implements IWinBus {
  /** If the landlord finishes first, only the landlord wins. If a farmer finishes first, both farmers win. */
  isWin(winToken: number, token: number): boolean {
    const { id: landlord } = objectMgr.Single(IMasterModel);
    return (winToken === landlord) === (token === landlord);
  }

  getWin(winToken: number, token: number): Result {
    return this.isWin(winToken, token) ? Result.Win : Result.Loss;
  }
}
