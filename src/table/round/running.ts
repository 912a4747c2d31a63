import { AutoBind } from '../../framework';
import { IGameingBus } from './interfaces';
import { whereabouts } from './whereabouts';

/** A round counts as running from the start of matchmaking until the result arrives. */
@AutoBind(IGameingBus)
export class GamingBus implements IGameingBus {
  Run(): void {
    if (!whereabouts.isInRound) whereabouts.at = 'playing';
  }

  Stop(): void {
    if (whereabouts.isInRound) whereabouts.at = 'home';
  }

  isRun(): boolean {
    return whereabouts.isInRound;
  }
}
