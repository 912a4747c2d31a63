import {
  type Clip,
  ClipPlayer,
  type Component,
  hex,
  Label,
  type NodeData,
  type Prefab,
  part,
  prefab,
  ref,
} from '../engine';
import { MasterAnimView } from '../table/bidding/landlordMarks';
import { OneSided } from '../table/round/interfaces';
import { SpecalCardCountAnimJoIn } from '../table/round/spring';
import { CardCountView as CardsLeft, CardCountAnimView as CardsWarning } from '../table/seats/cardsLeft';
import { ReachTipView as ReachTip } from '../table/seats/moneyThreshold';
import { CountDownView as Clock, CountDownAnimView } from '../table/turns/countdown';
import { UserOperationType } from '../table/turns/interfaces';
import { UserOperationTipView as OperationTip } from '../table/turns/seatTips';
import {
  ActiveAnimView,
  AnimViewGroup,
  ClearStateOnLoad,
  Delay,
  Easings,
  enumEasing,
  HideOnLoad,
  MoveToTargetAnimView,
  PlayOnEnable,
  ScaleAnimView,
  SpineAnimView,
  WobbleAnimView,
} from '../toolkit';
import { brown, money } from './letters';
import { every, grow } from './motion';
import { image } from './shared';

// What belongs to one seat. The nodes that hold these prefabs say which seat that is, and where it stands.

const group = part(AnimViewGroup, { animParentNode: ref('AnimView') });

/** Grows out of nothing, and a little too far. */
const pop: Clip = { length: 0.25, tracks: [grow('.', [0, 0.3, 'backOut'], [0.25, 1])] };

/** Throbs for as long as it shows. */
const throb: Clip = {
  length: 1.5,
  tracks: [grow('.', ...every(0.25, [1, 1.25, 1, 1.25, 1, 1.25, 1], 'sineInOut'))],
};

const player = (animation: Clip) => part(ClipPlayer, { clips: { animation } });

/** Shows a figure for a while, in motion. `view` plays it. */
const flash = (
  name: string,
  view: new () => Component,
  animation: Clip,
  children: readonly NodeData[],
): Prefab =>
  prefab({
    name,
    with: [part(view), group],
    children: [
      { name: 'Figure', active: false, with: [player(animation)], children },
      {
        name: 'AnimView',
        with: [
          part(ActiveAnimView, { animNode: ref('Figure'), delayTime: 1.5 }),
          part(SpineAnimView, { spineAnim: ref('Figure', ClipPlayer) }),
        ],
      },
    ],
  });

/** How many cards the seat holds, on the back of one. */
export const CardCountView = prefab({
  name: 'CardCountView',
  with: [part(CardsLeft, { viewNode: ref('View'), countTxt: ref('View/countTxt', Label) }), part(HideOnLoad)],
  children: [
    {
      name: 'View',
      children: [
        image('cards/count', { name: 'bg', size: [56, 76] }),
        { name: 'countTxt', with: [part(Label, { text: '17', ...money(38) })] },
      ],
    },
  ],
});

export const CardCountAnimView = flash('CardCountAnimView', CardsWarning, throb, [
  image('ui/icon/police-car-light@72'),
]);

/** The seconds left, on the face of an alarm clock. */
export const CountDownView = prefab({
  name: 'CountDownView',
  with: [
    part(Clock, { viewNode: ref('View'), lastText: ref('View/lastText', Label) }),
    part(CountDownAnimView),
    part(HideOnLoad),
    group,
  ],
  children: [
    {
      name: 'View',
      children: [
        image('ui/icon/alarm-clock@96', {
          name: 'picture',
          children: [image('ui/round', { size: [58, 58], color: hex('#fffaf0') })],
        }),
        { name: 'lastText', with: [part(Label, { text: '15', fontSize: 40, bold: true, color: brown })] },
      ],
    },
    {
      name: 'AnimView',
      with: [
        part(WobbleAnimView, { animNode: ref('View/picture'), offsetAngle: 12, time: 0.06, repeatCount: 11 }),
      ],
    },
  ],
});

