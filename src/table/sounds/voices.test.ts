/*
 * Checks which clips the table's voices request, without playing them. `ISoundBus.Play` is
 * replaced by a spy, `heard` collects the URLs requested during one action, and the expectations
 * compare them in order. Plays of cards pass through the real rules, so the table below also
 * depends on how a set of cards is classified.
 */
import { expect, test, vi } from 'vitest';
import { cards } from '../../../tests/cards';
import { objectMgr } from '../../framework';
import { ISoundBus } from '../../toolkit';
import { ICallScoreSound, ICardCountSound, IGameSound, IOutCardSound, IPassSound } from './interfaces';
import { CardTypeSoundBinder } from './voices';
import '../../registration';

// `OutCardSound` finds its voices among the registered `ICardTypeSound` objects, so they are added
// before the first play. The binding order decides which voice is asked first.
new CardTypeSoundBinder().Bind();
const requests = vi.spyOn(objectMgr.Single(ISoundBus), 'Play').mockReturnValue();

/** The paths of the clips that `act` plays, relative to "audios/game/". */
function heard(act: () => void): string[] {
  // Drops the calls of earlier actions, which would otherwise be counted again.
  requests.mockClear();
  act();
  return requests.mock.calls.map(([{ url }]) => url.replace('audios/game/', ''));
}

// An empty play and "34", which forms no announced type, stay silent. Where two clips are listed,
// their order matters: "333444" requests the sound effect before the voice, "334455" the other way
// round.
test.each([
  ['', []],
  ['34', []],
  ['s', ['rule/voice/one/JOKER_Small']],
  ['b', ['rule/voice/one/JOKER_Big']],
  ['A', ['rule/voice/one/A']],
  ['TT', ['rule/voice/two/10']],
  ['sb', ['rule/voice/KingBomb', 'rule/sound/Bomb']],
  ['3333', ['rule/voice/Bomb', 'rule/sound/Bomb']],
  ['333344', ['rule/voice/Four2One']],
  ['33334455', ['rule/voice/FourTwo']],
  ['333', ['rule/voice/Three']],
  ['3334', ['rule/voice/ThreeOne']],
  ['33344', ['rule/voice/ThreeTwo']],
  ['333444', ['rule/sound/SequenceThree', 'rule/voice/Plant']],
  ['33344456', ['rule/voice/Plant']],
  ['3334445566', ['rule/voice/Plant']],
  ['334455', ['rule/voice/SequenceTwo', 'rule/sound/SequenceTwo']],
  ['34567', ['rule/voice/SequenceOne', 'rule/sound/SequenceOne']],
])('the play "%s" is announced with the sounds %j', (play, clips) => {
  expect(heard(() => objectMgr.Single(IOutCardSound).Play({ id: 1, cards: cards(play) }))).toEqual(clips);
});

test('bids, passes and low card counts have their own sounds', () => {
  const counts = objectMgr.Single(ICardCountSound);
  // Counts of 0 and 3 must request nothing.
  expect(heard(() => [0, 1, 2, 3].map(count => counts.Play(count)))).toEqual(['voice/only1', 'voice/only2']);
  expect(heard(() => objectMgr.Single(ICallScoreSound).Play(0))).toEqual(['voice/call0']);
  expect(heard(() => objectMgr.Single(IGameSound).Play('warn'))).toEqual(['sound/warn']);
  const passes = heard(() => {
    // The clip is random. With 200 draws from five clips, the chance of missing one is far below
    // one in a billion, so the test is stable in practice.
    for (let i = 0; i < 200; i++) objectMgr.Single(IPassSound).Play();
  });
  expect([...new Set(passes)].sort()).toEqual([0, 1, 2, 3, 4].map(i => `voice/pass/${i}`));
});
