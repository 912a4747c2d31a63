// Unused: a window in which the player confirms the return to the hall.

import { Component } from '../../../engine';
import { AutoBind, objectMgr } from '../../../framework';
import {
  APopupView,
  IPopUpBus,
  IStateViewBus,
  IToastBus,
  OperationView,
  type PopupType,
} from '../../../toolkit';
import { AppUIType, IAppUI, IGameingBus } from '../interfaces';
import { IQuitGameTri } from './interfaces';

@AutoBind(IQuitGameTri)
export class QuitGameTri implements IQuitGameTri {
  Run(): void {
    if (objectMgr.Single(IGameingBus).isRun()) objectMgr.Single(IToastBus).Show('游戏中不能离开');
    else objectMgr.Single(IPopUpBus).SetActiveImmediately(QuitTipPopView, true);
  }
}

class ShowLobby implements IQuitGameTri {
  Run(): void {
    objectMgr.Single(IStateViewBus).SetState(IAppUI, { state: AppUIType.Lobby });
  }
}
objectMgr.AddToNewed(IQuitGameTri, new ShowLobby());

export class QuitTipPopView extends APopupView {
  override getType(): PopupType {
    return QuitTipPopView;
  }
}

/** The button that confirms the return to the hall. */
export class QuitGamePopBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => {
      for (const observer of objectMgr.GetNewedObjects(IQuitGameTri)) observer.Run();
      objectMgr.Single(IPopUpBus).SetActiveImmediately(QuitTipPopView, false);
    });
  }
}
