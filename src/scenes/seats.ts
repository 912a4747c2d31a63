/*
 * Lays out the seats of the card table: a function builds another player's seat for either side,
 * and a constant describes the player's own seat. Both put a `TokenView` with the seat's id on the
 * root node and arrange the shared views for card counts, countdown, played cards and action tips
 * below it. Parts that depend on nodes elsewhere in the scene find them by paths that start at
 * `Table`, so the seat nodes must keep their names and their place directly under it.
 */
import { bottom, type NodeData, type Prefab, part, ref, top, use } from '../engine';
import { UIAdaptation } from '../host';
import { RowsView } from '../table/cards/fitOnTable';
import { SortedCardsView1 } from '../table/cards/ownHand';
import { OutCardsView as Plays } from '../table/plays/playedCards';
import { Place } from '../table/seats/interfaces';
import { TokenView } from '../table/seats/places';
import { BesideCards } from '../table/turns/seatTips';
import { ActiveWith, Easings, enumEasing, ScaleAnimView } from '../toolkit';
import { CardCountAnimView, CardCountView } from './cardsLeft';
import { CountDownView } from './countdown';
import { ReachTipView } from './moneyThreshold';
import { PlayerView } from './nameAndAvatar';
import { PlayerCardsViewDrag_Sorted } from './ownHand';
import { OutCardsView, OwnOutCardsView, OwnShowCardsView, ShowCardsView } from './playedCards';
import { OwnOperationTipView, UserOperationTipView } from './seatTips';
import { UserOperationView } from './turnButtons';

/**
 * Both the played cards and the shown cards of the own seat receive the hand through this path, so
 * it has to follow any renaming of `SelfTokenView` or the hand prefab.
 */
const hand = 'Table/SelfTokenView/PlayerCardsViewDrag_Sorted';
const bidButtons = 'Table/SelfTokenView/UserOperationView/View/UserOperation/MasterOperations/View';
/**
 * The value of `Place` is the index into the array: 0 gives `CardsTypeView_self`, 1 gives
 * `CardsTypeView_R` and 2 gives `CardsTypeView_L`. The array has to change together with the enum.
 */
const captions = (id: Place) => `Table/RuleEffect/CardsTypeView_${['self', 'R', 'L'][id]}`;

/**
 * Keeps a node at `x` and `y`, beside a seat's played cards, while those cards are on the table.
 */
const besideCards = (seat: string, x: number, y: number): NodeData => ({
  with: [part(BesideCards, { cards: ref(`Table/${seat}/OutCardsView`, Plays), place: { x, y } })],
});

/** Another player's seat. `inward` is 1 on the left side of the table and -1 on the right side. */
export const neighbour = (id: Place, inward: number, panel: Prefab): NodeData => {
  // Mirrors only the horizontal offset. For example, `at(130, -58)` gives x = 130 on the left side
  // and x = -130 on the right side, with y = -58 on both.
  const at = (x: number, y: number) => ({ pos: [x * inward, y] as const });
  // The horizontal anchor is 0 when `inward` is 1 and 1 when it is -1, so the cards extend from
  // their outer edge towards the middle of the table on both sides.
  const rows = { at: { Cards: { ...at(-80, -112), anchor: [0.5 - 0.5 * inward, 1] as const } } };
  // `besideCards` takes its x as it is, so the `Master` tip has to multiply 186 by `inward`
  // itself, while `EmptyCard` gets the same mirroring through `at`.
  return {
    name: `TokenView${id}`,
    pos: [-450 * inward, bottom(1430, 0.8)],
    with: [part(TokenView, { id }), part(UIAdaptation)],
    children: [
      panel,
      use(CardCountView, { ...at(130, -58), scale: 1.2 }),
      use(CountDownView, at(276, -56)),
      use(OutCardsView, { ...rows, with: [part(Plays, { caption: ref(captions(id)) })] }),
      use(ShowCardsView, rows),
      use(UserOperationTipView, {
        ...at(64, -200),
        at: { Master: besideCards(`TokenView${id}`, 186 * inward, 146), EmptyCard: at(186, 146) },
      }),
      use(CardCountAnimView, at(204, -54)),
      use(ReachTipView, { ...at(0, 16), scale: 0.75 }), // below the gain
    ],
  };
};

/**
 * The bidding buttons belong to `UserOperationView`, not to the hand, so the three `ScaleAnimView`
 * parts on the hand's `AnimView` reach them by full path: `MasterOperation`, `MasterOperation-001`
 * and `MasterOperation-002`.
 */
export const ownSeat: NodeData = {
  name: 'SelfTokenView',
  fill: true,
  with: [part(TokenView, { id: Place.Own })],
  children: [
    use(PlayerView, { pos: [-450, top(130)] }),
    use(CardCountView, { pos: [-480, bottom(715, 0.125)] }),
    use(CountDownView, { pos: [0, bottom(825, 0.125)] }),
    use(OwnOperationTipView, {
      pos: [0, bottom(760, 0.25)],
      at: {
        Master: besideCards('SelfTokenView', 0, 215),
        EmptyCard: { pos: [0, bottom(-470, -0.125)] }, // at the position of the hand
      },
    }),
    use(CardCountAnimView, { pos: [-480, bottom(790, 0.125)] }),
    use(ReachTipView, { pos: [-250, bottom(815, 0.125)] }),
    use(PlayerCardsViewDrag_Sorted, {
      at: {
        // Shows the bidding buttons when the last card has been dealt.
        AnimView: {
          with: [
            ...['', '-001', '-002'].map(suffix =>
              part(ScaleAnimView, {
                animNode: ref(`${bidButtons}/MasterOperation${suffix}/Button`),
                startScale: { x: 0, y: 0 },
                animTime: 0.2,
              }),
            ),
            part(Easings, { easing: enumEasing.backOut }),
          ],
        },
      },
    }),
    use(OwnOutCardsView, {
      pos: [0, bottom(915, 0.25)],
      with: [part(Plays, { hand: ref(hand, SortedCardsView1), caption: ref(captions(Place.Own)) })],
    }),
    use(OwnShowCardsView, {
      pos: [0, bottom(850, 0.125)],
      with: [part(RowsView, { hand: ref(hand, SortedCardsView1) })],
    }),
    use(UserOperationView, {
      with: [
        part(ActiveWith, {
          targetNode: ref('Table/SelfTokenView/UserOperationTipView/EmptyCard'),
          operateNode: ref('Table/SelfTokenView/UserOperationView/View'),
          isInverse: true,
        }),
      ],
    }),
  ],
};
