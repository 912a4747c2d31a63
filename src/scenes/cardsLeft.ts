/*
 * Builds two prefabs for a seat: a card picture with the remaining count over it, under one View
 * node that the count component holds, and a police light that throbs through briefEffect.
 */
import { type Clip, Label, part, prefab, ref } from '../engine';
import { CardCountView as CardsLeft, CardCountAnimView as CardsWarning } from '../table/seats/cardsLeft';
import { HideOnLoad } from '../toolkit';
import { briefEffect } from './briefEffect';
import { every, grow } from './motion';
import { image } from './shared';
import { moneyStyle } from './textStyles';

/**
 * Seven scales 0.25 seconds apart take 6 × 0.25 = 1.5 seconds, the clip length. The last value is
 * 1, so the light ends at its normal size.
 */
const throb: Clip = {
  length: 1.5,
  tracks: [grow('.', ...every(0.25, [1, 1.25, 1, 1.25, 1, 1.25, 1], 'sineInOut'))],
};

/** The number of cards that a seat holds. */
export const CardCountView = prefab({
  name: 'CardCountView',
  with: [part(CardsLeft, { viewNode: ref('View'), countTxt: ref('View/countTxt', Label) }), part(HideOnLoad)],
  children: [
    {
      name: 'View',
      children: [
        image('cards/count', { name: 'bg', size: [56, 76] }),
        { name: 'countTxt', with: [part(Label, { text: '17', ...moneyStyle(38) })] },
      ],
    },
  ],
});

export const CardCountAnimView = briefEffect('CardCountAnimView', CardsWarning, throb, [
  image('ui/icon/police-car-light@72'),
]);
