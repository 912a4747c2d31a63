import { type Clip, ClipPlayer, part, prefab, ref } from '../engine';
import { MatchView as Matching } from '../table/round/matching';
import { AnimViewGroup, Easings, enumEasing, PlayOnEnable, ScaleAnimView } from '../toolkit';
import { move } from './motion';
import { image } from './shared';
import { caption } from './textStyles';

/** Three cards that hop one after the other. */
const cards = [-1, 0, 1];
const hop: Clip = {
  length: 1.5,
  tracks: cards.map(i =>
    move(
      `Card${i + 1}`,
      [0.2 * (i + 1), 116 * i, 0, 'quadOut'],
      [0.2 * (i + 1) + 0.2, 116 * i, 54, 'quadIn'],
      [0.2 * (i + 1) + 0.4, 116 * i, 0],
    ),
  ),
};

/** Shown during matchmaking. */
export const MatchView = prefab({
  name: 'MatchView',
  pos: [0, -120],
  with: [part(Matching, { viewNode: ref('View') })],
  children: [
    {
      name: 'View',
      active: false,
      with: [part(AnimViewGroup, { animParentNode: ref('AnimView') }), part(PlayOnEnable)],
      children: [
        {
          name: 'Cards',
          pos: [0, 60],
          with: [part(ClipPlayer, { clips: { hop }, autoplay: 'hop', loop: true })],
          children: cards.map(i => image('cards/back', { name: `Card${i + 1}`, size: [100, 135] })),
        },
        { name: 'Text', pos: [0, -70], with: [caption('Matching....', 56)] },
      ],
    },
    {
      name: 'AnimView',
      with: [
        part(ScaleAnimView, { animNode: ref('View'), startScale: { x: 0.7, y: 0.7 }, animTime: 0.2 }),
        part(Easings, { easing: enumEasing.backOut }),
      ],
    },
  ],
});
