import type { PlatformText } from '../../connection';
import { IProto, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { ICardModel, ICards, IRecorder, MaybeCards } from '../cards/interfaces';
import type { ICardsTypeModel, RuleType } from '../plays/interfaces';
import type { IFinishModel } from '../round/interfaces';
import type { ICardCountModel, IMondyTipModel, IToken } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';

// conversion between the server's data and the table's models

/** Converts the server's seat numbers to `Place` values. */
export abstract class ITokenConvert {
  /** The server's number for the player's seat. */
  abstract seat: number;
  abstract toLocal(seat: number): number;
  abstract toRemote(token: number): number;
}

/**
 * Converts between card models and the server's card codes. A code is suit * 16 + point, where the suit is
 * 1 (spades) to 4 (diamonds) or 5 (jokers) and the point is 1 (ace) to 13 (king), or 14 and 15 for jokers.
 */
export abstract class ICardConvert {
  abstract ToLocal(remote: number): ICardModel;
  abstract ToRemote(local: ICardModel): number;
  abstract ToLocals(remote: readonly number[]): ICardModel[];
  abstract ToRemotes(local: readonly ICardModel[]): number[];
}

export abstract class ICardCountConvert {
  /** `n` has one entry per seat, in the server's order. */
  abstract toModel(n: readonly number[]): ICardCountModel[];
}

export abstract class ILastCardConvert {
  /** The result has no `cards` while the server keeps the bottom cards secret. */
  abstract getLastCard(finalCards?: proto.FinalCards): MaybeCards;
}

/** The fields of a server message that describe the next turn. */
export interface ServerTurn {
  /** The seat whose turn it is, or -1 for nobody. */
  nextSeat: number;
  /** Time limit of the turn, in seconds. */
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
  /** True if the close button plays a video, false if it closes the settlement window. */
  abstract isCloseBtnActive(json: SettlementData): boolean;
}

// requests

/** Requests a table, or returns to the player's current table. */
@protoType(proto.ReqEnterRoom.code)
export class IEnterRoomReq extends IProto {}

/** Plays cards or passes. A pass has no cards and the type `None`. */
@protoType(proto.ReqDiscard.code)
export class IDiscardReq extends IProto {
  cardType!: RuleType;
  cards!: ICardModel[];
}

/** Asks the server to suggest a lead. */
@protoType(proto.ReqRecommendDiscard.code)
export class IReqFirstDisCardTip extends IProto {}

/** Asks the server to end autoplay. */
@protoType(proto.ReqTrust.code)
export class ITrustReq extends IProto {}

@protoType(proto.ReqCallScore.code)
export class ICallScoreReq extends IProto {
  /** The bid: 1 or 2 points, or 0 for a pass. */
  score!: number;
}

// messages from the server

/** A message that contains the number of cards at each seat. */
export interface ICardCountRes extends IProto {
  cardCounts: ICardCountModel[];
}

/** A seat has played or passed, and it is the next seat's turn. */
@protoType(proto.NotDiscard.code)
export class IDiscardNotify extends IProto implements ICardCountRes {
  cardCounts!: ICardCountModel[];
  countdown!: ICountDownModel;
  outcard!: ICards;
  cardsType!: ICardsTypeModel;
  /** The seat that has just acted. On the landlord's first turn, this is the seat before the landlord's. */
  previousToken!: number;
  recorder?: IRecorder;
}

/** Additional data from the platform about a settlement. Amounts are in yuan. */
export interface SettlementData {
  cash?: number;
  video_cash?: number;
  gold?: number;
  force_video?: boolean | number;
  ad_type?: PlatformText;
  guide_flag?: number;
  guide_first_flag?: number;
  /** The offers that are shown after the settlement, keyed by name. */
  auxiliary_Info?: object;
}

/** A round has ended. */
@protoType(proto.NotSettlement.code)
export class IFinishNotify extends IProto {
  tableId!: string;
  roundId?: string;
  /** The seat that was first to play all its cards. */
  win!: IToken;
  bills!: readonly proto.UserBill[];
  moneyTips!: IMondyTipModel[];
  gold!: number;
  jsonData?: SettlementData;
}
