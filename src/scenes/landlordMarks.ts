import { ClipPlayer, part, prefab, ref } from '../engine';
import { MasterAnimView } from '../table/bidding/landlordMarks';
import {
  ActiveAnimView,
  AnimViewGroup,
  Delay,
  Easings,
  enumEasing,
  MoveToTargetAnimView,
  ScaleAnimView,
  SpineAnimView,
} from '../toolkit';
import { animGroup, clipPlayer, pop } from './briefEffect';
import { image } from './shared';

/** An image of the landlord that flies to the landlord's seat. */
export const MasterAnim = prefab({
  name: 'MasterAnim',
  with: [part(MasterAnimView, { moveto: ref('Flight', MoveToTargetAnimView) }), animGroup],
  children: [
    {
      name: 'Figure',
      active: false,
      children: [
        {
          name: 'Body',
          with: [clipPlayer(pop)],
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
        // After 1.5 seconds, the figure disappears, and `ShowMark` shows the crown at the seat.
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
