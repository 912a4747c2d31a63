import { Component, log } from '../../engine';
import { AutoBind, autoJoin, type IBinder, type INet, type IProtoDealer, objectMgr } from '../../framework';
import { IGoldBus } from '../../hall/rewards/interfaces';
import { IExtractPageBus, IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { IActivableViewBus, IStateViewBus, OperationView } from '../../toolkit';
import { ICardsBus } from '../cards/interfaces';
import { IEnterRoomRes, IEnterTableNotify } from '../messages/enterRoom';
import { IOwnUserModel, IPlayerBus } from '../seats/interfaces';
import {
  AppUIType,
  IAppUI,
  IHomeBus,
  IMatchView,
  type IReInGameModel,
  IRoundModel,
  IStartGameBus,
  IStartGameTri,
} from './interfaces';
import { whereabouts } from './whereabouts';

/** Seconds from the tap on the start button until the screen shows the table. */
const PREPARE_DELAY = 0.05;

@AutoBind(IStartGameTri)
export class StartGameTri implements IStartGameTri {
  Run(isReIn: boolean): void {
    if (isReIn) whereabouts.rejoin();
    else whereabouts.start();
  }
}

@autoJoin(IEnterRoomRes)
export class EnterRoomDealer implements IProtoDealer<IEnterRoomRes> {
  Deal(_net: INet, reply?: IEnterRoomRes): void {
    log('EnterRoomDealer');
    whereabouts.assign(reply?.info);
  }
}

@autoJoin(IEnterTableNotify)
export class EnterTableNotifyDealer implements IProtoDealer<IEnterTableNotify> {
  Deal(_net: INet, notice?: IEnterTableNotify): void {
    log('EnterTableNotifyDealer');
    whereabouts.assign(notice?.info);
  }
}

@AutoBind(IStartGameBus)
export class StartGameBus implements IStartGameBus {
  Do(model: IReInGameModel): void {
    new CloseLobby().Do();
    whereabouts.later(PREPARE_DELAY, () => {
      // A restarted server reuses round ids, so a new round may have the same id as the previous one.
      if (!model.isReInGame) objectMgr.Single(IRoundModel).value = '';
      for (const observer of objectMgr.GetNewedObjects(IStartGameBus)) observer.Do(model);
    });
  }
}

class CloseLobby implements IStartGameBus {
  Do(): void {
    log('CloseLobby');
    objectMgr.Single(IStateViewBus).SetState(IAppUI, { state: AppUIType.Game });
  }
}

/** The steps that prepare the table for a round, in order of execution. */
const startObservers = {
  CloseHomeBus() {
    objectMgr.Single(IHomeBus).Show(false);
  },
  StartMatch({ isReInGame }: IReInGameModel) {
    if (!isReInGame) objectMgr.Single(IActivableViewBus).SetActive(IMatchView, true);
  },
  HidePlayerView({ isReInGame }: IReInGameModel) {
    if (!isReInGame) objectMgr.Single(IPlayerBus).Clear();
  },
  ClearLastCardView({ isReInGame }: IReInGameModel) {
    if (!isReInGame) objectMgr.Single(ICardsBus).ClearLast();
  },
  /** Keeps the withdrawal page from covering the table if the server's reply is late. */
  StopAwaitingWithdrawalPage() {
    objectMgr.Single(IExtractPageBus).isAwaited = false;
  },
  UpdateWithdrawProcess() {
    objectMgr.Single(IWithdrawProcessBus).Update();
  },
  UpdateGold() {
    const { diamond = 0 } = objectMgr.Single(IOwnUserModel);
    objectMgr.Single(IGoldBus).Process({ gold: diamond });
  },
};

export class StartGameBinder implements IBinder {
  Bind(): void {
    for (const Do of Object.values(startObservers)) objectMgr.AddToNewed(IStartGameBus, { Do });
  }
}

export class StartGameBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => objectMgr.Single(IStartGameTri).Run(false));
  }
}
