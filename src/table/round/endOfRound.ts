import { log } from '../../engine';
import { AutoBind, getTypeName, type IBinder, objectMgr } from '../../framework';
import { IGameEvent, IPopEnent } from '../../hall/reports/interfaces';
import { ITaskHandler } from '../../hall/tasks/interfaces';
import { IChatsViewTri } from '../chat/interfaces';
import { ICardCountBus, Result } from '../seats/interfaces';
import { IGameSound } from '../sounds/interfaces';
import { ICountDownBus, ISystemOpBus } from '../turns/interfaces';
import { FinishPopupView, IFinishBus, type IFinishModel } from './interfaces';
import { ShowFinishWindow } from './settlementWindow';

/** What ends with a round. Runs when everybody has seen the last cards, as the settlement window opens. */
@AutoBind(IFinishBus)
export class FinishBus implements IFinishBus {
  Process(model: IFinishModel): void {
    for (const observer of objectMgr.GetNewedObjects(IFinishBus)) {
      try {
        observer.Process(model);
      } catch (error) {
        console.error(error);
      }
    }
  }
}

export class FinishBinder implements IBinder {
  Bind(): void {
    log('bind');
    for (const observer of [
      ShowFinishWindow,
      ClaerOpView,
      StopGame,
      ClearCountDown,
      HideCardCountView,
      PlayFinishSound,
      TaskGameFinish,
      HideChat,
      AnalizeFinish,
      AnalizeFinish2,
      WinRepeatedlyGameFinish,
    ]) {
      objectMgr.AddToNewed(IFinishBus, new observer());
    }
  }
}

class ClaerOpView implements IFinishBus {
  Process(): void {
    objectMgr.Single(ISystemOpBus).Clear();
  }
}

/** The round has stopped when its result came. */
class StopGame implements IFinishBus {
  Process(): void {}
}

class ClearCountDown implements IFinishBus {
  Process(): void {
    objectMgr.Single(ICountDownBus).Clear();
  }
}

class HideCardCountView implements IFinishBus {
  Process(): void {
    objectMgr.Single(ICardCountBus).Show(false);
  }
}

class PlayFinishSound implements IFinishBus {
  Process({ win }: IFinishModel): void {
    objectMgr.Single(IGameSound).Play(`finish${win}`);
  }
}

class TaskGameFinish implements IFinishBus {
  Process(): void {
    objectMgr.Single(ITaskHandler).reqTaskList();
  }
}

class HideChat implements IFinishBus {
  Process(): void {
    objectMgr.Single(IChatsViewTri).Close();
  }
}

class AnalizeFinish implements IFinishBus {
  Process({ win }: IFinishModel): void {
    objectMgr
      .Single(IPopEnent)
      .Start(`${getTypeName(FinishPopupView)}_${win === Result.Win ? 'win' : 'loss'}`);
  }
}

class AnalizeFinish2 implements IFinishBus {
  Process({ win }: IFinishModel): void {
    objectMgr.Single(IGameEvent).End(win === Result.Win);
  }
}

/** The reward for a row of wins offers itself when the window closes. */
class WinRepeatedlyGameFinish implements IFinishBus {
  Process(): void {}
}
