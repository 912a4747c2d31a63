import { bottom, type Component, hex, Label, type NodeData, part, prefab, ref } from '../engine';
import { BoomFinishJoin, BoomTipMasterView, Loser } from '../table/seats/bombTips';
import { Place, Result } from '../table/seats/interfaces';
import { GoldTipJoin, GoldTipView as Tip } from '../table/seats/moneyTips';
import { TokenView } from '../table/seats/places';
import {
  ActiveAnimView,
  AnimViewGroup,
  Easings,
  enumEasing,
  MoveToTargetAnimView,
  StateView,
} from '../toolkit';
import { image, looks } from './shared';

const amount = (name: string, colour: string, rim: string, text: string): NodeData => ({
  name,
  with: [
    part(Label, {
      text,
      fontSize: 56,
      font: 'title',
      color: hex(colour),
      outline: { color: hex(rim), width: 8 },
    }),
  ],
});

const win = (text = '') => amount('goldTxt_win', '#ffe45c', '#a3260d', text);
const loss = (text = '') => amount('goldTxt_loss', '#d3e6f5', '#2c4a66', text);

/** An amount that appears, rises and vanishes. */
const moneyTip = (name: string, join: new () => Component) =>
  prefab({
    name,
    with: [
      part(Tip, { goldTxts: [ref('View/goldTxt_win', Label), ref('View/goldTxt_loss', Label)] }),
      part(AnimViewGroup, { animParentNode: ref('AnimView') }),
      looks({ [Result.Win]: 'View/goldTxt_win', [Result.Loss]: 'View/goldTxt_loss' }),
      part(join),
    ],
    children: [
      { name: 'View', active: false, children: [win(), loss()] },
      {
        name: 'AnimView',
        children: [
          {
            name: 'Move',
            with: [
              part(MoveToTargetAnimView, { animNode: ref('View'), target: ref('To') }),
              part(Easings, { easing: enumEasing.backOut }),
            ],
          },
          { name: 'Active', with: [part(ActiveAnimView, { animNode: ref('View'), delayTime: 1.4 })] },
        ],
      },
      { name: 'To', pos: [0, 110] },
    ],
  });

/** What a seat has won or lost. */
export const GoldTipView = moneyTip('GoldTipView', GoldTipJoin);
/** What a bomb has brought it or cost it. */
export const PlayerBoomTipView = moneyTip('PlayerBoomTipView', BoomFinishJoin);

/** The same for the own seat, in the middle of the screen. */
export const SelfGoldTipView = prefab({
  name: 'SelfGoldTipView',
  pos: [0, bottom(760)],
  with: [part(TokenView, { id: Place.Own })],
  children: [GoldTipView],
});

const frame = (name: string, colour: string): NodeData =>
  image('ui/strip', { name, size: [340, 90], color: hex(colour) });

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
                looks({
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
