import { AutoBind, objectMgr } from '../../framework';
import { ActivableView, IActivableViewBus } from '../../toolkit';
import { IPlayerBus } from '../seats/interfaces';
import { ICountDownBus } from '../turns/interfaces';
import { IGameingBus, IHomeBus, IHomeView } from './interfaces';
import { cancelPending } from './laterInRound';
import { resetRoundState } from './roundState';

@AutoBind(IHomeBus)
export class HomeBus implements IHomeBus {
  Show(show: boolean): void {
    objectMgr.Single(IActivableViewBus).SetActive(IHomeView, show);
    if (show) objectMgr.Single(IPlayerBus).Clear();
  }
}

/** The home panel, shown between rounds. */
export class HomeView extends ActivableView implements IHomeView {
  start(): void {
    objectMgr.AddToNewed(IHomeView, this);
  }

  /**
   * Cancels the pending steps of the round, so that they do not run in the next scene. If the round has been
   * settled, these steps would have cleared the table. A running round continues in the next scene.
   */
  onDestroy(): void {
    cancelPending();
    if (objectMgr.Single(IGameingBus).isRun()) return;
    objectMgr.Single(ICountDownBus).Clear();
    resetRoundState();
  }
}
