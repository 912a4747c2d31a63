// Unused: starts the next round automatically after the player has closed all windows of the previous one.

import { clock, log, type Timer } from '../../../engine';
import { AutoBind, objectMgr } from '../../../framework';
import { FinishPopupView, IStartGameTri } from '../../../table/round/interfaces';
import { IPopUpBus, type IPopUpView } from '../../../toolkit';
import { TurnTablePop } from '../../wheel/interfaces';
import { GainPopView } from '../interfaces';
import { IAutoStartGame } from './interfaces';

/** Seconds to wait after a window has closed, because another window may follow. */
const WAIT = 2;

@AutoBind(IAutoStartGame)
export class AutoStartGame implements IAutoStartGame {
  private isInit = false;
  private popUpList: (IPopUpView | null)[] = [];
  /** Number of open pop-ups in `popUpList`. */
  private popUpNumber = 0;
  private timeId?: Timer;

  addEvent(): void {
    if (this.isInit) return;
    this.isInit = true;
    const popUps = objectMgr.Single(IPopUpBus);
    this.popUpList = [TurnTablePop, GainPopView, FinishPopupView].map(type => popUps.GetPopup(type));
    for (const popup of this.popUpList) {
      log('popup is:', popup);
      popup?.onOpen.Add(() => this.addPopUpNumber());
      popup?.onClose.Add(() => this.subPopUpNumbe());
    }
  }

  private addPopUpNumber(): void {
    this.popUpNumber++;
    log('popup onOpen number is:', this.popUpNumber);
  }

  private subPopUpNumbe(): void {
    this.popUpNumber--;
    log('popup onClose number is:', this.popUpNumber);
    this.timeId?.stop();
    this.timeId = clock.after(WAIT, () => this.startGame());
  }

  private startGame(): void {
    if (this.popUpNumber === 0) objectMgr.Single(IStartGameTri).Run(false);
  }
}
