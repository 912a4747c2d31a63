import {
  type Clip,
  ClipPlayer,
  type NodeData,
  type Prefab,
  part,
  prefab,
  ref,
  type Track,
  use,
} from '../engine';
import { RuleType } from '../table/plays/interfaces';
import { CardsTypeMark, CardsTypeView as Effects } from '../table/plays/playEffects';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { ClearStateOnLoad, PlayOnEnable, SpineAnimView, WobbleAnimView } from '../toolkit';
import { every, fade, grow, move, show } from './motion';
import { image } from './shared';

/** Vertical position of captions, relative to the lower edge of the cards. */
const BELOW = -70;
const caption = (path: string): NodeData => image(path, { name: 'Word', pos: [0, BELOW] });

/** Makes a node pop up at the time `from` and disappear at the time `until`. Times are in seconds. */
export const pop = (node: string, from: number, until: number): Track[] => [
  grow(node, [0, 0, 'constant'], [from, 0.3, 'backOut'], [from + 0.2, 1]),
  fade(node, [until - 0.2, 255], [until, 0]),
];

/** An effect for plays of the given types. */
export const effect = (types: RuleType[], clip: Clip, children: readonly NodeData[]) =>
  prefab({
    with: [
      part(CardsTypeMark, { m_type: types }),
      part(ClipPlayer, { clips: { animation: clip } }),
      part(SpineAnimView, { spineAnim: ref('.', ClipPlayer) }),
    ],
    children,
  });

const captionEffect = (types: RuleType[], path: string) =>
  effect(types, { length: 0.9, tracks: pop('Word', 0, 0.9) }, [caption(path)]);

/** A band of light and the name of the play move along the lower edge of the cards. */
const sweep = (types: RuleType[], path: string) =>
  effect(
    types,
    {
      length: 1,
      tracks: [
        ...pop('Word', 0, 1),
        move(
          'Word',
          [0, -130, BELOW, 'cubicOut'],
          [0.3, 0, BELOW],
          [0.75, 0, BELOW, 'cubicIn'],
          [1, 130, BELOW],
        ),
        move('Light', [0, -420, BELOW, 'sineInOut'], [0.7, 420, BELOW]),
        fade('Light', [0, 0], [0.2, 255], [0.5, 255], [0.7, 0]),
      ],
    },
    [image('ui/glow', { name: 'Light', size: [420, 90] }), caption(path)],
  );

/** An aeroplane flies along the lower edge of the cards. */
export const plane = (types: RuleType[]) =>
  effect(
    types,
    {
      length: 1.1,
      tracks: [
        move('Plane', [0, -480, BELOW - 20, 'sineInOut'], [0.8, 480, BELOW + 30]),
        fade('Plane', [0, 0], [0.1, 255], [0.65, 255], [0.8, 0]),
        ...pop('Word', 0.34, 1.1),
      ],
    },
    [caption('ui/word/飞机@84'), image('ui/icon/airplane@180', { name: 'Plane', angle: -40, scale: 0.85 })],
  );

/** Creates puffs of smoke that spread from the centre of the effect to the given positions. */
function smoke(
  start: number,
  end: number,
  places: readonly (readonly [x: number, y: number, size: number])[],
) {
  const names = places.map((_, i) => `Puff${i}`);
  return {
    puffs: names.map(name => image('ui/blast/puff', { name, opacity: 0 })),
    tracks: places.flatMap(([x, y, size], i) => [
      move(names[i]!, [start, x * 0.2, y * 0.2, 'cubicOut'], [end, x, y]),
      grow(names[i]!, [start, 0.3, 'cubicOut'], [end, size]),
      fade(names[i]!, [0, 0, 'constant'], [start, 235, 'quadIn'], [end, 0]),
    ]),
  };
}

/** Shakes the effect each time this node is activated. */
const shake = (offsetAngle: number): NodeData => ({
  name: 'Shake',
  active: false,
  with: [part(WobbleAnimView, { animNode: ref('.'), offsetAngle, time: 0.03 }), part(PlayOnEnable)],
});
const shaking = (at: number) => show('Shake', [0, false], [at, true], [at + 0.05, false]);

/** Prefixes the node path of each track with `parent`. */
const below = (parent: string, tracks: readonly Track[]): Track[] =>
  tracks.map(track => ({ ...track, node: `${parent}/${track.node}` }));

const BANG = 0.2;
const dust = smoke(BANG + 0.05, 1.1, [
  [-290, 30, 1.7],
  [285, 20, 1.6],
  [-170, -50, 1.4],
  [180, -55, 1.5],
  [0, -75, 1.2],
]);

