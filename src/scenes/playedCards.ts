import { type Fields, type Prefab, part, prefab, ref, use } from '../engine';
import { CardsMasterView, MasterViewJoinIn } from '../table/bidding/landlordMarks';
import { ShowCardsIoin } from '../table/cards/cardLists';
import { RowsView } from '../table/cards/fitOnTable';
import { Glide } from '../table/cards/glide';
import { OutCardsView as Plays } from '../table/plays/playedCards';
import { Easings, enumEasing, HideBehindWindows, ScaleAnimView } from '../toolkit';
import { badge, badgeView, Card, face, faceView, size } from './cards';

/** A card of the own hand on its way to the table. */
const FlyingCard = prefab({
  name: 'Card',
  size,
  with: [faceView('Soft/'), ...badgeView('Soft/MasterView')],
  children: [
    {
      name: 'Soft',
      with: [part(Glide, { timeConstant: 0.05, once: true })],
      children: [...face('Soft/'), badge],
    },
  ],
});

/** However many cards there are, ranks and suits stay in sight. */
const lines = { cardSpacing: 68, rowSpacing: 120, maxRows: 4, captionWidth: 320, fadeTime: 0.1 };

/** Rows that grow out of the node's place. */
const rows = (name: string, kind: new () => RowsView, item: Prefab, room: Fields<RowsView>, from: number) =>
  prefab({
    name,
    with: [
      part(kind, { itemPrefab: item, itemParent: ref('Cards'), ...lines, ...room }),
      part(ScaleAnimView, { animNode: ref('.'), startScale: { x: from, y: from }, animTime: 0.2 }),
      part(Easings, { easing: enumEasing.backOut }),
    ],
    children: [{ name: 'Cards', anchor: [0.5, 1] }],
  });

/** The latest play of a seat, with the landlord's badge. */
const outCards = (item: Prefab, room: Fields<RowsView>, from: number) =>
  prefab(
    use(rows('OutCardsView', Plays, item, room, from), {
      with: [part(CardsMasterView, { cards: ref('.', Plays) }), part(MasterViewJoinIn)],
    }),
  );

/** The hand that it still held at the end; the result does not lie over it. */
const showCards = (item: Prefab, room: Fields<RowsView>, from: number) =>
  prefab(
    use(rows('ShowCardsView', RowsView, item, room, from), {
      with: [part(ShowCardsIoin), part(HideBehindWindows)],
    }),
  );

const WIDTH = 524;
export const OutCardsView = outCards(Card, { maxWidth: WIDTH, minY: 960, reservedRows: 2 }, 0.1);
export const ShowCardsView = showCards(Card, { maxWidth: WIDTH, minY: 860, reservedRows: 3 }, 0.1);

/** The own seat has the width of the table. */
const own = { maxWidth: 880, minY: 670 };
export const OwnOutCardsView = outCards(FlyingCard, own, 1.1);
export const OwnShowCardsView = showCards(FlyingCard, { maxWidth: 1000, minY: 460, reservedRows: 2 }, 1);
