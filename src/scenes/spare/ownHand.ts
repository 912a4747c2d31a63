// Unused: shows the player's hand in two straight rows.

import { bottom, type NodeData, part, ref, Stack } from '../../engine';
import { SortedCardsView } from '../../table/cards/spare/straightHand';
import { FINAL_GAP, fields, hand } from '../ownHand';

const straight: readonly NodeData[] = [
  { name: 'Row0', pos: [0, bottom(400)], with: [part(Stack, { gap: FINAL_GAP })] },
  { name: 'Row1', pos: [0, bottom(250)], with: [part(Stack, { gap: FINAL_GAP })] },
];

/** A hand whose cards already have their final spacing during the deal. */
export const PlayerCardsViewDrag = hand('PlayerCardsViewDrag', part(SortedCardsView, fields), straight);

/** A hand whose cards are close together during the deal and spread out afterwards. */
export const PlayerCardsViewDrag_Animed = hand(
  'PlayerCardsViewDrag_Animed',
  part(SortedCardsView, fields),
  straight,
  [ref('Rows/Row0', Stack), ref('Rows/Row1', Stack)],
);
