import type { PlatformText } from '../../connection';
import { IProto, protoType } from '../../framework';
import { proto } from '../../protocol';
import type { ICardModel, ICards, IRecorder, MaybeCards } from '../cards/interfaces';
import type { ICardsTypeModel, RuleType } from '../plays/interfaces';
import type { IFinishModel } from '../round/interfaces';
import type { ICardCountModel, IMondyTipModel, IToken } from '../seats/interfaces';
import type { ICountDownModel } from '../turns/interfaces';

// conversion between the server's data and the table's models

/** Converts between the server's seats and the places that the player sees, where 0 is the own seat. */
export abstract class ITokenConvert {
  /** The server's number for the own seat. */
  abstract seat: number;
  abstract toLocal(seat: number): number;
  abstract toRemote(token: number): number;
}

/** Encodes a card as suit * 16 + point. Suits: 1 spades to 4 diamonds, 5 jokers. Points: 1 ace to 13 king. */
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
  /** The result has no `cards` while they are secret. */
  abstract getLastCard(finalCards?: proto.FinalCards): MaybeCards;
}

/** The fields in which notices name the seat to act and its time in seconds. */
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
  /** Whether the settlement window can only be closed by watching its video. */
  abstract isCloseBtnActive(json: SettlementData): boolean;
}

// requests

/** Requests a table, or returns to the player's current one. */
@protoType(proto.ReqEnterRoom.code)
export class IEnterRoomReq extends IProto {}

/** A play. A pass has no cards and the type `None`. */
@protoType(proto.ReqDiscard.code)
export class IDiscardReq extends IProto {
  cardType!: RuleType;
  cards!: ICardModel[];
}

/** Asks the server for a lead to suggest. */
@protoType(proto.ReqRecommendDiscard.code)
export class IReqFirstDisCardTip extends IProto {}

/** Asks the server to end trust. */
@protoType(proto.ReqTrust.code)
export class ITrustReq extends IProto {}

@protoType(proto.ReqCallScore.code)
export class ICallScoreReq extends IProto {
  /** 0 for no bid, 1 or 2. */
  score!: number;
}

// notices

/** A message that contains the number of cards at each seat. */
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
  /** The seat before the next one in turn, or the seat that made the last play of the round. */
  previousToken!: number;
  recorder?: IRecorder;
}

/** Data from the platform that accompany a settlement. Amounts are in yuan. */
export interface SettlementData {
  cash?: number;
  video_cash?: number;
  gold?: number;
  force_video?: boolean | number;
  ad_type?: PlatformText;
  guide_flag?: number;
  guide_first_flag?: number;
  /** Offers to show after the settlement, by name. */
  auxiliary_Info?: object;
}

/** A round has ended. */
@protoType(proto.NotSettlement.code)
export class IFinishNotify extends IProto {
  /** The seat that finished first. */
  win!: IToken;
  bills!: readonly proto.UserBill[];
  moneyTips!: IMondyTipModel[];
  gold!: number;
  jsonData?: SettlementData;
}