/** The tip for each thing that a seat can have done; its node is named like that. */
const tips = Object.entries({
  [UserOperationType.NotCallScore]: 'ui/word/quiet/不叫@64',
  [UserOperationType.OneScore]: 'ui/word/1分@64',
  [UserOperationType.Master]: 'ui/word/地主@50',
  [UserOperationType.NotOutCard]: 'ui/word/quiet/不出@64',
  [UserOperationType.EmptyCard]: 'ui/word/出完@50',
}).map(([state, path]) => ({ name: UserOperationType[Number(state)], path }));

/** What the seat did last. */
export const UserOperationTipView = prefab({
  name: 'UserOperationTipView',
  with: [part(OperationTip, { states: tips.map(({ name }) => ref(name)) }), part(ClearStateOnLoad)],
  children: tips.map(({ name, path }) =>
    prefab(
      image(path, {
        name,
        with: [player(pop), part(PlayOnEnable), part(SpineAnimView, { spineAnim: ref('.', ClipPlayer) })],
      }),
    ),
  ),
});

/** The seat has won a large sum in all. */
export const ReachTipView = flash('ReachTipView', ReachTip, pop, [
  image('ui/glow', { scale: 0.6 }),
  image('ui/icon/money-bag@120', { pos: [0, 20] }),
  image('ui/word/满300元@44', { pos: [0, -50] }),
]);

/** The landlord's figure. Who places it names the seats to which it can fly in `targets`. */
export const MasterAnim = prefab({
  name: 'MasterAnim',
  with: [part(MasterAnimView, { moveto: ref('Flight', MoveToTargetAnimView) }), group],
  children: [
    {
      name: 'Figure',
      active: false,
      children: [
        {
          name: 'Body',
          with: [player(pop)],
          children: [
            image('ui/glow'),
            image('ui/icon/person-with-skullcap@300'),
            image('ui/word/地主@110', { pos: [0, -142] }),
          ],
        },
      ],
    },
    {
      name: 'AnimView',
      with: [
        part(ActiveAnimView, { animNode: ref('Figure'), delayTime: 1.5 }),
        part(SpineAnimView, { spineAnim: ref('Figure/Body', ClipPlayer) }),
        part(Delay, { animParentNode: ref('Leave'), delayTime: 0.8 }),
      ],
    },
    { name: 'Leave', with: [part(AnimViewGroup, { animParentNode: ref('Flight') })] },
    {
      name: 'Flight',
      with: [
        part(MoveToTargetAnimView, { animNode: ref('Figure'), animTime: 0.6 }),
        part(ScaleAnimView, {
          animNode: ref('Figure'),
          startScale: { x: 1, y: 1 },
          endScale: { x: 0.3, y: 0.3 },
          animTime: 0.6,
        }),
        part(Easings, { easing: enumEasing.cubicInOut }),
      ],
    },
  ],
});

const oneSided = (kind: OneSided, path: string) =>
  flash(OneSided[kind], SpecalCardCountAnimJoIn, pop, [
    image('ui/glow', { scale: 1.6, opacity: 170 }),
    image('ui/icon/cherry-blossom@100', { pos: [-230, 60], scale: 1.5, angle: 15 }),
    image('ui/icon/cherry-blossom@100', { pos: [240, -50], scale: 1.5, angle: -20 }),
    image(path, { scale: 1.5 }),
  ]);

/** The effects of a round in which one side could hardly play, in the order of `OneSided`. */
export const SpecalAnim = prefab({
  name: 'SpecalAnim',
  children: [
    oneSided(OneSided.Spring, 'ui/word/春天@120'),
    oneSided(OneSided.ReverseSpring, 'ui/word/反春天@120'),
  ],
});
