import { Component, type Label, type Sprite } from '../../engine';
import { AutoBind, objectMgr, send } from '../../framework';
import { type ButtonAniStateComp, openOnce } from '../../toolkit';
import { forgetRefusal } from '../rewards/refusals';
import {
  ITurnTableBtnStateBus,
  ITurnTableEntryBtnView,
  ITurnTableModel,
  ITurnTableProto,
  TurnTablePop,
} from './interfaces';
import { missingRounds } from './roundsToSpin';

@AutoBind(ITurnTableBtnStateBus)
export class TurnTableBtnStateBus implements ITurnTableBtnStateBus {
  update(): void {
    const model = objectMgr.Single(ITurnTableModel);
    const { needNum, surplusNum } = model;
    const ready = model.enableChouJiang();
    const played = needNum === 0 ? 0 : (needNum - surplusNum) / needNum;
    for (const view of objectMgr.GetNewedObjects(ITurnTableEntryBtnView)) {
      view.updProgress(ready ? 1 : played);
      view.updProgressDes(ready ? '立即抽奖' : missingRounds(model));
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
    this.progressBar.filled = value;
    this.btnAniComp.setAniState(value === 1);
  }

  updProgressDes(val: string): void {
    this.progressDes.text = val;
  }
}

/** Opens the wheel, even if no spin is available. */
export class TurnTableEntryBtn extends Component {
  openHandler(): void {
    TurntableOpenHandler.open();
  }
}

export const TurntableOpenHandler = {
  /** Opens the wheel, or adds it to the pop-up queue. */
  open(): void {
    if (openOnce(TurnTablePop)) TurntableOpenHandler.requestPrizes();
  },

  requestPrizes(): void {
    objectMgr.Single(ITurnTableModel).winId = undefined; // the server would reject a claim for an earlier prize
    forgetRefusal(TurnTablePop);
    send(ITurnTableProto);
  },
};
