import type { PlatformText } from '../../connection';
import {
  type IClearable,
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

// All amounts are in yuan, unless they say otherwise.

// the page

/** The withdrawal page. */
export abstract class ExtractViewPopUp extends IPopUpView {}

/** Asks for the amounts that can be withdrawn. */
@protoType(proto.ReqExtractDashboard.code)
export class IExtractReq extends IProto {}

@protoRef(IExtractReq)
export class IExtractRes extends IProto {
  data!: proto.AckExtractDashboard;
}

export interface IExtractPage extends IModel {
  cash?: number;
  /** What the gold ingots are worth. */
  gold?: number;
  /** The notice; "<br/>" breaks its lines. Empty texts leave what the page shows. */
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
  /** Whether gold is about to be withdrawn. */
  abstract setInfoActivity(active: boolean): void;
}

export abstract class IExtractPageBus extends IProcesser<IExtractPage> {
  /** Which button has opened the page. */
  openFrom?: number;
  abstract setInfoActivity(extractType: string): void;
}

export abstract class IExtractScrollView extends IViewModel {
  abstract resetScrollPos(): void;
  /** Tells that a withdrawal has gone through. */
  abstract playToastAni(): void;
}

export abstract class IExtractScrollTri {
  abstract playToastAni(): void;
  abstract scrollPage(): void;
}

// its tiers

/** An amount that can be withdrawn. */
export interface IExtractItem extends IModel, IId {
  /** Its place in the server's list, which also has those that are used up. */
  id: number;
  /** How often it can still be withdrawn. */
  count: number;
  amount: number;
  title: string;
  /** What it takes. */
  head_desc: string;
  /** How much of that is there, 0 to 1. */
  progress: number;
  /** 0: without limit. */
  limit_count: number;
  extract_id: string;
  extract_type: string;
  /** The player has enough for it. */
  canPlayAni: boolean;
  /** On its badge. */
  display_content?: PlatformText;
}

/** The registered one is on offer; 1 is the id of withdrawals in cash. */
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

/** Fills the list of the collection's id. */
export abstract class IExtractBus extends IListBus<IExtractItem> {
  abstract override Process(collection: IExtractCollection): void;
}

export abstract class IExtractItemBus extends IProcesser1<IExtractItem, IExtractItemView> {}

/** Selects a tier. */
export abstract class IExtractItemTri {
  /** The selected one. */
  readonly item?: IExtractItem;
  /** Without a tier of that id none is selected. */
  abstract Do(id?: number): void;
}

/** What the selected tier takes. */
export abstract class IExtractInfoView extends IViewModel {
  abstract set title(v: string);
  abstract set desc(v: string);
  abstract set pro(v: number);
}

export abstract class IExtractInfoBus extends IProcesser<IExtractItem> {}

// the withdrawal itself

/** Withdraws an amount. */
@protoType(proto.ReqRecordExtract.code)
export class IRecordExtractReq extends IProto {
  extract_id!: string;
  extract_type!: string;
}

@protoRef(IRecordExtractReq)
export class IRecordExtractRes extends IProto {
  data!: proto.AckRecordExtract;
}

/** Which tiers the server has been asked to pay out. It answers in the order of the requests. */
export abstract class IRequestedTiers implements IClearable {
  abstract add(tier: IExtractItem): void;
  /** What the answer that has just come is about. */
  abstract next(): IExtractItem | undefined;
  /** The server has forgotten the requests. */
  abstract Clear(): void;
}

// the log

export abstract class ExtractLogViewPop extends IPopUpView {}

/** Asks for the own withdrawals so far. */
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
  /** 0 under review, 1 paid, 2 failed. */
  status: number;
  /** Why it has failed. */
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

/** Asks for a banner about somebody's withdrawal. */
@protoType(proto.ReqExtractNotice.code)
export class IWithdrawProto extends IProto {
  postion!: string;
}

@protoRef(IWithdrawProto)
export class IWithdrawResProto extends IProto {
  ackMsg!: proto.AckExtractNotice;
}

/** What the server tells about somebody's withdrawal. */
export interface WithdrawalNews {
  /** "1": it is to be shown. */
  is_display?: string | number;
  cash?: PlatformText;
  head?: PlatformText;
  nick_name?: PlatformText;
}

export abstract class IExtractBarrageCtrl {
  /** The hall knows the player: asks for a banner, once per process. */
  abstract init(): void;
  abstract onGameStart(): void;
  abstract onGameEnd(): void;
  /** The player himself has withdrawn so much. */
  abstract onSelfExtractSuc(money: number): void;
  abstract onGetExtractBarrageData(answer: { data?: WithdrawalNews | null }): void;
}

export interface IWithdrawBarrageModel extends IModel {
  /** As the server writes it, if it comes from there. */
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

/** Asks for new lines for the marquees from time to time. */
export abstract class IWithdrawBarrageTri {
  /** The shortest and the longest pause, in seconds. */
  abstract start(timeRange: readonly [number, number]): void;
  abstract stop(): void;
}

// how far the player's money is from the next withdrawal, at the table

/** Asks how far the next withdrawal is. */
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
  /** Nothing is missing any more. */
  abstract set tipActive(v: boolean);
}

export abstract class IWithdrawProcessBus {
  /** Asks the server for the target. */
  abstract Update(): void;
  /** In hundredths of a yuan. */
  abstract UpdateTarget(cashTarget: number): void;
}

export abstract class IWithdrawProcessViewBus extends IProcesser1<IProcessModel, IWithdrawProcessView> {}

// what the players at the table have withdrawn

export interface IWithDrawTipModel extends IModel, IToken {
  id: number;
  /** So far, in all. */
  money: number;
}

export abstract class IWithDrawTipView extends IActivableView implements ITokenView {
  abstract get id(): number;
  abstract set money(v: string);
}

/** Shows each amount at its seat. */
export abstract class IWithDrawTipBus extends IProcesser<IWithDrawTipModel[]> {}

export abstract class IWithDrawTipViewBus extends IProcesser1<IWithDrawTipModel, IWithDrawTipView> {}

// Spare: banners out of the lines of the marquees.

/** Finds a large withdrawal among the lines of the marquees. */
export abstract class IWithdrawBarrageConvert {
  abstract ToModel(list: readonly MarquessData[]): IWithdrawBarrageModel | undefined;
}
