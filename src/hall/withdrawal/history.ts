/*
 * Requests the withdrawal history and shows the reply as rows in a pop-up. The dealer opens the
 * window, turns the server's records into row models and hands them to the list bus. That bus
 * names the types with which its base class finds the list view and fills the rows, and
 * `ExtractLogBus` turns one model into the texts and state of one row.
 */
import {
  IMoneyBus,
  numberOf,
  type PlatformNumber,
  type PlatformText,
  readReply,
  ToStr,
  textOf,
} from '../../connection';
import { type Class, Component, type Label, log, type SceneNode } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { IPopUpBus, ListView, ListViewBus, type StateView } from '../../toolkit';
import { showRefusal } from '../rewards/refusals';
import {
  ExtractLogViewPop,
  IExtractLogBus,
  IExtractLogListBus,
  IExtractLogListView,
  type IExtractLogModel,
  IExtractLogReqProto,
  IExtractLogResProto,
  type IExtractLogView,
  IExtractPageBus,
} from './interfaces';

/** Requests the withdrawal history. The reply opens the window with the history. */
export class ExtrectLogBtnComp extends Component {
  showLogHandler(): void {
    send(IExtractLogReqProto);
  }
}

/**
 * Only the states that add text to a row are listed. A row with status 0 gets neither an amount
 * nor a reason.
 */
enum Status {
  Paid = 1,
  Failed = 2,
}

@AutoBind(IExtractLogBus)
export class ExtractLogBus implements IExtractLogBus {
  Process({ extractTime, status, amount, desc }: IExtractLogModel, row: IExtractLogView): void {
    row.extractDate = extractTime;
    row.logState = status;
    // The empty string tells the row that nothing was paid. An amount of 5 gives "+5" with status
    // 1 and "" with any other status.
    row.extractAmount = status === Status.Paid ? `+${amount}` : '';
    row.failDes = status === Status.Failed ? desc : '';
  }
}

@AutoBind(IExtractLogListBus)
export class ExtractLogListBus
  extends ListViewBus<IExtractLogModel, IExtractLogView>
  implements IExtractLogListBus
{
  protected getItemViewBusType(): Class<IExtractLogBus> {
    return IExtractLogBus;
  }

  protected getListViewInterfaceType(): Class<IExtractLogListView> {
    return IExtractLogListView;
  }
}

export class ExtractLogListView extends ListView<IExtractLogView> implements IExtractLogListView {
  emptyTip!: SceneNode;

  onLoad(): void {
    // The dealer finds the list through this registration, both for the empty tip and for the
    // rows.
    objectMgr.AddToNewed(IExtractLogListView, this);
  }

  updEmptyTipState(show: boolean): void {
    this.emptyTip.active = show;
  }

  protected getItemViewComponent(node: SceneNode): ExtractLogView {
    // The row's node must carry an `ExtractLogView`; the assertion hides a missing one from the
    // type checker.
    return node.get(ExtractLogView)!;
  }
}

/** A row of the withdrawal history. */
export class ExtractLogView extends Component implements IExtractLogView {
  dateTxt!: Label;
  extractAmountTxt!: Label;
  failDesTxt!: Label;
  stateViewComp!: StateView;
  bgStateView!: StateView;
  moneyUnitTxt!: SceneNode;
  sucIcon!: SceneNode;
  failIcon!: SceneNode;

  set extractDate(v: string) {
    this.dateTxt.text = v;
  }

  /** Sets the state that the row shows. Rows of failed withdrawals are taller than other rows. */
  set logState(v: number) {
    this.stateViewComp.state = v;
    this.bgStateView.state = v;
    const background = this.bgStateView.states[v];
    // A status without a matching background keeps the row's current height.
    if (background) this.node.height = background.height;
  }

  set extractAmount(v: string) {
    // An empty amount also hides the currency unit, so no unit stands alone in the row.
    this.sucIcon.active = v !== '';
    this.failIcon.active = v === '';
    this.moneyUnitTxt.active = v !== '';
    this.extractAmountTxt.text = v;
  }

  set failDes(v: string) {
    this.failDesTxt.text = v;
  }
}

interface Withdrawal {
  extract_type?: PlatformText;
  extract_time?: PlatformText;
  /** Amount in hundredths of a yuan. */
  amount?: PlatformNumber;
  status?: PlatformNumber;
  tip?: PlatformText;
}

@autoJoin(IExtractLogResProto)
export class ExtractLogProtoDealer implements IProtoDealer<IExtractLogResProto> {
  Deal(_net: INet, { value }: IExtractLogResProto): void {
    // The player may have left the page that contains the button for the history.
    if (!objectMgr.Single(IExtractPageBus).isOpen) return;
    // Must come before the loop over the list views, because a list registers itself only when it
    // loads.
    objectMgr.Single(IPopUpBus).SetActiveImmediately(ExtractLogViewPop, true);
    log(`提现日志信息:\n${ToStr(value.jsonResp)}`);
    // An unreadable reply becomes an empty object, which leaves `code` and `data` undefined and is
    // handled as a refusal.
    const { code, message, data } = readReply<{ records?: Withdrawal[] | null }>(value) ?? {};
    // Code 0 without records means an empty history. Any other reply without records gives
    // undefined, which marks a refusal.
    const records = data?.records ?? (code === 0 ? [] : undefined);
    for (const view of objectMgr.GetNewedObjects(IExtractLogListView)) {
      // After a refusal the comparison is false, which also hides a tip left from an earlier
      // opening.
      view.updEmptyTipState(records?.length === 0);
    }
    if (!records) {
      showRefusal(message);
      return;
    }
    // Missing fields are converted here, so the rows get plain strings and numbers. Amounts arrive
    // in hundredths of a yuan: 150 stands for 1.5 yuan.
    const array = records.map(({ extract_type, extract_time, amount, status, tip }) => ({
      extractType: textOf(extract_type),
      extractTime: textOf(extract_time),
      amount: objectMgr.Single(IMoneyBus).ToView(numberOf(amount)),
      status: numberOf(status),
      desc: textOf(tip),
    }));
    // An empty history is passed on as well, whereas a refusal returns earlier and leaves the list
    // as it was.
    objectMgr.Single(IExtractLogListBus).Process({ array });
  }
}
