import { expect, test } from 'vitest';
import { classify, faces, hold } from '../../tests/ruleCards';
import { DDZRule } from '.';

// The columns are the play to beat, the hand, and the expected hints. The hints are undefined if there
// is no play to beat, or if the play to beat is a rocket (both jokers).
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
  ['333345', '5555 sb', '5555 bs'],
  ['33334455', '5555 77 99', '5555 55557799'],
  ['5555', '4444 8888 sb', '8888 bs'],
])('against "%s", the hints for the hand %s are %s', (last, hand, hints) => {
  expect(DDZRule.getPromptTakeCard(hold(hand), classify(last))?.map(faces).join(' ')).toBe(hints);
});
