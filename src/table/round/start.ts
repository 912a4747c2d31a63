import { Component, clock, log } from '../../engine';
import {
  AutoBind,
  autoJoin,
  type IBinder,
  type INet,
  type IProtoDealer,
  objectMgr,
  send,
} from '../../framework';
import { IGoldBus } from '../../hall/rewards/interfaces';
import { IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { IActivableViewBus, IStateViewBus, OperationView } from '../../toolkit';
import { ICardsBus } from '../cards/interfaces';
import { IEnterRoomRes, IEnterTableNotify } from '../messages/enterRoom';
import { IEnterRoomReq } from '../messages/interfaces';
import { IEnterTableReq } from '../messages/snapshot';
import { IOwnUserModel, IPlayerBus } from '../seats/interfaces';
import {
  AppUIType,
  IAppUI,
  IGameingBus,
  IHomeBus,
  IMatchView,
  type IReInGameModel,
  IStartGameBus,
  IStartGameTri,
  ITableInfo,
  ITableInfoBus,
} from './interfaces';

// In seconds after the touch: the table is ready before the server can answer.
const PREPARE = 0.05;
const ASK = 0.2;

/** The round to which the player was to go back has ended. To ask for a table would begin another one. */
const isOver = (isReIn?: boolean) => isReIn && !objectMgr.Single(ITableInfoBus).isInTable;

@AutoBind(IStartGameTri)
export class StartGameTri implements IStartGameTri {
  Run(isReIn: boolean): void {
    if (isOver(isReIn)) return;
    objectMgr.Single(IStartGameBus).Do({ isReInGame: isReIn });
    clock.after(ASK, () => {
      if (!isOver(isReIn)) send(IEnterRoomReq);
    });
  }
}

function goToTable(info?: ITableInfo): void {
  Object.assign(objectMgr.Single(ITableInfo), info);
  objectMgr.Single(IGameingBus).Run();
  send(IEnterTableReq);
}

/** Also a refusal leads to the table, whose answer then tells that there is none. */
@autoJoin(IEnterRoomRes)
export class EnterRoomDealer implements IProtoDealer<IEnterRoomRes> {
  Deal(_net: INet, reply?: IEnterRoomRes): void {
    log('EnterRoomDealer');
    goToTable(reply?.info);
  }
}

@autoJoin(IEnterTableNotify)
export class EnterTableNotifyDealer implements IProtoDealer<IEnterTableNotify> {
  Deal(_net: INet, notice?: IEnterTableNotify): void {
    log('EnterTableNotifyDealer');
    goToTable(notice?.info);
  }
}

@AutoBind(IStartGameBus)
export class StartGameBus implements IStartGameBus {
  Do(model: IReInGameModel): void {
    new CloseLobby().Do();
    clock.after(PREPARE, () => {
      if (isOver(model.isReInGame)) return;
      objectMgr.Single(IGameingBus).Run(); // from here on only the table leads back to the hall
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

/** Prepares the table for a round, in this order. A round that is already running keeps its seats and cards. */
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
