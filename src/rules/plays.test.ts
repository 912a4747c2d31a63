/*
 * Checks how sets of cards are classified. One table fixes type, key values, length and sorted
 * order, a second lists sets that are no play, and a count over small card sets guards against
 * plays that neither table names.
 */
import { describe, expect, test } from 'vitest';
import { cards, classify, FACES, faces } from '../../tests/ruleCards';
import { type BaseCard, CardsCompositionInfo, DDZRule } from '.';
import { TakeCardType } from './plays';

describe('classification of plays', () => {
  test.each([
    ['sb', 'TwoKing', 's', 'b', 1, 'bs'],
    ['22', 'Two', '2', '2', 1, '22'],
    ['2222', 'Bomb', '2', '2', 1, '2222'],
    ['222b', 'ThreeAndOne', '2', '2', 1, '222b'],
    ['2b4444', 'FourAndOne', '4', '4', 1, '4444b2'],
    ['444455', 'FourAndOne', '4', '4', 1, '444455'],
    ['4444A3', 'FourAndOne', '4', '4', 1, '4444A3'],
    ['33445555', 'FourAndTwo', '5', '5', 1, '55554433'],
    ['44442233', 'FourAndTwo', '4', '4', 1, '44442233'],
    ['44445555', 'ThreeListAndOne', '4', '5', 2, '55554444'],
    ['33344455', 'ThreeListAndOne', '3', '4', 2, '44433355'],
    ['33334445', 'ThreeListAndOne', '3', '4', 2, '44453333'],
    ['333444sb', 'ThreeListAndOne', '3', '4', 2, '444333bs'],
    ['333444555999', 'ThreeListAndOne', '3', '5', 3, '999555444333'],
    ['QQQKKKAAA222', 'ThreeListAndOne', 'Q', 'A', 3, '222AAAKKKQQQ'],
    ['333344445555', 'ThreeListAndOne', '3', '5', 3, '555544443333'],
    ['333444555666', 'ThreeList', '3', '6', 4, '666555444333'],
    ['333444', 'ThreeList', '3', '4', 2, '444333'],
    ['KKKAAA22', 'ThreeListAndOne', 'K', 'A', 2, 'AAAKKK22'],
    ['TJQKA', 'OneList', 'T', 'A', 5, 'AKQJT'],
    ['3456789TJQKA', 'OneList', '3', 'A', 12, 'AKQJT9876543'],
    ['QQKKAA', 'TwoList', 'Q', 'A', 3, 'AAKKQQ'],
    ['3334445566', 'ThreeListAndTwo', '3', '4', 2, '4443336655'],
    ['3334445522', 'ThreeListAndTwo', '3', '4', 2, '4443332255'],
  ])('the cards %s are of type %s', (play, type, low, high, length, sorted) => {
    const info = classify(play)!;
    expect([TakeCardType[info.type], info.continuousLen]).toEqual([type, length]);
    expect([FACES[info.minKeyValue], FACES[info.maxKeyValue]]).toEqual([low, high]);
    // Groups of exactly the main size come first, then the kickers, both in descending order. In
    // 33334445 only 444 has three cards, so 5 and all four 3s follow it as kickers: 44453333.
    expect(faces(info.cards)).toBe(sorted);
  });

  // These fail narrowly: 3344 is one pair short of a run, 4444sb would use the rocket as kickers,
  // and 333444666777 holds two separate planes.
  test.each(
    `3344 333sb 4444sb 33334 44446666 333444555666777J 3334445556667773 333444666777 AAA22234 JQKA2 KKAA22
    3334445555 333444555666777J 345678b`.split(/\s+/),
  )('the cards %s are not a valid play', play => {
    expect(classify(play)).toBeUndefined();
  });

  test('every valid play of up to ten cards is recognised', () => {
    const groups = [...FACES].map((face, value) => cards(face.repeat(value > 12 ? 1 : 4)));
    const counts: Record<string, number> = {};
    // Continuing only with higher values visits each combination of ranks once; suits are ignored.
    const count = (cards: BaseCard[], next: number) => {
      const info = DDZRule.getTakeCardsType(new CardsCompositionInfo(cards));
      if (info) counts[TakeCardType[info.type]] = (counts[TakeCardType[info.type]] ?? 0) + 1;
      for (let value = next; value < groups.length; value++) {
        const group = groups[value]!;
        const most = Math.min(group.length, 10 - cards.length);
        for (let n = 1; n <= most; n++) count([...cards, ...group.slice(0, n)], value + 1);
      }
    };
    count([], 0);
    // The numbers follow from combinatorics. ThreeAndOne is 13 triples times 14 other ranks, or
    // 182. FourAndOne is 13 times 102 kicker pairs: 12 equal ones and 91 mixed ones, less the
    // rocket.
    expect(counts).toEqual({
      One: 15,
      Two: 13,
      Three: 13,
      Bomb: 13,
      TwoKing: 1,
      ThreeAndOne: 182,
      ThreeAndTwo: 156,
      FourAndOne: 1326,
      FourAndTwo: 858,
      OneList: 33,
      TwoList: 27,
      ThreeList: 21,
      ThreeListAndOne: 1276,
      ThreeListAndTwo: 605,
    });
  });
});
