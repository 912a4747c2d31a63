/*
 * Runs the rules on cards written as letters: classification, beating a play, hints, the longest
 * play in a selection, the prompt while selecting, and the deck. The helpers turn text into cards
 * and results back into text, so the tables compare plain strings. The prompt and the deck keep
 * state between calls, so their tests first bring that state to a known point.
 */
import { describe, expect, test } from 'vitest';
import { type BaseCard, CardFactory, CardsCompositionInfo, CardTypes, DDZRule, RuleCardTip } from '.';
import { TakeCardType } from './plays';
import { CardSorter } from './spare/sorting';

/**
 * The position of a letter is the value of the card, so 3 has value 0, 2 has value 12 and the
 * jokers have 13 and 14.
 */
const FACES = '3456789TJQKA2sb'; // T is the 10, s and b are the jokers

/** One card per letter; equal ones get the highest suits first, as the plays that are built from them do. */
function cards(faces: string): BaseCard[] {
  // Counts the equal faces so far, so that each repeated face gets a different suit and therefore
  // is a different card.
  const seen = new Map<string, number>();
  return [...faces.replaceAll(' ', '')].map(face => {
    const count = seen.get(face) ?? 0;
    seen.set(face, count + 1);
    const value = FACES.indexOf(face);
    return CardFactory.createByTypeAndId(value > 12 ? CardTypes.JOKER : CardTypes.SPADES - count, value);
  });
}
/**
 * The default list turns a missing result into an empty string, which the tables use for "nothing
 * proposed".
 */
const faces = (list: readonly BaseCard[] = []) => list.map(card => FACES[card.id]).join('');
const hold = (text: string) => new CardsCompositionInfo(cards(text));
/**
 * Passing true also fills the sorted cards of the play. An empty text gives undefined, which means
 * that there is no play to beat.
 */
const classify = (text: string) => DDZRule.getTakeCardsType(hold(text), true);

describe('classification', () => {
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
  ])('%s is %s', (play, type, low, high, length, sorted) => {
    const info = classify(play)!;
    expect([TakeCardType[info.type], info.continuousLen]).toEqual([type, length]);
    // Adding the two letters compares both ends of the run at once. For 33344455 the key values
    // are 0 and 1, which gives "34"; the kickers 55 have no influence.
    expect(FACES[info.minKeyValue] + FACES[info.maxKeyValue]).toBe(low + high);
    expect(faces(info.cards)).toBe(sorted);
  });

  // A plane needs the right number of kickers: 333444555666777J has five triples but one kicker,
  // and 3334445555 has four equal cards where two pairs are needed. Runs also end at the ace,
  // which rules out JQKA2 and KKAA22.
  test.each(
    `3344 333sb 4444sb 33334 44446666 333444555666777J 3334445556667773 333444666777 AAA22234 JQKA2 KKAA22
    3334445555 333444555666777J 345678b`.split(/\s+/),
  )('%s is no play', play => {
    expect(classify(play)).toBeUndefined();
  });

  test('there are as many plays of up to ten cards as the rules allow', () => {
    const groups = [...FACES].map((face, value) => cards(face.repeat(value > 12 ? 1 : 4)));
    const counts: Record<string, number> = {};
    // Extends the cards by one to four cards of a higher value each time, so no combination of
    // values is counted twice. The limit of ten cards keeps the search finite enough to run as a
    // test.
    const count = (cards: BaseCard[], next: number) => {
      const info = DDZRule.getTakeCardsType(new CardsCompositionInfo(cards));
      if (info) counts[TakeCardType[info.type]] = (counts[TakeCardType[info.type]] ?? 0) + 1;
      for (let value = next; value < groups.length; value++) {
        const most = Math.min(groups[value].length, 10 - cards.length);
        for (let n = 1; n <= most; n++) count([...cards, ...groups[value].slice(0, n)], value + 1);
      }
    };
    count([], 0);
    // Runs explain several numbers: single runs of 5 to 10 cards have 8+7+6+5+4+3 = 33 positions.
    // ThreeListAndTwo has 11 planes of two triples, each with 55 choices of two pairs from the
    // other 11 ranks, which makes 605.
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
  }, 60_000);
});

