/*
 * Keeps the rounds left and the available spins, which decide whether the video button may start a
 * spin. Changes are passed on to the lobby button, and after a server message also to the window.
 */
import { log } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { ITurnTableBtnStateBus, ITurnTableModel, ITurnTableUIView } from './interfaces';

/** Counts down the rounds until the next spin. The server's counts always replace the local counts. */
@AutoBind(ITurnTableModel)
export class TurnTableModel extends ITurnTableModel {
  needNum = 0;
  surplusNum = 0;
  available_quantity = 0;

  onSettlement(): void {
    // At 0 the count must neither become negative nor grant another spin.
    if (this.surplusNum <= 0) return;
    this.surplusNum--;
    log('游戏结束客户端自减');
    // The last round earns the spin: 1 round left becomes 0, and one spin is available.
    if (this.surplusNum === 0) this.available_quantity = 1;
    objectMgr.Single(ITurnTableBtnStateBus).update();
  }

  update(needNumValue: number, surplusNumValue: number, availableNum: number): void {
    this.needNum = needNumValue;
    this.surplusNum = surplusNumValue;
    this.available_quantity = availableNum;
    log(`转盘初始信息,needNum:${needNumValue},surplusNum:${surplusNumValue},available:${availableNum}`);
    objectMgr.Single(ITurnTableBtnStateBus).update();
    objectMgr.GetNewedObjects(ITurnTableUIView)[0]?.updTimeDes();
  }

  enableChouJiang(): boolean {
    return this.available_quantity > 0;
  }

  /** Does nothing, because only finished rounds count. */
  onGameStart(): void {}
}

export const missingRounds = ({ surplusNum }: ITurnTableModel): string => `再打${surplusNum}局可抽大奖`;
