import { Label, part, prefab, ref, Stack, top } from '../engine';
import { UIAdaptation } from '../host';
import { LastCardActiveable, LastCardSpineAnimView, LastCardsAnimView } from '../table/cards/bottomCardsTurn';
import { CardsJoinIn, CardsView } from '../table/cards/cardLists';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { AnimViewGroup, Easings, enumEasing, MoveToTargetAnimView, ScaleAnimView } from '../toolkit';
import { ShowLastCard, SmallCard } from './cards';
import { gold } from './letters';
import { image } from './shared';
import { between } from './tallScreens';

const LARGE = 0.7;
const SMALL = 0.25;

/** The bottom cards: large ones in the middle of the table, which fly to the strip beside the base score. */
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
              delayTime: 0.9, // they have turned by 0.6, and want to be read
            }),
          ],
          children: [
            { name: 'Cards', ...between(0.4, 0, 990), scale: LARGE, with: [part(Stack, { gap: 17 })] },
            {
              name: 'AnimView',
              with: [
                part(ScaleAnimView, {
                  animNode: ref('View/List/Cards'),
                  startScale: { x: LARGE, y: LARGE },
                  endScale: { x: SMALL, y: SMALL },
                }),
                part(MoveToTargetAnimView, {
                  animNode: ref('View/List/Cards'),
                  target: ref('View/List/Strip'),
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
          ...between(0.4, 0, 1120),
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
