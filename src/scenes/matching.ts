/*
 * Shows three hopping card backs and a caption during matchmaking. The `Matching` component sits
 * on the active root and refers to the inactive `View`, whose `Fade` waits for `fadeTimes.fadeOut`
 * before it fades in.
 */
import { type Clip, ClipPlayer, part, prefab, ref } from '../engine';
import { MatchView as Matching } from '../table/round/matching';
import { Fade } from '../toolkit';
import { move } from './motion';
import { image } from './shared';
import { caption } from './textStyles';
import { fadeTimes } from './windows';

/** Three cards that hop one after the other. */
const cards = [-1, 0, 1];
/**
 * Each card starts 0.2 seconds after the one before it: at 0, 0.2 and 0.4. The last card lands at
 * 0.8, so all rest for 0.7 seconds before the loop repeats. The keys also set x, because the cards
 * have no other position.
 */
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

/** Shown during matchmaking, as soon as the home panel has faded out. */
export const MatchView = prefab({
  name: 'MatchView',
  pos: [0, -120],
  with: [part(Matching, { viewNode: ref('View') })],
  children: [
    {
      name: 'View',
      active: false,
      with: [part(Fade, { delay: fadeTimes.fadeOut, fadeIn: fadeTimes.fadeIn, fadeOut: 0 })],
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
  ],
});
