import { AutoBind, objectMgr } from '../../framework';
import type { proto } from '../../protocol';
import type { ICardModel, MaybeCards } from '../cards/interfaces';
import { type ICardCountModel, IConfig } from '../seats/interfaces';
import { ICardConvert, ICardCountConvert, ILastCardConvert, ITokenConvert } from './interfaces';

/** The suit that the server uses for both jokers. */
const JOKER = 5;
/** The value that the server uses for the small joker. */
const P_JB = 14;
/** The `num` that a card model has for either joker. */
const JOKER_NUM = 13;
/** The `color` of the small joker in a card model. */
const SMALL_JOKER = 4;

@AutoBind(ICardConvert)
export class CardConvert implements ICardConvert {
  ToLocal(remote: number): ICardModel {
    const suit = (remote >> 4) & 15;
    const point = remote & 15;
    return suit === JOKER
      ? { num: JOKER_NUM, color: SMALL_JOKER + point - P_JB }
      : { num: (point + 10) % 13, color: 4 - suit };
  }

  ToRemote({ num, color }: ICardModel): number {
    return num === JOKER_NUM
      ? (JOKER << 4) | (P_JB + color - SMALL_JOKER)
      : ((4 - color) << 4) | (((num + 2) % 13) + 1);
  }

  ToLocals(remote: readonly number[]): ICardModel[] {
    return remote.map(card => this.ToLocal(card));
  }

  ToRemotes(local: readonly ICardModel[]): number[] {
    return local.map(card => this.ToRemote(card));
  }
}

@AutoBind(ICardCountConvert)
export class CardCountConvert implements ICardCountConvert {
  toModel(n: readonly number[]): ICardCountModel[] {
    return n.map((count, seat) => ({ id: objectMgr.Single(ITokenConvert).toLocal(seat), count }));
  }
}

@AutoBind(ILastCardConvert)
export class LastCardConvert implements ILastCardConvert {
  getLastCard(finalCards?: proto.FinalCards): MaybeCards {
    return {
      id: objectMgr.Single(IConfig).lastCardId,
      cards: finalCards?.cards.length ? objectMgr.Single(ICardConvert).ToLocals(finalCards.cards) : undefined,
    };
  }
}
