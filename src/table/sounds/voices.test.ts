import { expect, test, vi } from 'vitest';
import { objectMgr } from '../../framework';
import { ISoundBus } from '../../toolkit';
import { ICallScoreSound, ICardCountSound, IGameSound, IOutCardSound, IPassSound } from './interfaces';
import { CardTypeSoundBinder } from './voices';
import '../../registration';

new CardTypeSoundBinder().Bind();
const requests = vi.spyOn(objectMgr.Single(ISoundBus), 'Play').mockReturnValue();

/** The clips that `act` asks for, below "audios/game/". */
function heard(act: () => void): string[] {
  requests.mockClear();
  act();
  return requests.mock.calls.map(([{ url }]) => url.replace('audios/game/', ''));
}

/** Cards as value and suit: "3" to "9", T, J, Q, K, A, "2"; x and X are the jokers. */
const cards = (text: string) =>
  [...text].map((value, i) => {
    const num = '3456789TJQKA2'.indexOf(value);
    return num < 0 ? { num: 13, color: value === 'x' ? 4 : 5 } : { num, color: i % 4 };
  });

test.each([
  ['', []],
  ['34', []],
  ['x', ['rule/voice/one/JOKER_Small']],
  ['X', ['rule/voice/one/JOKER_Big']],
  ['A', ['rule/voice/one/A']],
  ['TT', ['rule/voice/two/10']],
  ['xX', ['rule/voice/KingBomb', 'rule/sound/Bomb']],
  ['3333', ['rule/voice/Bomb', 'rule/sound/Bomb']],
  ['333344', ['rule/voice/Four2One']],
  ['333', ['rule/voice/Three']],
  ['3334', ['rule/voice/ThreeOne']],
  ['33344', ['rule/voice/ThreeTwo']],
  ['333444', ['rule/sound/SequenceThree', 'rule/voice/Plant']],
  ['33344456', ['rule/voice/Plant']],
  ['334455', ['rule/voice/SequenceTwo', 'rule/sound/SequenceTwo']],
  ['34567', ['rule/voice/SequenceOne', 'rule/sound/SequenceOne']],
])('the play "%s" is called out', (play, clips) => {
  expect(heard(() => objectMgr.Single(IOutCardSound).Play({ id: 1, cards: cards(play) }))).toEqual(clips);
});

test('what else is heard at the table', () => {
  const counts = objectMgr.Single(ICardCountSound);
  expect(heard(() => [0, 1, 2, 3].map(count => counts.Play(count)))).toEqual(['voice/only1', 'voice/only2']);
  expect(heard(() => objectMgr.Single(ICallScoreSound).Play(0))).toEqual(['voice/call0']);
  expect(heard(() => objectMgr.Single(IGameSound).Play('warn'))).toEqual(['sound/warn']);
  const passes = heard(() => {
    for (let i = 0; i < 200; i++) objectMgr.Single(IPassSound).Play();
  });
  expect([...new Set(passes)].sort()).toEqual([0, 1, 2, 3, 4].map(i => `voice/pass/${i}`));
});
