import { type Fields, type Prefab, part, prefab, ref, use } from '../engine';
import { CardsMasterView, MasterViewJoinIn } from '../table/bidding/landlordMarks';
import { ShowCardsIoin } from '../table/cards/cardLists';
import { RowsView } from '../table/cards/fitOnTable';
import { Glide } from '../table/cards/glide';
import { OutCardsView as Plays } from '../table/plays/playedCards';
import { Easings, enumEasing, HideBehindWindows, ScaleAnimView } from '../toolkit';
import { badge, badgeView, Card, face, faceView, size } from './cards';

/** A card that glides from the player's hand to the table. */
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

/** Layout of the rows. The spacing keeps the rank and the suit of every card visible. */
const spacing = { cardSpacing: 68, rowSpacing: 120, maxRows: 4, captionWidth: 320, fadeTime: 0.1 };

/** Rows of cards. Whenever the cards change, an animation scales the rows from `startScale` to 1. */
const rows = (
  name: string,
  kind: new () => RowsView,
  item: Prefab,
  limits: Fields<RowsView>,
  startScale: number,
  easing: enumEasing,
) =>
  prefab({
    name,
    with: [
      part(kind, { itemPrefab: item, itemParent: ref('Cards'), ...spacing, ...limits }),
      part(ScaleAnimView, {
        animNode: ref('.'),
        startScale: { x: startScale, y: startScale },
        animTime: 0.2,
      }),
      part(Easings, { easing }),
    ],
    children: [{ name: 'Cards', anchor: [0.5, 1] }],
  });

/** The latest play of a seat. */
const outCards = (item: Prefab, limits: Fields<RowsView>, startScale: number) =>
  prefab(
    use(rows('OutCardsView', Plays, item, limits, startScale, enumEasing.backOut), {
      with: [part(CardsMasterView, { cards: ref('.', Plays) }), part(MasterViewJoinIn)],
    }),
  );

/** The cards that a player still holds at the end of a round. */
const showCards = (item: Prefab, limits: Fields<RowsView>, startScale: number) =>
  prefab(
    // With the easing `backOut`, the cards of two seats would briefly overlap.
    use(rows('ShowCardsView', RowsView, item, limits, startScale, enumEasing.quadOut), {
      with: [part(ShowCardsIoin), part(HideBehindWindows)],
    }),
  );

const WIDTH = 524;
export const OutCardsView = outCards(Card, { maxWidth: WIDTH, minY: 960, reservedRows: 2 }, 0.1);
export const ShowCardsView = showCards(Card, { maxWidth: WIDTH, minY: 860, reservedRows: 3 }, 0.1);

const own = { maxWidth: 880, minY: 670 };
export const OwnOutCardsView = outCards(FlyingCard, own, 1.1);
export const OwnShowCardsView = showCards(FlyingCard, { maxWidth: 1000, minY: 460, reservedRows: 2 }, 1);
