import { AutoBind, objectMgr } from '../../framework';
import { ActivableView, IActivableViewBus } from '../../toolkit';
import { IPlayerBus } from '../seats/interfaces';
import { IHomeBus, IHomeView } from './interfaces';
import { dropWhatComes } from './laterInRound';

@AutoBind(IHomeBus)
export class HomeBus implements IHomeBus {
  Show(show: boolean): void {
    objectMgr.Single(IActivableViewBus).SetActive(IHomeView, show);
    if (show) objectMgr.Single(IPlayerBus).Clear();
  }
}

/** What the player sees between rounds. */
export class HomeView extends ActivableView implements IHomeView {
  start(): void {
    objectMgr.AddToNewed(IHomeView, this);
  }

  /** A new scene has a new table: what was still to come of the round does not follow there. */
  onDestroy(): void {
    dropWhatComes();
  }
}
