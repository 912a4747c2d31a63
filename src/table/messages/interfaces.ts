import { CODE, Game } from '../../connection/interfaces';
import { IProto, protoType } from '../../framework';
import type { RuleType } from '../../rules/interfaces';
import type { ICardModel } from '../cards/interfaces';

/** Between the seats of the server and those that the player sees, the own one being 0. */
export abstract class ITokenConvert {
  /** The own seat at the server. */
  abstract seat: number;
  abstract toLocal(seat: number): number;
  abstract toRemote(token: number): number;
}

/** Round the table, in tokens or in the server's seats. */
export abstract class ITokenTaker {
  abstract Next(current: number): number;
  abstract Previous(current: number): number;
}

/** A play, or a pass: no cards, and the type `None`. */
@protoType(CODE(Game, 0x04))
export class IDiscardReq extends IProto {
  cardType!: RuleType;
  cards!: ICardModel[];
}

/** Asks the server what to lead with. */
@protoType(CODE(Game, 0x07))
export class IReqFirstDisCardTip extends IProto {}

/** Asks to play oneself again. */
@protoType(CODE(Game, 0x05))
export class ITrustReq extends IProto {}

@protoType(CODE(Game, 0x06))
export class ICallScoreReq extends IProto {
  /** 0 for no bid, 1 or 2. */
  score!: number;
}
