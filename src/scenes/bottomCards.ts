/*
 * Lays out the bottom cards twice: as large cards that turn over in the middle, and as small
 * copies in a strip at the top. Each of the two lists has its own TokenView and CardsView, which
 * creates its cards from a prefab. LastCardsAnimView holds the large row and the AnimViewGroup
 * whose children under `AnimView` scale that row and move it to the strip. The front of a large
 * card starts at -90 degrees, edge-on and therefore invisible, with the back in view. References
 * inside LastCards are paths from its root, such as `View/List/Cards`, so renaming or moving a
 * node means changing them too.
 */
import { bottom, Label, part, prefab, ref, Sprite, Stack, top } from '../engine';
import { UIAdaptation } from '../host';
import {
  LastCardActiveable,
  LastCardShowAnim,
  LastCardSpineAnimView,
  LastCardsAnimView,
} from '../table/cards/bottomCardsTurn';
import { SmallCardView } from '../table/cards/cardFace';
import { CardsJoinIn, CardsView } from '../table/cards/cardLists';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { AnimViewGroup, Easings, enumEasing, MoveToTargetAnimView, ScaleAnimView } from '../toolkit';
import { face, faceView, layouts, print, size } from './cards';
import { image } from './shared';
import { gold } from './textStyles';

/** A bottom card that can turn over. */
const ShowLastCard = prefab({
  name: 'ShowLastCard',
  size,
  with: [faceView('Front/'), part(LastCardShowAnim, { animNode: ref('Anim'), frontNode: ref('Front') })],
  children: [{ name: 'Front', angleY: -90, children: face('Front/') }, image('cards/back', { name: 'Anim' })],
});

/** A small copy of a bottom card, shown next to the base score. */
const SmallCard = prefab({
  name: 'SmallCard',
  size: [50, 68],
  with: [
    part(SmallCardView, {
      numTxt: ref('Layout/Normal/num', Sprite),
      specalNum: ref('Layout/Specal/num', Sprite),
      colors: [ref('Layout/Normal/suit', Sprite), ref('Layout/Specal/suit', Sprite)],
    }),
  ],
  children: [
    image('cards/face', { name: 'bg', size: [50, 68] }),
    layouts(
      '',
      [print('num', 0, 13, 28, 30), print('suit', 0, -16, 24, 24)],
      [print('num', -14, 0, 14, 60), print('suit', 9, -12, 30, 30)],
    ),
  ],
});

/**
 * Scale of the large row, used both for the resting `Cards` node and as the start of the
 * shrinking. The two must be equal, or the row would jump in size when the flight begins. At this
 * scale the gap of 17 between cards appears as 11.9.
 */
const LARGE = 0.7;
/**
 * Scale of the large row at the end of the flight, about 36 percent of its starting size. The gap
 * of 17 then appears as 4.25, close to the gap of 3 in the strip, so the row arrives spaced much
 * like the small copies there.
 */
const SMALL = 0.25;
/** Seconds that the bottom cards take to fly to the top of the screen. */
const FLIGHT = 0.5;

/** The bottom cards. They appear in the middle of the table, then shrink and fly to the top of the screen. */
export const LastCards = prefab({
  name: 'LastCards',
  fill: true,
  with: [part(LastCardActiveable, { viewNode: ref('View') })],
  children: [
    {
      name: 'View',
      fill: true,
      children: [
        {
          name: 'List',
          fill: true,
          with: [
            part(TokenView, { id: Place.BottomCards }),
            part(CardsView, { itemPrefab: ShowLastCard, itemParent: ref('View/List/Cards') }),
            part(CardsJoinIn),
            part(AnimViewGroup, { animParentNode: ref('View/List/AnimView') }),
            part(LastCardsAnimView, {
              parentNode: ref('View/List/Cards'),
              anim: ref('View/List', AnimViewGroup),
              delayTime: 0.9, // 0.6 s to turn the cards over, and 0.3 s for the player to read them
              flightTime: FLIGHT,
            }),
          ],
          children: [
            { name: 'Cards', pos: [0, bottom(990, 0.4)], scale: LARGE, with: [part(Stack, { gap: 17 })] },
            {
              name: 'AnimView',
              with: [
                part(ScaleAnimView, {
                  animNode: ref('View/List/Cards'),
                  startScale: { x: LARGE, y: LARGE },
                  endScale: { x: SMALL, y: SMALL },
                  animTime: FLIGHT,
                }),
                part(MoveToTargetAnimView, {
                  animNode: ref('View/List/Cards'),
                  target: ref('View/List/Strip'),
                  animTime: FLIGHT,
                }),
                part(Easings, { easing: enumEasing.cubicInOut }),
              ],
            },
            {
              name: 'Strip',
              pos: [205, top(215)],
              with: [
                part(TokenView, { id: Place.BottomStrip }),
                part(CardsView, { itemPrefab: SmallCard, itemParent: ref('View/List/Strip') }),
                part(CardsJoinIn),
                part(Stack, { gap: 3 }),
                part(UIAdaptation),
              ],
            },
          ],
        },
        {
          name: 'Peek',
          pos: [0, bottom(1120, 0.4)],
          with: [part(LastCardSpineAnimView, { spine: ref('View/Peek/spine') })],
          children: [
            image('ui/strip', {
              name: 'spine',
              active: false,
              size: [300, 48],
              children: [{ with: [part(Label, { text: '看底牌开启中', fontSize: 28, color: gold })] }],
            }),
          ],
        },
      ],
    },
  ],
});
