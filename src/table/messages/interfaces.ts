import type { PlatformText } from '../../connection';
import { IProto, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { ICardModel, ICards, IRecorder, MaybeCards } from '../cards/interfaces';
import type { ICardsTypeModel, RuleType } from '../plays/interfaces';
import type { IFinishModel } from '../round/interfaces';
import type { ICardCountModel, IMondyTipModel, IToken } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';

// from the server's numbers to the table

/** Between the seats of the server and those that the player sees, the own one being 0. */
export abstract class ITokenConvert {
  /** The own seat at the server. */
  abstract seat: number;
  abstract toLocal(seat: number): number;
  abstract toRemote(token: number): number;
}

/** A card travels as suit * 16 + point: suits 1 spades to 4 diamonds, 5 jokers; points 1 ace to 13 king. */
export abstract class ICardConvert {
  abstract ToLocal(remote: number): ICardModel;
  abstract ToRemote(local: ICardModel): number;
  abstract ToLocals(remote: readonly number[]): ICardModel[];
  abstract ToRemotes(local: readonly ICardModel[]): number[];
}

export abstract class ICardCountConvert {
  /** `n` has an entry for each of the server's seats. */
  abstract toModel(n: readonly number[]): ICardCountModel[];
}

export abstract class ILastCardConvert {
  /** Without cards while they are secret. */
  abstract getLastCard(finalCards?: proto.FinalCards): MaybeCards;
}

/** As notices tell who is to act, and for how many seconds. */
export interface ServerTurn {
  /** -1 for nobody. */
  nextSeat: number;
  countdown: number;
}

export abstract class ICountDownConvert {
  abstract toModel(proto: ServerTurn): ICountDownModel;
}

export abstract class IMoneyTipsConvert {
  abstract toMoneyTips(infos: readonly proto.UserBill[]): IMondyTipModel[];
}

export abstract class IFinishConvert {
  abstract toModel(proto: IFinishNotify): IFinishModel;
  /** Whether the settlement window closes only by way of its video. */
  abstract isCloseBtnActive(json: SettlementData): boolean;
}

// requests

/** Asks for a table, or to go back to the one at which the player sits. */
@protoType(proto.ReqEnterRoom.code)
export class IEnterRoomReq extends IProto {}

/** A play, or a pass: no cards, and the type `None`. */
@protoType(proto.ReqDiscard.code)
export class IDiscardReq extends IProto {
  cardType!: RuleType;
  cards!: ICardModel[];
}

/** Asks the server what to lead with. */
@protoType(proto.ReqRecommendDiscard.code)
export class IReqFirstDisCardTip extends IProto {}

/** Asks to play oneself again. */
@protoType(proto.ReqTrust.code)
export class ITrustReq extends IProto {}

@protoType(proto.ReqCallScore.code)
export class ICallScoreReq extends IProto {
  /** 0 for no bid, 1 or 2. */
  score!: number;
}

// notices

/** Tells how many cards each seat holds. */
export interface ICardCountRes extends IProto {
  cardCounts: ICardCountModel[];
}

/** A seat has played or passed, and the next one is to act. */
@protoType(proto.NotDiscard.code)
export class IDiscardNotify extends IProto implements ICardCountRes {
  cardCounts!: ICardCountModel[];
  countdown!: ICountDownModel;
  outcard!: ICards;
  cardsType!: ICardsTypeModel;
  /** The seat before the next one; after the last play its player. */
  previousToken!: number;
  recorder?: IRecorder;
}

/** What the platform gives with a settlement. Amounts are in yuan. */
export interface SettlementData {
  cash?: number;
  video_cash?: number;
  gold?: number;
  force_video?: boolean | number;
  ad_type?: PlatformText;
  guide_flag?: number;
  guide_first_flag?: number;
  /** The offers that follow, by name. */
  auxiliary_Info?: object;
}

/** A round has ended. */
@protoType(proto.NotSettlement.code)
export class IFinishNotify extends IProto {
  /** Who has played out first. */
  win!: IToken;
  bills!: readonly proto.UserBill[];
  moneyTips!: IMondyTipModel[];
  gold!: number;
  jsonData?: SettlementData;
}