/** A bomb that swells and explodes. */
export const bomb = effect(
  [RuleType.Bomb],
  {
    length: 1.1,
    tracks: [
      ...below('Blast', [
        grow('Bomb', [0, 0.4, 'backOut'], [0.14, 1, 'quadIn'], [BANG, 1.25]),
        show('Bomb', [0, true], [BANG, false]),
        grow('Flash', [0, 0, 'constant'], [BANG, 0.8, 'cubicOut'], [BANG + 0.18, 2.4]),
        fade('Flash', [BANG, 255, 'quadIn'], [BANG + 0.18, 0]),
        grow('Wave', [0, 0, 'constant'], [BANG, 0.3, 'cubicOut'], [BANG + 0.45, 3.6]),
        fade('Wave', [BANG, 255, 'quadIn'], [BANG + 0.45, 0]),
        grow('Fire', [0, 0, 'constant'], [BANG, 0.6, 'cubicOut'], [BANG + 0.12, 1.7], [BANG + 0.42, 1.5]),
        fade('Fire', [BANG + 0.14, 255, 'quadIn'], [BANG + 0.42, 0]),
        ...dust.tracks,
      ]),
      shaking(BANG),
      ...pop('Word', BANG + 0.06, 1.1),
    ],
  },
  [
    {
      name: 'Blast',
      pos: [0, BELOW],
      children: [
        image('ui/blast/wave', { name: 'Wave' }),
        ...dust.puffs,
        image('ui/blast/fire', { name: 'Fire' }),
        image('ui/blast/flash', { name: 'Flash' }),
        image('ui/icon/bomb@190', { name: 'Bomb', scale: 0.8 }),
      ],
    },
    caption('ui/word/炸弹@110'),
    shake(0.7),
  ],
);

const LIFT = 0.18;
const exhaust = smoke(0.06, 1, [
  [-190, -150, 1.8],
  [190, -155, 1.8],
  [-90, -190, 1.6],
  [95, -185, 1.5],
  [0, -120, 1.4],
]);

/** A rocket that starts at the node `Pad` and leaves the screen at the top. */
const rocket = effect(
  [RuleType.KingBomb],
  {
    length: 1.2,
    tracks: [
      shaking(LIFT),
      ...below('Pad', [
        grow('Flash', [0, 0.4, 'cubicOut'], [0.32, 3]),
        fade('Flash', [0, 255, 'quadIn'], [0.32, 0]),
        grow('Wave', [0, 0.3, 'constant'], [LIFT, 0.3, 'cubicOut'], [LIFT + 0.45, 4]),
        fade('Wave', [0, 0, 'constant'], [LIFT, 255, 'quadIn'], [LIFT + 0.45, 0]),
        move('Rocket', [0, 0, -60, 'backOut'], [LIFT, 0, 0, 'quadIn'], [0.85, 0, 2100]),
        grow('Rocket', [0, 0.3, 'backOut'], [LIFT, 0.6, 'quadOut'], [0.5, 1]),
        grow('Rocket/Flame', ...every(0.05, [0.7, 1.1, 0.9, 1.25, 1, 1.3, 1.05, 1.35, 1.1, 1.4, 1.1, 1.4])),
        ...exhaust.tracks,
      ]),
      ...pop('Word', 0.1, 1.2),
    ],
  },
  [
    {
      name: 'Pad',
      children: [
        image('ui/blast/flash', { name: 'Flash' }),
        image('ui/blast/wave', { name: 'Wave' }),
        ...exhaust.puffs,
        {
          name: 'Rocket',
          children: [
            image('ui/blast/flame', { name: 'Flame', pos: [0, -170], anchor: [0.5, 1] }),
            image('ui/icon/rocket@400', { name: 'Body', angle: 45, scale: 1.375 }),
          ],
        },
      ],
    },
    caption('ui/word/王炸@110'),
    shake(0.5),
  ],
);

export const view = (name: string, effects: Readonly<Record<string, Prefab>>) =>
  prefab({
    name,
    with: [
      part(Effects, { states: Object.keys(effects).map(effect => ref(effect)) }),
      part(ClearStateOnLoad),
      part(TokenView),
    ],
    children: Object.entries(effects).map(([name, effect]) => use(effect, { name })),
  });

export const CardsTypeView = view('CardsTypeView', {
  ThreeOne: captionEffect([RuleType.ThreeOne], 'ui/word/三带一@76'),
  ThreeTwo: captionEffect([RuleType.ThreeTwo], 'ui/word/三带二@76'),
  FourTwo: captionEffect([RuleType.FourTwo, RuleType.Four2One], 'ui/word/四带二@76'),
  Plant: plane([RuleType.PlantOne, RuleType.PlantTwo]),
  SequenceOne: sweep([RuleType.SequenceOne], 'ui/word/顺子@84'),
  SequenceTwo: sweep([RuleType.SequenceTwo], 'ui/word/连对@84'),
  SequenceThree: plane([RuleType.SequenceThree]),
  Bomb: bomb,
  KingBomb: rocket,
});

/** The effects for the plays of one seat. A rocket starts at `middle`, the middle of the table. */
const seat = (name: string, id: Place, middle: readonly [x: number, y: number]) =>
  use(CardsTypeView, { name, with: [part(TokenView, { id })], at: { 'KingBomb/Pad': { pos: middle } } });

/** The effects that appear when a seat makes a play. */
export const RuleEffect = prefab({
  name: 'RuleEffect',
  fill: true,
  children: [
    seat('CardsTypeView_self', Place.Own, [0, 520]),
    seat('CardsTypeView_R', Place.Next, [-383, 120]),
    seat('CardsTypeView_L', Place.Previous, [383, 120]),
  ],
});

/** Overrides for `RuleEffect`. They make every bomb and every rocket shake the node at `path`. */
export const bombsShake = (path: string) =>
  Object.fromEntries(
    ['self', 'R', 'L'].flatMap(seat =>
      ['Bomb', 'KingBomb'].map(play => [
        `CardsTypeView_${seat}/${play}/Shake`,
        { with: [part(WobbleAnimView, { animNode: ref(path) })] },
      ]),
    ),
  );
