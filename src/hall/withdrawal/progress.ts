/*
 * Asks the server for the next withdrawal target and shows how far the player's balance is from
 * it. The reply reaches ExtractTargetDealer, which refreshes the lobby, the gold display and the
 * withdrawal page before it hands the target to WithdrawProcessBus. UpdateTarget pairs the target
 * with the balance stored in the player model at that moment, and WithdrawProcessViewBus turns the
 * pair into a bar, two texts and the visibility of the tips.
 */
import {
  IMoneyBus,
  maybeNumber,
  numberOf,
  type PlatformNumber,
  type PlatformText,
  readReply,
  textOf,
} from '../../connection';
import { Component, type Label, log, type SceneNode } from '../../engine';
import {
  AutoBind,
  autoJoin,
  IForeacher,
  type INet,
  type IProtoDealer,
  objectMgr,
  send,
} from '../../framework';
import { IMoneyFormator, IOwnUserModel } from '../../table/seats/interfaces';
import { ActivableView, type IProcessModel, IProcessViewBus, ProcessView } from '../../toolkit';
import { ILobbyMoneyBus } from '../lobby/interfaces';
import { IGoldBus, IVideoTipsPassive } from '../rewards/interfaces';
import {
  IExtractPageBus,
  IExtractTargetReq,
  IExtractTragetRes,
  IWithdrawProcessBus,
  IWithdrawProcessView,
  IWithdrawProcessViewBus,
} from './interfaces';

/** The progress is hidden if the player's balance in yuan is lower than this. */
const MIN_BALANCE = 30;

@AutoBind(IWithdrawProcessBus)
export class WithdrawProcessBus implements IWithdrawProcessBus {
  Update(): void {
    send(IExtractTargetReq);
  }

  UpdateTarget(cashTarget: number): void {
    // The balance counts as 0 while the player model has none yet.
    const { money = 0 } = objectMgr.Single(IOwnUserModel).userInfo;
    // From here on both numbers are in yuan: `min` carries the balance and `max` the target,
    // converted from hundredths.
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
    // The result stays between 0 and the target. With a target of 300, a balance of 350 gives -50
    // and thus 0, and a balance of -5 gives 305 and thus 300.
    const missing = Math.min(Math.max(target - money, 0), target);
    const yuan = objectMgr.Single(IMoneyFormator);
    if (view.process) objectMgr.Single(IProcessViewBus).Process(model, view.process);
    view.lastMoney = yuan.format(missing);
    view.targetMoney = yuan.format(target, 0);
    // With a target of 300, a balance of 30 shows the progress with 270 missing, while 29.99 is
    // too low and 300 leaves nothing to earn.
    if (view.active) view.active.active = money >= MIN_BALANCE && missing > 0;
    view.tipActive = missing <= 0;
  }
}

/** Shows the progress towards the next withdrawal as a bar and as text. */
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

  /**
   * Takes the first ProcessView below this node. Without one the result is undefined, and the view
   * bus then updates only the texts.
   */
  get process(): ProcessView | undefined {
    return this.node.getAllBelow(ProcessView)[0];
  }

  set lastMoney(v: string) {
    this.laxtTxt.text = v;
  }

  set targetMoney(v: string) {
    this.targetTxt.text = v;
  }

  /**
   * The two tips exclude each other: one says that a withdrawal is possible, the other what is
   * missing.
   */
  set tipActive(v: boolean) {
    this.canWithDrawTip.active = v;
    this.popTip.active = !v;
  }
}

/** All amounts are in hundredths of a yuan. */
interface Target {
  extract_cash?: {
    cash_balance?: PlatformNumber;
    cash_target?: PlatformNumber;
    extract_tips?: PlatformText;
    can_extract?: PlatformNumber;
  };
}

@autoJoin(IExtractTragetRes)
export class ExtractTargetDealer implements IProtoDealer<IExtractTragetRes> {
  Deal(_net: INet, { data: reply }: IExtractTragetRes): void {
    const json = readReply<Target>(reply);
    const target = json?.data?.extract_cash;
    // This check comes before any update, so a refused or unreadable reply leaves all displays as
    // they were.
    if (json?.code !== 0 || !target) {
      console.error('提现目标返回问题');
      return;
    }
    const cashDesc = textOf(target.extract_tips);
    const cashCanGet = numberOf(target.can_extract);
    objectMgr.Single(ILobbyMoneyBus).Process({ cashDesc, cashCanGet, goldDesc: '', goldCanGet: 0 });
    const { diamond: gold } = objectMgr.Single(IOwnUserModel);
    // The reply can arrive before the player's data, when there is no amount of gold to show yet.
    if (gold !== undefined) objectMgr.Single(IGoldBus).Process({ gold });
    // A missing balance stays undefined instead of becoming 0, so the page keeps the balance it
    // already shows.
    const balance = maybeNumber(target.cash_balance);
    const cash = balance === undefined ? undefined : objectMgr.Single(IMoneyBus).ToView(balance);
    objectMgr.Single(IExtractPageBus).Process({ cash, gold: 0, desc: '', cashTitle: '', goldTitle: '' });
    const cash_target = numberOf(target.cash_target);
    objectMgr.Single(IWithdrawProcessBus).UpdateTarget(cash_target);
    objectMgr.Single(IVideoTipsPassive).cash_target = cash_target;
    log('提现目标返回数据:', json);
  }
}
