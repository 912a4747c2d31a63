import { Component, type Label, log, type Sprite } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { type ButtonAniStateComp, openAndAsk } from '../../toolkit';
import {
  ITurnTableBtnStateBus,
  ITurnTableEntryBtnView,
  ITurnTableModel,
  ITurnTableProto,
  ITurnTableUIView,
  TurnTablePop,
} from './interfaces';

/** Counts hands until the next draw. The server's counts replace the own ones whenever they come. */
@AutoBind(ITurnTableModel)
export class TurnTableModel extends ITurnTableModel {
  needNum = 0;
  surplusNum = 0;
  available_quantity = 0;

  onSettlement(): void {
    if (this.surplusNum <= 0) return;
    this.surplusNum--;
    log('游戏结束客户端自减');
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

  onGameStart(): void {}
}

export const missingHands = ({ surplusNum }: ITurnTableModel): string => `再打${surplusNum}局可抽大奖`;

@AutoBind(ITurnTableBtnStateBus)
export class TurnTableBtnStateBus implements ITurnTableBtnStateBus {
  update(): void {
    const model = objectMgr.Single(ITurnTableModel);
    const { needNum, surplusNum } = model;
    const ready = model.enableChouJiang();
    const played = needNum === 0 ? 0 : (needNum - surplusNum) / needNum;
    for (const view of objectMgr.GetNewedObjects(ITurnTableEntryBtnView)) {
      view.updProgress(ready ? 1 : played);
      view.updProgressDes(ready ? '立即抽奖' : missingHands(model));
    }
  }

  onUiRegister(): void {
    this.update();
  }
}

export class TurnTableEntryBtnView extends Component implements ITurnTableEntryBtnView {
  progressBar!: Sprite;
  progressDes!: Label;
  btnAniComp!: ButtonAniStateComp;

  onLoad(): void {
    objectMgr.AddToNewed(ITurnTableEntryBtnView, this);
    objectMgr.Single(ITurnTableBtnStateBus).onUiRegister();
  }

  updProgress(value: number): void {
    this.progressBar.fill = { axis: 'x', range: -1, ...this.progressBar.fill, start: value };
    this.btnAniComp.setAniState(value === 1);
  }

  updProgressDes(val: string): void {
    this.progressDes.text = val;
  }
}

/** Leads to the wheel, also when no draw is possible yet. */
export class TurnTableEntryBtn extends Component {
  openHandler(): void {
    TurntableOpenHandler.open();
  }
}

export const TurntableOpenHandler = {
  /** Each opening asks for the prizes anew; the window may have to wait for others. */
  open(): void {
    openAndAsk(TurnTablePop, ITurnTableProto);
  },
};
