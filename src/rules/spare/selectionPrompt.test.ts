/*
 * Drives getIntelligentPrompt with hands written as face strings and compares the suggestion as
 * text, where an empty string means no suggestion. The module remembers recent suggestions between
 * calls, so the tests share that state and clear it with an empty selection.
 */
import { describe, expect, test } from 'vitest';
import { cards, classify, FACES, faces } from '../../../tests/ruleCards';
import { CardsCompositionInfo } from '../cardsByValue';
import { getIntelligentPrompt, initLastIntelligentPromptCapacity } from './selectionPrompt';

describe('suggestions for selected cards', () => {
  /**
   * Returns the suggested play for beating `last`. The player has tapped the `tapped` cards, dragged over the
   * `dragged` cards, and deselected the `lowered` cards.
   */
  function select(hand: string, tapped: string, dragged: string, last = '', lowered = '') {
    const all = cards(hand);
    const rest = [...all];
    // Takes the cards out of `rest`, so two equal faces become two different card objects. Each
    // face must still be there, because index -1 would make splice take the last card.
    const pick = (text: string) =>
      [...text].flatMap(face =>
        rest.splice(
          rest.findIndex(card => FACES[card.id] === face),
          1,
        ),
      );
    const [single, multi, down] = [pick(tapped), pick(dragged), pick(lowered)];
    const info = new CardsCompositionInfo(all);
    return faces(getIntelligentPrompt(single, multi, classify(last), info, [], down));
  }

  // In the first row the run 3 to 7 holds 5 of the 6 selected cards, above the required half, so
  // the 9 is dropped. In the second the 9 is tapped and must stay, so nothing fits.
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
  ])(
    'hand %s, tapped "%s", dragged "%s", previous play "%s": suggests "%s"',
    (hand, tapped, dragged, last, prompt) => {
      select('', '', '');
      expect(select(hand, tapped, dragged, last)).toBe(prompt);
    },
  );

  test('the same suggestion is not repeated immediately', () => {
    const run = () => select('345679', '', '345679');
    select('', '', '');
    expect([run(), run(), run()]).toEqual(['76543', '', '']);
    // Each call replaces the single remembered entry, so the run may be suggested again.
    expect(select('5577', '5', '', '33') + select('5577', '7', '', '33')).toBe('5577');
    expect(run()).toBe('76543');
    select('', '', '');
    expect(run()).toBe('76543');
    initLastIntelligentPromptCapacity(0);
    expect([run(), run()]).toEqual(['76543', '76543']);
    // With two entries, the 99 in between no longer displaces the run.
    initLastIntelligentPromptCapacity(2);
    expect([run(), select('995', '9', '', '55'), run()]).toEqual(['76543', '99', '']);
    initLastIntelligentPromptCapacity(1);
  });

  test('a suggestion does not contain the card that was just deselected', () => {
    select('', '', '');
    // The pair 99 would need both nines, including the lowered one.
    expect(select('995', '9', '', '55', '9')).toBe('');
  });
});