// The selection, the play to beat, and whether it may be played.
test.each([
  ['3', '', true],
  ['sb', '', true],
  ['', '', false],
  ['34', '', false],
  ['sb', '2222', true],
  ['2222', 'sb', false],
  ['5555', '4444', true],
  ['4444', '5555', false],
  ['3333', '44445566', true],
  ['3333', '33344455', true],
  ['44445566', '3333', false],
  ['555566', '444478', true],
  ['55556677', '444478', false],
  ['45678', '34567', true],
  ['456789', '34567', false],
  ['4443', '333A', true],
  ['2', 'A', true],
  ['s', '2', true],
  ['b', 's', true],
  ['22', 'AA', true],
  ['222', 'AAA', true],
  ['3', '4444sb', true],
  ['44445555', '33344478', true],
])('%s on %s: %s', (selection, last, allowed) => {
  // Without a last play, any valid play is allowed, but 34 is not a play. Runs must have equal
  // length, so 456789 does not beat 34567. 44445555 beats 33344478 because both count as planes
  // with single kickers.
  expect(DDZRule.checkTakeCard2(hold(selection), classify(last))).toBe(allowed);
});

// The play to beat, the hand, and the hints in their order; no list where the hint button has nothing to ask.
test.each([
  ['', '34', undefined],
  ['sb', '3333', undefined],
  ['3', '4 66 9999 sb', '4 6 9999 bs 9 b s'],
  ['3', '4 77 b', '4 b 7'],
  ['2', '5555 7 A', '5555'],
  ['3334', '5555', '5555'],
  ['3334', '5555 8888', '5555 8888 5558 8885'],
  ['3334', '555 sb', 'bs 555s'],
  ['3334', '555 777 b', '5557 7775'],
  ['3334', '555 99 T', '555T'],
  ['33344', '5555 77', '5555 55577'],
  ['2223', '5555 66 777 sb', '5555 bs'],
  ['34567', '3456789TJ', '45678 56789 6789T 789TJ'],
  ['TJQKA', '3456789TJQKA 2222', '2222'],
  ['33344456', '555 666 777 9 K', '5556669K 6667779K'],
  ['77788834', '999 TTT JJ', '999TTTJJ'],
  ['33344456', '777 888 999', '77788899 88899977'],
  ['333444555678', '777 888 999 TTT', ''],
  ['333444555678', '777 888 999 TTT 3', '7778889993TT 888999TTT377'],
  ['3334445566', '555 666 8888', '8888'],
  ['333345', '5555 999 QK', '5555 5555QK'],
  ['333345', '5555 7 sb', '5555 bs 55557s'],
  ['33334455', '5555 77 99', '5555 55557799'],
  ['5555', '4444 8888 sb', '8888 bs'],
])('against %s, the hand %s offers %s', (last, hand, hints) => {
  // Undefined and an empty text differ: the first means that there is no play to beat or that it
  // is the rocket, the second that the search found nothing. Against 3, the hand 4 66 9999 sb
  // first offers 4 and 6, then the bomb and the rocket, and only then the cards that break these
  // up.
  expect(DDZRule.getPromptTakeCard(hold(hand), classify(last))?.map(faces).join(' ')).toBe(hints);
});

// What a drag sweeps up, and what stays selected.
test.each([
  ['34567899', '3456789'],
  ['33344456', '33344456'],
  ['33344445', '33344445'],
  ['3334445566', '3334445566'],
  ['33344477799', '3334447799'],
  ['33344455567', '333444555'],
  ['3334447777', '3334447777'],
  ['44447777', '44447777'],
  ['3333sb', '3333sb'],
  ['333344', '333344'],
  ['33335', '3333'],
  ['33395', '3335'],
  ['333sb', '333s'],
  ['3344sb', 'sb'],
  ['JQKA3', '3'],
  ['TJQKA2', 'TJQKA'],
  ['345679TJQK', '34567'],
  ['33344455566677789', '333444555666777'],
  ['b', ''],
  ['', ''],
])('a drag over %s keeps %s', (swept, kept) => {
  const selected = cards(swept);
  // On equal length the earlier candidate wins: 3344sb keeps the rocket rather than a pair, and
  // 345679TJQK keeps the lower of its two runs of five.
  expect(faces(RuleCardTip.ProcessSelectCard(selected).map(position => selected[position]))).toBe(kept);
});

