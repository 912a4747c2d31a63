import type { PlatformNumber, PlatformText } from '../../connection';
import {
  ICollection,
  ICollectionView,
  type IId,
  type IModel,
  type INewable,
  IProcesser,
  IProcesser1,
  IProto,
  IViewModel,
  protoRef,
  protoType,
} from '../../framework';
import { proto } from '../../protocol';
import type { IToken, ITokenView } from '../../table/seats/interfaces';
import {
  IActivableView,
  IListBus,
  IPopUpView,
  type IProcessModel,
  type IProcessView,
  type IStateView,
} from '../../toolkit';
import type { MarquessData } from '../marquees/interfaces';

// All amounts are in yuan unless noted otherwise.

// page

/** The withdrawal page. */
export abstract class ExtractViewPopUp extends IPopUpView {}

/** Requests the amounts that can be withdrawn. */
@protoType(proto.ReqExtractDashboard.code)
export class IExtractReq extends IProto {}

@protoRef(IExtractReq)
export class IExtractRes extends IProto {
  data!: proto.AckExtractDashboard;
}

export interface IExtractPage extends IModel {
  cash?: number;
  /** The value of the player's gold ingots, in yuan. */
  gold?: number;
  /** Notice on the page. Lines are separated by "<br/>". */
  desc?: string;
  cashTitle: string;
  goldTitle: string;
}

export abstract class IExtractPageView extends IViewModel {
  abstract set cash(v: string);
  abstract set gold(v: string);
  abstract set desc(v: string);
  abstract set cashTitle(v: string);
  abstract set goldTitle(v: string);
  abstract setInfoActivity(isGold: boolean): void;
}

export abstract class IExtractPageBus extends IProcesser<IExtractPage> {
  /** The `extractBtnId` of the button that opened the page. */
  openFrom?: number;
  /** Whether the player is waiting for the page to open. */
  abstract isAwaited: boolean;
  abstract readonly isOpen: boolean;
  abstract setInfoActivity(extractType: string): void;
}

export abstract class IExtractScrollView extends IViewModel {
  abstract resetScrollPos(): void;
  /** Shows that a withdrawal has succeeded. */
  abstract playToastAni(): void;
}

export abstract class IExtractScrollTri {
  abstract playToastAni(): void;
  abstract scrollPage(): void;
}

// tiers

/** A tier on the withdrawal page. */
export interface IExtractItem extends IModel, IId {
  /** Index in the server's list, which also contains used-up tiers. */
  id: number;
  /** Number of withdrawals left. */
  count: number;
  amount: number;
  title: string;
  /** What the player has to do before the withdrawal. */
  head_desc: string;
  /** Progress towards the withdrawal, as a fraction from 0 to 1. */
  progress: number;
  /** Maximum number of withdrawals, or 0 for no limit. */
  limit_count: number;
  extract_id: string;
  extract_type: string;
  /** Whether the player can withdraw the amount now. No view uses this at present. */
  canPlayAni: boolean;
  /** Text on the tier's badge. */
  display_content?: PlatformText;
}

/** The available tiers of one kind. `id` is 1 for tiers that are paid from the player's cash balance. */
export abstract class IExtractCollection extends ICollection<IExtractItem> implements IId {
  abstract id: number;
}

export interface IExtractItemView extends IViewModel, IId {
  id: number;
  set amount(v: string);
  set limitCount(v: string);
  setLimitVisable(visible: boolean): void;
  get state(): IStateView | undefined;
  setAniNodeActivity(active: boolean): void;
}

export abstract class IExtractView
  extends ICollectionView<IExtractItemView>
  implements INewable<IExtractItemView>, IId
{
  abstract readonly id: number;
  abstract New(): IExtractItemView;
  abstract Add(item: IExtractItemView): void;
}

/** Shows a collection of tiers in the list view with the same id. */
export abstract class IExtractBus extends IListBus<IExtractItem> {
  abstract override Process(collection: IExtractCollection): void;
}

export abstract class IExtractItemBus extends IProcesser1<IExtractItem, IExtractItemView> {}

/** Selects a tier. */
export abstract class IExtractItemTri {
  /** The selected tier. */
  readonly item?: IExtractItem;
  /** Selects the tier with this id. Clears the selection if no such tier exists. */
  abstract Do(id?: number): void;
}

/** Shows what the player has to do before they can withdraw the selected tier. */
export abstract class IExtractInfoView extends IViewModel {
  abstract set title(v: string);
  abstract set desc(v: string);
  abstract set pro(v: number);
}

export abstract class IExtractInfoBus extends IProcesser<IExtractItem> {}

// withdrawal

/** Requests a withdrawal. */
@protoType(proto.ReqRecordExtract.code)
export class IRecordExtractReq extends IProto {
  extract_id!: string;
  extract_type!: string;
}

@protoRef(IRecordExtractReq)
export class IRecordExtractRes extends IProto {
  data!: proto.AckRecordExtract;
}

// withdrawal history

export abstract class ExtractLogViewPop extends IPopUpView {}

