import { onLostReply } from '../../connection';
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
import { IExtractPageBus, IWithdrawProcessBus } from '../../hall/withdrawal/interfaces';
import { IActivableViewBus, IStateViewBus, OperationView } from '../../toolkit';
import { ICardsBus } from '../cards/interfaces';
import { IEnterRoomRes, IEnterTableNotify } from '../messages/enterRoom';
import { IEnterRoomReq } from '../messages/interfaces';
import { IOwnUserModel, IPlayerBus } from '../seats/interfaces';
import {
  AppUIType,
  IAppUI,
  IGameingBus,
  IHomeBus,
  IMatchView,
  type IReInGameModel,
  IRoundModel,
  IStartGameBus,
  IStartGameTri,
  ITableInfo,
  ITableInfoBus,
} from './interfaces';
import { rejoinAfter, requestTable } from './tableRequests';

/** Seconds from the tap on the start button until the screen shows the table. */
const PREPARE_DELAY = 0.05;
/** Seconds from the tap on the start button until the client sends the request for a table. */
const REQUEST_DELAY = 0.2;

/** Whether the round that the player wants to rejoin has already ended. */
const isOver = (isReIn?: boolean) => isReIn && !objectMgr.Single(ITableInfoBus).isInTable;

@AutoBind(IStartGameTri)
export class StartGameTri implements IStartGameTri {
  Run(isReIn: boolean): void {
    if (isOver(isReIn)) return;
    // The server assigns a new table only if the request for a table contains no table id.
    if (!isReIn) objectMgr.Single(ITableInfo).id = '';
    objectMgr.Single(IStartGameBus).Do({ isReInGame: isReIn });
    const request = () => {
      if (!isOver(isReIn)) send(IEnterRoomReq);
    };
    if (isReIn) rejoinAfter(REQUEST_DELAY, request);
    else clock.after(REQUEST_DELAY, request);
  }
}

onLostReply(IEnterRoomReq, () => {
  // Only repeat the request if the player is still waiting for a round.
  if (objectMgr.Single(IGameingBus).isRun()) send(IEnterRoomReq);
});

function goToTable(info?: ITableInfo): void {
  Object.assign(objectMgr.Single(ITableInfo), info);
  requestTable();
}

/** Requests a snapshot of the table. If the request fails, `EnterTableDealer` brings back the home panel. */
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
    clock.after(PREPARE_DELAY, () => {
      if (isOver(model.isReInGame)) return;
      objectMgr.Single(IGameingBus).Run();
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