describe('the prompt while selecting', () => {
  /** Taps and drags some cards of a hand; gives what is proposed against `last`. */
  function select(hand: string, tapped: string, dragged: string, last = '', lowered = '') {
    const all = cards(hand);
    // Picked cards are taken out of this copy, while the full hand stays complete for the prompt.
    const rest = [...all];
    const pick = (text: string) =>
      [...text].map(
        face =>
          rest.splice(
            rest.findIndex(card => FACES[card.id] === face),
            1,
          )[0],
      );
    // All three picks draw from the same remaining cards, so equal faces become different cards.
    // With 995, a tapped 9 and a lowered 9 are the two different nines.
    const [single, multi, down] = [pick(tapped), pick(dragged), pick(lowered)];
    const info = new CardsCompositionInfo(all);
    return faces(DDZRule.getIntelligentPrompt(single, multi, classify(last), info, [], down));
  }

  test.each([
    ['345679', '', '345679', '', '76543'],
    ['345679', '9', '34567', '', ''],
    ['3456799JJKK', '', '3456799JJKK', '', ''],
    ['3456799JJK', '', '3456799JJK', '', '76543'],
    ['3355', '', '33', '', ''],
    ['3334445', '', '3334445', '', ''],
    ['345678', '5', '6', '', '876543'],
    ['3445678', '5', '6', '', ''],
    ['995', '9', '', '55', '99'],
    ['99995', '9', '', '55', '9999'],
    ['995', '', '9', '55', ''],
    ['44KKK', '4', '', '88899', '44'],
    ['9995', '9', '5', '6663', '5999'],
    ['99995', '9', '5', '6663', ''],
    ['778899TT', '8', '89', '334455', '998877'],
    ['345678', '5', '', '34567', ''],
    ['3456', '3', '456', '33344', ''],
    ['345', '3', '', 'sb', ''],
  ])('of %s, %s tapped and %s dragged against "%s" proposes "%s"', (hand, tapped, dragged, last, prompt) => {
    // An empty selection clears the remembered prompts. Otherwise a row could get an empty result
    // because an earlier row had the same prompt.
    select('', '', '');
    expect(select(hand, tapped, dragged, last)).toBe(prompt);
  });

  test('does not come twice in a row', () => {
    const run = () => select('345679', '', '345679');
    select('', '', '');
    // The empty second result does not clear the memory, so the third call stays empty too.
    expect([run(), run(), run()]).toEqual(['76543', '', '']);
    // Different prompts are not held back, and they push the run out of the memory, so it can come
    // again.
    expect(select('5577', '5', '', '33') + select('5577', '7', '', '33')).toBe('5577');
    expect(run()).toBe('76543');
    select('', '', '');
    expect(run()).toBe('76543');
    // With capacity 0 nothing is remembered, so the same prompt repeats.
    DDZRule.initLastIntelligentPromptCapacity(0);
    expect([run(), run()]).toEqual(['76543', '76543']);
    DDZRule.initLastIntelligentPromptCapacity(2);
    // With capacity 2 the run is still remembered after 99 has been proposed.
    expect([run(), select('995', '9', '', '55'), run()]).toEqual(['76543', '99', '']);
    // The capacity outlives this test, so it must not stay at 2 for the tests that follow.
    DDZRule.initLastIntelligentPromptCapacity(1);
  });

  test('does not bring back the card just lowered', () => {
    select('', '', '');
    // The same selection proposes 99 in the table above; only the lowered 9 makes the difference.
    expect(select('995', '9', '', '55', '9')).toBe('');
  });
});

test('a play must come from the hand and beat the last one', () => {
  const hand = cards('3456789');
  expect(DDZRule.checkTakeCard(hand, hand.slice(0, 5))).toBe(true);
  expect(DDZRule.checkTakeCard(hand, hand.slice(1, 6), cards('34567'))).toBe(true);
  expect(DDZRule.checkTakeCard(hand, hand.slice(0, 5), cards('34567'))).toBe(false);
  // A single 3 would be a valid play, but the 3 in this hand is a spade, so the suit has to match
  // as well.
  expect(DDZRule.checkTakeCard(hand, [CardFactory.createByTypeAndId(CardTypes.BOXS, 0)])).toBe(false);
});

test('the deck deals each card once', () => {
  CardFactory.reset();
  // Asking for more cards than the deck has gives the 54 that exist, and the next request gets an
  // empty list.
  const deck = CardFactory.create(60);
  expect(new Set(deck.map(card => card.index)).size).toBe(54);
  expect(CardFactory.create(1)).toEqual([]);
  for (const card of deck) expect(CardFactory.createByTypeAndId(card.type, card.id)).toEqual(card);
  expect(faces(CardSorter.sortCards(deck)).slice(0, 7)).toBe('bs2222A');
  // Mode 2 puts larger groups first, so three 9s come before two 4s and the single 3.
  expect(faces(CardSorter.sortCards(cards('394499'), 2))).toBe('999443');
});