/** Requests the player's past withdrawals. */
@protoType(proto.ReqExtractRecords.code)
export class IExtractLogReqProto extends IProto {}

@protoRef(IExtractLogReqProto)
export class IExtractLogResProto extends IProto {
  value!: proto.AckExtractRecords;
}

export interface IExtractLogModel extends IModel {
  extractType: string;
  extractTime: string;
  amount: number;
  /** State of the withdrawal. 0: under review, 1: paid, 2: failed. */
  status: number;
  /** Reason why the withdrawal failed. */
  desc: string;
}

export interface IExtractLogView extends IViewModel {
  set extractDate(v: string);
  set logState(v: number);
  set failDes(v: string);
  set extractAmount(v: string);
}

export abstract class IExtractLogListView
  extends ICollectionView<IExtractLogView>
  implements INewable<IExtractLogView>
{
  abstract New(): IExtractLogView;
  abstract Add(item: IExtractLogView): void;
  abstract updEmptyTipState(show: boolean): void;
}

export abstract class IExtractLogBus extends IProcesser1<IExtractLogModel, IExtractLogView> {}

export abstract class IExtractLogListBus extends IListBus<IExtractLogModel> {}

// banners about withdrawals

/** Requests a banner about another player's withdrawal. */
@protoType(proto.ReqExtractNotice.code)
export class IWithdrawProto extends IProto {
  postion!: string;
}

@protoRef(IWithdrawProto)
export class IWithdrawResProto extends IProto {
  ackMsg!: proto.AckExtractNotice;
}

/** The server's data about another player's withdrawal. */
export interface WithdrawalNews {
  /** 1 if the client should show a banner. */
  is_display?: PlatformNumber;
  cash?: PlatformText;
  head?: PlatformText;
  nick_name?: PlatformText;
}

export abstract class IExtractBarrageCtrl {
  /** Requests a banner for the hall. */
  abstract init(): void;
  abstract onGameStart(): void;
  abstract onGameEnd(): void;
  /** Shows a banner about the player's withdrawal. */
  abstract onSelfExtractSuc(money: number): void;
  abstract onGetExtractBarrageData(answer: { data?: WithdrawalNews | null }): void;
}

export interface IWithdrawBarrageModel extends IModel {
  /** A string if the amount comes from the server. */
  money: number | string;
  name: string;
  city: string;
  headUrl?: string;
  desc: string;
}

export abstract class IWithdrawBarrageView extends IViewModel {
  abstract set name(v: string);
  abstract set money(v: string);
  abstract set head(v: string);
}

export abstract class IWithdrawBarrageBus extends IProcesser<IWithdrawBarrageModel | undefined> {}

export abstract class IWithdrawBarrageViewBus extends IProcesser1<
  IWithdrawBarrageModel,
  IWithdrawBarrageView
> {}

/** Requests new marquee messages at random intervals. */
export abstract class IWithdrawBarrageTri {
  /** `timeRange` contains the shortest and the longest time between two requests, in seconds. */
  abstract start(timeRange: readonly [number, number]): void;
  abstract stop(): void;
}

// progress towards the next withdrawal, shown at the table

/** Asks the server for the progress towards the next withdrawal. */
@protoType(proto.ReqExtractTarget.code)
export class IExtractTargetReq extends IProto {}

@protoRef(IExtractTargetReq)
export class IExtractTragetRes extends IProto {
  data!: proto.AckExtractTarget;
}

export abstract class IWithdrawProcessView extends IViewModel {
  abstract get active(): IActivableView | undefined;
  abstract get process(): IProcessView | undefined;
  abstract set lastMoney(v: string);
  abstract set targetMoney(v: string);
  /** Shows or hides the tip saying that the balance is high enough for the next withdrawal. */
  abstract set tipActive(v: boolean);
}

export abstract class IWithdrawProcessBus {
  /** Asks the server for the progress towards the next withdrawal. */
  abstract Update(): void;
  /** `cashTarget` is in hundredths of a yuan. */
  abstract UpdateTarget(cashTarget: number): void;
}

export abstract class IWithdrawProcessViewBus extends IProcesser1<IProcessModel, IWithdrawProcessView> {}

// how much each player at the table has withdrawn

export interface IWithDrawTipModel extends IModel, IToken {
  id: number;
  /** Total of all withdrawals so far. */
  money: number;
}

export abstract class IWithDrawTipView extends IActivableView implements ITokenView {
  abstract get id(): number;
  abstract set money(v: string);
}

/** Shows how much each player at the table has withdrawn. */
export abstract class IWithDrawTipBus extends IProcesser<IWithDrawTipModel[]> {}

export abstract class IWithDrawTipViewBus extends IProcesser1<IWithDrawTipModel, IWithDrawTipView> {}

// Unused: banners made from marquee messages about withdrawals.

/** Finds the first large withdrawal in a list of marquee messages. */
export abstract class IWithdrawBarrageConvert {
  abstract ToModel(list: readonly MarquessData[]): IWithdrawBarrageModel | undefined;
}
