import { type NodeData, type Part, part, prefab, type Ref, ref, type Stack } from '../engine';
import { CardsMasterView, MasterViewJoinIn } from '../table/bidding/landlordMarks';
import { CardsJoinIn, CardsView } from '../table/cards/cardLists';
import { SortedCardsView1 } from '../table/cards/ownHand';
import { CardsSelectView } from '../table/cards/selection';
import { DragerForCardsSelect } from '../table/cards/touchHand';
import { AnimViewGroup, Delay, LayoutSpaceXToAnim } from '../toolkit';
import { DragPlayerCard } from './cards';
import { between } from './tallScreens';

/** Gaps in the straight rows, whose cards lie over each other. */
const NARROW = -150;
export const WIDE = -112;

export const fields = {
  itemPrefab: DragPlayerCard,
  itemParent: ref('Rows/Row0'),
  bottomItemParent: ref('Rows/Row1'),
  animGroup: ref('.', AnimViewGroup),
};

/** The lower row lies over the upper one. `spread` opens when the hand has been dealt. */
export const hand = (
  name: string,
  view: Part,
  rows: readonly NodeData[],
  spread: readonly Ref<Stack>[] = [],
) =>
  prefab({
    name,
    fill: true,
    with: [
      view,
      part(CardsJoinIn),
      part(CardsSelectView, { parentNode: ref('Rows') }),
      part(DragerForCardsSelect),
      part(CardsMasterView, { cards: ref('.', CardsView) }),
      part(MasterViewJoinIn),
      part(AnimViewGroup, { animParentNode: ref('AnimView') }),
    ],
    children: [
      { name: 'Rows', fill: true, children: rows },
      { name: 'AnimView', with: [part(Delay, { animParentNode: ref('Spread'), delayTime: 0.1 })] },
      {
        name: 'Spread',
        with: [part(LayoutSpaceXToAnim, { animLayouts: spread, from: NARROW, to: WIDE, animTime: 0.3 })],
      },
    ],
  });

/** Arcs round centres far below the screen. */
export const PlayerCardsViewDrag_Sorted = hand(
  'PlayerCardsViewDrag_Sorted',
  part(SortedCardsView1, { ...fields, arc: { radius: 1325, first: 106, step: -3.6, top: 88 } }),
  [
    { name: 'Row0', ...between(0.125, 0, -930) },
    { name: 'Row1', ...between(0.125, 0, -1080) },
  ],
);
