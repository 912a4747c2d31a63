import { type NodeData, part, prefab, ref, Stack } from '../engine';
import { CardsMasterView, MasterViewJoinIn } from '../table/bidding/landlordMarks';
import { CardsView, ShowCardsIoin } from '../table/cards/cardLists';
import { OutCardsView as Plays } from '../table/plays/playedCards';
import { Easings, enumEasing, ScaleAnimView } from '../toolkit';
import { Card } from './cards';

const SCALE = 0.5;

/** Rows of overlapping cards that hang down from the first one. */
const rows = (perLine: number, gap: number): NodeData => ({
  name: 'Cards',
  pos: [0, 67],
  anchor: [0.5, 1],
  scale: SCALE,
  with: [part(Stack, { perLine, gap, lineGap: -120 })],
});

const outCards = (perLine: number, gap: number) =>
  prefab({
    name: 'OutCardsView',
    with: [
      part(Plays, { itemPrefab: Card, itemParent: ref('Cards') }),
      part(ScaleAnimView, {
        animNode: ref('Cards'),
        startScale: { x: 0.1, y: 0.1 },
        endScale: { x: SCALE, y: SCALE },
        animTime: 0.25,
      }),
      part(Easings, { easing: enumEasing.backOut }),
      part(CardsMasterView, { cards: ref('.', Plays) }),
      part(MasterViewJoinIn),
    ],
    children: [rows(perLine, gap)],
  });

const showCards = (perLine: number, gap: number) =>
  prefab({
    name: 'ShowCardsView',
    with: [part(CardsView, { itemPrefab: Card, itemParent: ref('Cards') }), part(ShowCardsIoin)],
    children: [rows(perLine, gap)],
  });

/** The latest play of a neighbour, and the hand that he still held at the end. */
export const OutCardsView = outCards(8, -124);
export const ShowCardsView = showCards(8, -124);

/** The same for the own seat, which has more room. */
export const OwnOutCardsView = outCards(10, -108);
export const OwnShowCardsView = showCards(10, -108);
