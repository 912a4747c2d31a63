// Unused: shows, directly after a bomb, what a seat has gained or lost.

import { bottom, hex, Label, type NodeData, part, prefab, ref } from '../../engine';
import { Place } from '../../table/seats/interfaces';
import { GoldTipView as Tip } from '../../table/seats/moneyTips';
import { TokenView } from '../../table/seats/places';
import { BoomFinishJoin, BoomTipMasterView, Loser } from '../../table/seats/spare/bombFinish';
import { ActiveAnimView, StateView } from '../../toolkit';
import { loss, moneyTip, win } from '../moneyTips';
import { image, stateView } from '../shared';

/** Shows what a seat has won or lost through a bomb. */
export const PlayerBoomTipView = moneyTip('PlayerBoomTipView', BoomFinishJoin);

const frame = (name: string, colour: string): NodeData =>
  image('ui/strip', { name, size: [340, 90], color: hex(colour) });

/** Shows what the player has won or lost through a bomb, in large text in the middle of the screen. */
export const SelfBoomTipView = prefab({
  name: 'SelfBoomTipView',
  pos: [0, bottom(760)],
  with: [
    part(TokenView, { id: Place.Own }),
    part(Tip, { goldTxts: [ref('View/Win/goldTxt_win', Label), ref('View/Loss/goldTxt_loss', Label)] }),
    part(BoomFinishJoin),
    part(ActiveAnimView, { animNode: ref('View') }),
    part(BoomTipMasterView, { lossState: ref('View/Loss/tipBG', StateView) }),
  ],
  children: [
    {
      name: 'View',
      active: false,
      children: [
        { name: 'Win', children: [win('1.00元')] },
        {
          name: 'Loss',
          children: [
            {
              name: 'tipBG',
              with: [
                stateView({
                  [Loser.Landlord]: 'View/Loss/tipBG/master',
                  [Loser.Farmer]: 'View/Loss/tipBG/normal',
                }),
              ],
              children: [frame('master', '#ff9a7a'), frame('normal', '#ffffff')],
            },
            loss('-1.00元'),
          ],
        },
      ],
    },
  ],
});
