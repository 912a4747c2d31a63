import { Label, part, prefab, ref } from '../engine';
import { WithDrawTipView as SeatTip } from '../hall/withdrawal/seatTotals';
import { image } from './shared';
import { white } from './textStyles';

/** The total amount that a player has withdrawn. */
export const WithDrawTipView = prefab({
  name: 'WithDrawTipView',
  with: [part(SeatTip, { moneyTxt: ref('View/moneyTxt', Label), showNode: ref('View') })],
  children: [
    image('ui/button/red', {
      name: 'View',
      active: false,
      size: [128, 36],
      children: [
        {
          name: 'moneyTxt',
          pos: [0, 2],
          with: [part(Label, { text: '已提300', fontSize: 22, color: white, maxWidth: 108 })],
        },
      ],
    }),
  ],
});
