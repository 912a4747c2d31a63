import { TakeCardType } from '../rules/plays';
import { CardType } from './generated/proto';

/** The `CardType` of each type of play, as used in messages. Some types of play have the same `CardType`. */
export const cardTypes: Record<TakeCardType, CardType> = {
  [TakeCardType.Invalid]: CardType.Pass,
  [TakeCardType.One]: CardType.Single,
  [TakeCardType.Two]: CardType.Pair,
  [TakeCardType.Three]: CardType.Triple,
  [TakeCardType.ThreeAndOne]: CardType.TripleWithOne,
  [TakeCardType.ThreeAndTwo]: CardType.TripleWithPair,
  [TakeCardType.TwoList]: CardType.PairRun,
  [TakeCardType.ThreeList]: CardType.TripleRun,
  [TakeCardType.OneList]: CardType.Run,
  [TakeCardType.ThreeListAndOne]: CardType.PlaneWithWings,
  [TakeCardType.ThreeListAndTwo]: CardType.PlaneWithWings,
  [TakeCardType.Bomb]: CardType.FourOfAKind,
  [TakeCardType.TwoKing]: CardType.Rocket,
  [TakeCardType.FourAndOne]: CardType.FourWithTwo,
  [TakeCardType.FourAndTwo]: CardType.FourWithTwo,
};
