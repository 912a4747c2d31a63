import { ReachTipView as ReachTip } from '../table/seats/moneyThreshold';
import { briefEffect, pop } from './briefEffect';
import { image } from './shared';

/** Shown when a player's balance reaches 300 yuan. */
export const ReachTipView = briefEffect('ReachTipView', ReachTip, pop, [
  image('ui/glow', { scale: 0.6 }),
  image('ui/icon/money-bag@120', { pos: [0, 20] }),
  image('ui/word/满300元@44', { pos: [0, -50] }),
]);
