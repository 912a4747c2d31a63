/*
 * Checks three conversions through the registered singletons: cards to the numbers of the `rules`
 * module, types of plays to server codes and back, and cards to runs of equal rank. Plays are
 * written as short strings, which `cards` turns into card models.
 */
import { expect, test } from 'vitest';
import { cards } from '../../../tests/cards';
import { objectMgr } from '../../framework';
import { ICardTypeConvert, IExtraConvert, IRuleCardConvert, IRules, RuleType } from './interfaces';
import '../../registration';

test('cards are converted for the `rules` module, and types of plays are converted for the server', () => {
  const convert = objectMgr.Single(IExtraConvert);
  const converted = cards('A♠3♦sb').map(card => convert.toExtraModel(card));
  // Both suited cards fit suit times 13 plus rank: A♠ gives 3 × 13 + 11 = 50. The jokers take 52
  // and 53 instead.
  expect(converted.map(({ id, type, index }) => [id, type, index])).toEqual([
    [11, 3, 50],
    [0, 0, 0],
    [13, 4, 52],
    [14, 4, 53],
  ]);

  const codes = objectMgr.Single(ICardTypeConvert);
  const type = (play: string) => objectMgr.Single(IRules).getRule(cards(play)).type;
  const sentAndBack = (play: string) => {
    const code = codes.toRemote(type(play));
    return [RuleType[type(play)], code, RuleType[codes.toLocal(code)]];
  };
  // `PlantTwo` and `Four2One` come back changed because they share codes 9 and 10 with types that
  // stand earlier in the table.
  expect(['', 'sb', '3334445566', '444456', '34567'].map(sentAndBack)).toEqual([
    ['None', 0, 'None'],
    ['KingBomb', 12, 'KingBomb'],
    ['PlantTwo', 9, 'PlantOne'],
    ['Four2One', 10, 'FourTwo'],
    ['SequenceOne', 3, 'SequenceOne'],
  ]);
  expect([codes.toLocal(13), codes.toLocal(-1)]).toEqual([RuleType.None, RuleType.None]);
  // `RuleType` ends at 14, so 15 has no entry.
  expect(() => codes.toRemote(Number('15'))).toThrow('rule type is invailid ');

  const runs = (play: string) =>
    objectMgr
      .Single(IRuleCardConvert)
      .convertToRuleCards(cards(play))
      .map(run => [run.index, run.num, run.count]);
  expect([runs('QQQ9'), runs('353'), runs('')]).toEqual([
    [
      [0, 9, 3],
      [3, 6, 1],
    ],
    [
      [0, 0, 1],
      [1, 2, 1],
      [2, 0, 1],
    ],
    [],
  ]);
});
