import { AutoBind, objectMgr } from '../../framework';
import { ActivableView, IActivableViewBus } from '../../toolkit';
import { IPlayerBus } from '../seats/interfaces';
import { IHomeBus, IHomeView } from './interfaces';
import { whereabouts } from './whereabouts';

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
    this.after(0, () => whereabouts.enterScene()); // when everything else in the scene has started, too
  }

  onDestroy(): void {
    whereabouts.leaveScene();
  }
}
