import {
  bottom,
  type Clip,
  ClipPlayer,
  type NodeData,
  type Prefab,
  part,
  prefab,
  ref,
  type Track,
  top,
  use,
} from '../engine';
import { CardsTypeMark, CardsTypeView as Effects } from '../table/plays/effects';
import { RuleType } from '../table/plays/interfaces';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { ClearStateOnLoad, PlayOnEnable, SpineAnimView, WobbleAnimView } from '../toolkit';
import { fade, grow, move, show } from './motion';
import { image } from './shared';

/** Jumps out, stays readable and fades. */
export const pop = (node: string, from: number, until: number): Track[] => [
  grow(node, [0, 0, 'constant'], [from, 0.3, 'backOut'], [from + 0.2, 1]),
  fade(node, [until - 0.2, 255], [until, 0]),
];

/** Plays once when a play of these types comes. */
export const effect = (types: RuleType[], clip: Clip, children: readonly NodeData[]) =>
  prefab({
    with: [
      part(CardsTypeMark, { m_type: types }),
      part(ClipPlayer, { clips: { animation: clip } }),
      part(SpineAnimView, { spineAnim: ref('.', ClipPlayer) }),
    ],
    children,
  });

const word = (types: RuleType[], path: string) =>
  effect(types, { length: 0.9, tracks: pop('Word', 0, 0.9) }, [image(path, { name: 'Word' })]);

/** A run sweeps by on a band of light. */
const sweep = (types: RuleType[], path: string) =>
  effect(
    types,
    {
      length: 1,
      tracks: [
        ...pop('Word', 0, 1),
        move('Word', [0, -220, 0, 'cubicOut'], [0.3, 0, 0], [0.7, 0, 0, 'cubicIn'], [1, 220, 0]),
        move('Light', [0, -420, 0, 'sineInOut'], [0.7, 420, 0]),
        fade('Light', [0, 0], [0.2, 255], [0.5, 255], [0.7, 0]),
      ],
    },
    [image('ui/glow', { name: 'Light', size: [420, 90] }), image(path, { name: 'Word' })],
  );

/** Planes fly over, with wings or without. */
export const plane = (types: RuleType[]) =>
  effect(
    types,
    {
      length: 1.1,
      tracks: [
        move('Plane', [0, -460, -40, 'sineOut'], [0.55, 0, 30, 'sineIn'], [1.1, 460, 130]),
        ...pop('Word', 0.2, 1.1),
      ],
    },
    [
      image('ui/word/飞机@84', { name: 'Word', pos: [0, -70] }),
      image('ui/icon/airplane@180', { name: 'Plane', angle: -40 }),
    ],
  );

/** `bombsShake` says what else shakes. */
export const bomb = effect(
  [RuleType.Bomb],
  {
    length: 1.1,
    tracks: [
      move('Bomb', [0, 60, 260, 'quadIn'], [0.25, 0, 0]),
      show('Bomb', [0, true], [0.25, false]),
      show('Shake', [0, false], [0.25, true], [0.3, false]),
      grow('Light', [0, 0, 'constant'], [0.25, 0.6, 'cubicOut'], [0.6, 2.4]),
      fade('Light', [0.25, 255, 'quadIn'], [0.6, 0]),
      ...pop('Flash', 0.25, 0.8),
      ...pop('Word', 0.35, 1.1),
    ],
  },
  [
    image('ui/glow', { name: 'Light' }),
    image('ui/icon/collision@360', { name: 'Flash' }),
    image('ui/icon/bomb@190', { name: 'Bomb' }),
    image('ui/word/炸弹@110', { name: 'Word' }),
    {
      name: 'Shake',
      active: false,
      with: [
        part(WobbleAnimView, { animNode: ref('Flash'), offsetAngle: 0.4, time: 0.04 }),
        part(PlayOnEnable),
      ],
    },
  ],
);

const rocket = effect(
  [RuleType.KingBomb],
  { length: 1.2, tracks: [move('Rocket', [0, 0, -400, 'quadIn'], [0.9, 0, 1700]), ...pop('Word', 0.1, 1.2)] },
  [
    {
      name: 'Rocket',
      children: [
        image('ui/glow', { pos: [0, -170], size: [140, 420] }),
        image('ui/icon/rocket@220', { name: 'Body', angle: 45 }),
      ],
    },
    image('ui/word/王炸@110', { name: 'Word' }),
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

/** The effects of one seat. */
export const CardsTypeView = view('CardsTypeView', {
  ThreeOne: word([RuleType.ThreeOne], 'ui/word/三带一@76'),
  ThreeTwo: word([RuleType.ThreeTwo], 'ui/word/三带二@76'),
  FourTwo: word([RuleType.FourTwo, RuleType.Four2One], 'ui/word/四带二@76'),
  Plant: plane([RuleType.PlantOne, RuleType.PlantTwo]),
  SequenceOne: sweep([RuleType.SequenceOne], 'ui/word/顺子@84'),
  SequenceTwo: sweep([RuleType.SequenceTwo], 'ui/word/连对@84'),
  SequenceThree: plane([RuleType.SequenceThree]),
  Bomb: bomb,
  KingBomb: rocket,
});

/** What flashes up over a play, below the ranks of its cards. */
export const RuleEffect = prefab({
  name: 'RuleEffect',
  fill: true,
  children: [
    use(CardsTypeView, { name: 'CardsTypeView_self', pos: [0, bottom(885)] }),
    use(CardsTypeView, {
      name: 'CardsTypeView_R',
      pos: [195, top(750)],
      with: [part(TokenView, { id: Place.Next })],
    }),
    use(CardsTypeView, {
      name: 'CardsTypeView_L',
      pos: [-195, top(750)],
      with: [part(TokenView, { id: Place.Previous })],
    }),
  ],
});

/** A bomb shakes the node at `path`, whoever throws it. */
export const bombsShake = (path: string) =>
  Object.fromEntries(
    ['self', 'R', 'L'].map(seat => [
      `CardsTypeView_${seat}/Bomb/Shake`,
      { with: [part(WobbleAnimView, { animNode: ref(path) })] },
    ]),
  );
