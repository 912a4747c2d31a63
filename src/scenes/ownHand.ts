import { bottom, hex, type NodeData, type Part, part, prefab, type Ref, ref, type Stack } from '../engine';
import { CardsMasterView, MasterViewJoinIn } from '../table/bidding/landlordMarks';
import { LastCardShowAnim } from '../table/cards/bottomCardsTurn';
import { CardsJoinIn, CardsView } from '../table/cards/cardLists';
import { Glide } from '../table/cards/glide';
import { SortedCardsView1 } from '../table/cards/ownHand';
import { BoundaryView, CardSelectView } from '../table/cards/selectableCard';
import { CardsSelectView } from '../table/cards/selection';
import { DragerForCardsSelect } from '../table/cards/touchHand';
import { AnimViewGroup, Delay, Easings, enumEasing, LayoutSpaceXToAnim, MoveToAnimView } from '../toolkit';
import { badge, badgeView, face, faceView, size } from './cards';
import { image } from './shared';

const inner = 'Up/Soft/In/Front/';

/**
 * A card in the player's hand. Each nested node has one movement: `Up` rises when the card is selected,
 * `Soft` glides to new positions, `In` drops in during the deal, and `Front` turns over.
 *
 * When a card is selected, only the upper corners of its touch area rise. The card therefore also reacts to
 * touches at its original position.
 */
const DragPlayerCard = prefab({
  name: 'DragPlayerCard',
  size,
  with: [
    faceView(inner),
    // `moveY` is small, so that a selected card does not cover the ranks in the upper row.
    part(CardSelectView, { selectedNode: ref(`${inner}Sel`), animNode: ref('Up'), moveY: 70 }),
    part(BoundaryView, {
      boundary: ref('Box'),
      aNd: ref('Up/point_0'),
      bNd: ref('Up/point_1'),
      cNd: ref('point_2'),
      dNd: ref('point_3'),
    }),
    ...badgeView(`${inner}MasterView`),
    part(AnimViewGroup, { animParentNode: ref('AnimView') }),
    part(LastCardShowAnim, { animNode: ref('Up/Soft/In/Back'), frontNode: ref('Up/Soft/In/Front') }),
  ],
  children: [
    {
      name: 'Up',
      children: [
        {
          name: 'Soft',
          with: [part(Glide, { timeConstant: 0.05 })],
          children: [
            {
              name: 'In',
              children: [
                {
                  name: 'Front',
                  children: [
                    ...face(
                      inner,
                      image('cards/face', { name: 'Sel', active: false, color: hex('#ffdf9e') }),
                    ),
                    badge,
                  ],
                },
                image('cards/back', { name: 'Back', angleY: -90 }),
              ],
            },
          ],
        },
        { name: 'point_0', pos: [-100, 135] },
        { name: 'point_1', pos: [100, 135] },
      ],
    },
    { name: 'Box', size },
    { name: 'point_2', pos: [100, -135] },
    { name: 'point_3', pos: [-100, -135] },
    {
      name: 'AnimView',
      with: [
        part(MoveToAnimView, { animNode: ref('Up/Soft/In'), from: { x: 0, y: 100 }, to: { x: 0, y: 0 } }),
        part(Easings, { easing: enumEasing.backOut }),
      ],
    },
  ],
});

/** Gap between the cards during the deal. Negative, because the cards overlap. */
const DEAL_GAP = -150;
/** Gap between the cards after the deal. Negative, because the cards overlap. */
export const FINAL_GAP = -112;

export const fields = {
  itemPrefab: DragPlayerCard,
  itemParent: ref('Rows/Row0'),
  bottomItemParent: ref('Rows/Row1'),
  animGroup: ref('.', AnimViewGroup),
  dealInterval: 0.03,
};

/** A hand in two rows. After the deal, the cards in `spreadingRows` move apart. */
export const hand = (
  name: string,
  view: Part,
  rows: readonly NodeData[],
  spreadingRows: readonly Ref<Stack>[] = [],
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
        with: [
          part(LayoutSpaceXToAnim, {
            animLayouts: spreadingRows,
            from: DEAL_GAP,
            to: FINAL_GAP,
            animTime: 0.3,
          }),
        ],
      },
    ],
  });

/** The player's hand in two arcs. The centres of the arcs are far below the screen. */
export const PlayerCardsViewDrag_Sorted = hand(
  'PlayerCardsViewDrag_Sorted',
  part(SortedCardsView1, { ...fields, arc: { radius: 1325, first: 106, step: -3.6, top: 88, rowSize: 10 } }),
  [
    { name: 'Row0', pos: [0, bottom(-930, 0.125)] },
    { name: 'Row1', pos: [0, bottom(-1080, 0.125)] },
  ],
);
