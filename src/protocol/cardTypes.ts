import { TakeCardType } from '../rules/plays';
import { CardType } from './generated/proto';

/** The types of plays in messages. Planes with kickers share one value, and so do both kinds of four with two. */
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
