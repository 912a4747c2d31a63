import { type Component, hex, Label, type NodeData, part, prefab, ref, use } from '../engine';
import { Place, Result } from '../table/seats/interfaces';
import { GoldTipJoin, GoldTipView as Tip } from '../table/seats/moneyTips';
import { TokenView } from '../table/seats/places';
import { ActiveAnimView, AnimViewGroup, Easings, enumEasing, MoveToTargetAnimView } from '../toolkit';
import { stateView } from './shared';

const amount = (name: string, colour: string, rim: string, text: string): NodeData => ({
  name,
  with: [
    part(Label, {
      text,
      fontSize: 56,
      font: 'title',
      color: hex(colour),
      outline: { color: hex(rim), width: 8 },
      maxWidth: 260,
    }),
  ],
});

export const win = (text = '') => amount('goldTxt_win', '#ffe45c', '#a3260d', text);
export const loss = (text = '') => amount('goldTxt_loss', '#d3e6f5', '#2c4a66', text);

/** Shows an amount of money. The text appears, moves up and disappears. */
export const moneyTip = (name: string, join: new () => Component) =>
  prefab({
    name,
    with: [
      part(Tip, { goldTxts: [ref('View/goldTxt_win', Label), ref('View/goldTxt_loss', Label)] }),
      part(AnimViewGroup, { animParentNode: ref('AnimView') }),
      stateView({ [Result.Win]: 'View/goldTxt_win', [Result.Loss]: 'View/goldTxt_loss' }),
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

/** Shows what a seat has won or lost in a round. */
export const GoldTipView = moneyTip('GoldTipView', GoldTipJoin);

const large = part(Label, { fontSize: 100, maxWidth: 1000 });

/** Shows what the player has won or lost in a round, in large text. */
export const SelfGoldTipView = prefab({
  name: 'SelfGoldTipView',
  pos: [0, -340], // below the flying coins, which start in the middle of the screen
  with: [part(TokenView, { id: Place.Own })],
  children: [
    use(GoldTipView, {
      at: { 'View/goldTxt_win': { with: [large] }, 'View/goldTxt_loss': { with: [large] } },
    }),
  ],
});
