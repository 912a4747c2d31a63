/*
 * Checks the table of resources against the code that uses it. The first test gathers paths in two
 * ways, from literals in the source text and by running code that puts paths together, and then
 * looks them up in `resources`. The second records which atlases the start-up asks for. The bare
 * import of `registration` is there for its side effects.
 */
import { expect, test, vi } from 'vitest';
import { Picture, stage } from '../engine';
import { objectMgr } from '../framework';
import '../registration';
import { ICardViewBus } from '../table/cards/interfaces';
import {
  ICallScoreSound,
  ICardCountSound,
  IGameSound,
  IOutCardSound,
  IPassSound,
} from '../table/sounds/interfaces';
import { CardTypeSoundBinder } from '../table/sounds/voices';
import { ISoundBus } from '../toolkit';
import { scenes } from '.';
import { loadFirst } from './loadFirst';
import { resources } from './resources';

const card = (num: number, color = 0) => ({ num, color });
/**
 * Colours go round from 0 to 3, so four equal values become four different cards.
 */
const hand = (values: number[]) => ({ id: 0, cards: values.map((num, i) => card(num, i % 4)) });

/** One example of each type of play that a voice announces. The numbers are card values. */
const plays = [
  [0, 0, 0, 0],
  [0, 0, 0, 0, 1, 2],
  [0, 0, 0, 0, 1, 1, 2, 2],
  [0, 0, 0],
  [0, 0, 0, 1],
  [0, 0, 0, 1, 1],
  [0, 0, 0, 1, 1, 1],
  [0, 0, 1, 1, 2, 2],
  [0, 1, 2, 3, 4],
];

test('every image and sound that the game uses exists', () => {
  // Tests are left out, so that strings in them do not count as used.
  const sources = import.meta.glob<string>(['../**/*.ts', '!../**/*.test.ts'], {
    eager: true,
    import: 'default',
    query: '?raw',
  });
  // Finds literal first arguments of `image`, `picture` and `sound`, and other quoted paths in
  // four folders. Strings that end in a slash are skipped, being only the start of a path.
  const used = new Set(
    Object.values(sources).flatMap(text =>
      [
        ...text.matchAll(
          /(?:image|picture|sound)\('([^']+)'|'((?:audios|gain(?!\/prefab)|guide|ui)\/[^']*[^'/])'/g,
        ),
      ].map(([, named, path]) => named ?? path!),
    ),
  );

  // Must precede the `Play` calls below: it records each address instead of playing it.
  vi.spyOn(objectMgr.Single(ISoundBus), 'Play').mockImplementation(({ url }) => used.add(url));
  new CardTypeSoundBinder().Bind();
  const played = objectMgr.Single(IOutCardSound);
  for (const values of plays) played.Play(hand(values));
  for (let num = 0; num < 13; num++) {
    played.Play(hand([num]));
    played.Play(hand([num, num]));
  }
  // Jokers have the value 13 and the colours 4 and 5; they are tried singly and as a pair.
  for (const jokers of [[card(13, 4)], [card(13, 5)], [card(13, 4), card(13, 5)]]) {
    played.Play({ id: 0, cards: jokers });
  }
  for (const score of [0, 1, 2]) objectMgr.Single(ICallScoreSound).Play(score);
  for (const count of [1, 2]) objectMgr.Single(ICardCountSound).Play(count);
  // For a choice by `Math.floor(random * n)`, these values reach each index up to n = 5.
  for (const random of [0, 0.2, 0.4, 0.6, 0.8]) {
    vi.spyOn(Math, 'random').mockReturnValue(random);
    objectMgr.Single(IPassSound).Play();
  }
  for (const name of ['discard', 'warn', 'spring', 'selectcard', 'last3Second', 'finish0', 'finish1']) {
    objectMgr.Single(IGameSound).Play(name);
  }
  const painted = { id: 0, num: '', color: '', state: 0 };
  // Cards 0 to 51 split into value and colour: 51 gives 12 and 3. Cards 52 and 53 are the jokers,
  // with colours 4 and 5. `painted` is reused, so its names are read right after `Process`.
  for (let i = 0; i < 54; i++) {
    objectMgr.Single(ICardViewBus).Process(i < 52 ? card(i >> 2, i & 3) : card(13, i - 48), painted);
    used.add(`cards/number/${painted.num}`).add(`cards/color/${painted.color}`);
    used.add(`smallcards/color/${painted.color}`);
  }

  // Without this, a search that found nothing would pass the next check.
  expect(used.size).toBeGreaterThan(150);
  expect([...used].filter(path => !(path.replace(/\/spriteFrame$/, '') in resources))).toEqual([]);
});

test('only three atlases are loaded before the hall opens', () => {
  const atlases = new Set<string | undefined>();
  // A `function` is needed here, because an arrow function would not receive the picture as
  // `this`.
  vi.spyOn(Picture.prototype, 'load').mockImplementation(async function (this: Picture) {
    atlases.add(/(\w+)\.avif/.exec(JSON.stringify(resources[this.path]))?.[1]);
    return this;
  });
  stage.scenes(scenes, loadFirst);
  stage.preload('main');
  expect([...atlases].sort()).toEqual(['felt', 'home', 'start']);
});
