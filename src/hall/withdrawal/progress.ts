import { IMoneyBus } from '../../connection';
import { Component, type Label, type SceneNode } from '../../engine';
import { AutoBind, IForeacher, objectMgr, send } from '../../framework';
import { IMoneyFormator, IOwnUserModel } from '../../table/seats/interfaces';
import { ActivableView, type IProcessModel, IProcessViewBus, ProcessView } from '../../toolkit';
import {
  IExtractTargetReq,
  IWithdrawProcessBus,
  IWithdrawProcessView,
  IWithdrawProcessViewBus,
} from './interfaces';

/** In yuan: who has less is not told how far the target is. */
const FROM = 30;

@AutoBind(IWithdrawProcessBus)
export class WithdrawProcessBus implements IWithdrawProcessBus {
  Update(): void {
    send(IExtractTargetReq);
  }

  UpdateTarget(cashTarget: number): void {
    const { money = 0 } = objectMgr.Single(IOwnUserModel).userInfo;
    objectMgr.Single(IForeacher).ModelForeachView(IWithdrawProcessView, IWithdrawProcessViewBus, {
      min: money,
      max: objectMgr.Single(IMoneyBus).ToView(cashTarget),
    });
  }
}

@AutoBind(IWithdrawProcessViewBus)
export class WithdrawProcessViewBus implements IWithdrawProcessViewBus {
  Process(model: IProcessModel, view: IWithdrawProcessView): void {
    const { min: money, max: target } = model;
    const missing = Math.min(Math.max(target - money, 0), target);
    const yuan = objectMgr.Single(IMoneyFormator);
    if (view.process) objectMgr.Single(IProcessViewBus).Process(model, view.process);
    view.lastMoney = yuan.format(missing);
    view.targetMoney = yuan.format(target, 0);
    if (view.active) view.active.active = money >= FROM && missing > 0;
    view.tipActive = missing <= 0;
  }
}

/** How far the player's money is from the next withdrawal, in a bar and in words. */
export class WithdrawProcessView extends Component implements IWithdrawProcessView {
  laxtTxt!: Label;
  targetTxt!: Label;
  canWithDrawTip!: SceneNode;
  popTip!: SceneNode;

  start(): void {
    objectMgr.AddToNewed(IWithdrawProcessView, this);
  }

  get active(): ActivableView | undefined {
    return this.node.get(ActivableView);
  }

  get process(): ProcessView | undefined {
    return this.node.getAllBelow(ProcessView)[0];
  }

  set lastMoney(v: string) {
    this.laxtTxt.text = v;
  }

  set targetMoney(v: string) {
    this.targetTxt.text = v;
  }

  set tipActive(v: boolean) {
    this.canWithDrawTip.active = v;
    this.popTip.active = !v;
  }
}
