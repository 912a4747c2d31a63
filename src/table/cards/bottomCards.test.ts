/*
 * Checks how the bottom cards merge into the landlord's hand.
 */
import { expect, test } from 'vitest';
import { cards, faces } from '../../../tests/cards';
import '../../registration';
import { objectMgr } from '../../framework';
import { Place } from '../seats/interfaces';
import { ICardsBus, ICardsSelectModel, ILastCardBus, IMasterCardsBus } from './interfaces';

test('the landlord gets only those bottom cards that the hand does not contain yet', () => {
  objectMgr.Single(ICardsBus).Process({ id: Place.Own, cards: cards('3♠5♥5♠') });
  objectMgr.Single(ILastCardBus).UpdateLastCard({ id: Place.BottomCards, cards: cards('5♠5♣J♦') });
  objectMgr.Single(IMasterCardsBus).Process({ id: Place.Own });
  // 5♠ is in both lists and is added once, while 5♣ differs in suit and counts as new, so three
  // cards plus two give five, from high to low.
  expect(faces(objectMgr.Single(ICardsSelectModel).ownCards)).toBe('J5553');
});
