import { AutoBind, objectMgr } from '../../framework';
import { IGameingBus, ITableInfo } from './interfaces';
import { whereabouts } from './whereabouts';

/** A round counts as running from the start of matchmaking until the result arrives. */
@AutoBind(IGameingBus)
export class GamingBus implements IGameingBus {
  Run(): void {
    whereabouts.begin(objectMgr.Single(ITableInfo).id);
  }

  Stop(): void {
    if (whereabouts.isInRound) whereabouts.goHome();
  }

  isRun(): boolean {
    return whereabouts.isInRound;
  }
}
