/*
 * Builds the pop-up that announces a cash prize, with a picture, the amount between two fixed
 * lines of text, and a button to continue. `TurntableExtractView` sits on the node `PopUpView`,
 * receives the label for the amount and handles the click on the button. `ViewVaryBaseCom`
 * receives two pictures, of which the red envelope starts active and the banknote hidden. The
 * close button is not inside the content node, so its position does not include the shift of -60.
 */
import { Button, call, hex, Label, type NodeData, part, ref } from '../engine';
import { ViewVaryBaseCom } from '../hall/lobby/appearance';
import { CloseInRound } from '../hall/rewards/closeInRound';
import { TurntableExtractPop } from '../hall/wheel/interfaces';
import { TurntableExtractView } from '../hall/wheel/paidOut';
import { PopupOf } from '../toolkit';
import { button } from './buttons';
import { image } from './shared';
import { brown, red } from './textStyles';
import { contentPath, fadePopUp, panel } from './windows';

/**
 * A fixed line of text, centred at the height `y`. The two lines, at 30 and -170, leave room
 * between them for the large amount at -64.
 */
const line = (name: string, text: string, y: number): NodeData => ({
  name,
  pos: [0, y],
  with: [part(Label, { text, fontSize: 38, color: brown })],
});

/** Tells the player that a prize from the wheel was paid directly to the player's WeChat account. */
export const TurntableExtract = fadePopUp('TurntableExtract', {
  with: [
    part(PopupOf, { type: TurntableExtractPop }),
    part(TurntableExtractView, { extractLabel: ref(`${contentPath}/extractLabel`, Label) }),
  ],
  node: {
    pos: [0, -60],
    with: [part(CloseInRound)],
    children: [
      panel(800, 900, '自动提现'),
      {
        name: 'itemStates',
        pos: [0, 210],
        with: [
          part(ViewVaryBaseCom, {
            ndList: [ref(`${contentPath}/itemStates/state0`), ref(`${contentPath}/itemStates/state1`)],
          }),
        ],
        children: [
          { name: 'state0', children: [image('ui/icon/red-envelope@260')] },
          { name: 'state1', active: false, children: [image('ui/icon/yen-banknote@280')] },
        ],
      },
      line('First', '恭喜您抽中现金', 30),
      {
        name: 'extractLabel',
        pos: [0, -64],
        with: [
          part(Label, {
            text: '0.3元',
            fontSize: 110,
            font: 'title',
            color: red,
            outline: { color: hex('#fff3dc'), width: 6 },
            maxWidth: 680,
          }),
        ],
      },
      line('Second', '已打款到微信', -170),
      button('continueBtn', 'orange', '继续', {
        pos: [0, -310],
        size: [420, 130],
        with: [part(Button, { clicks: [call('PopUpView', TurntableExtractView, 'continueHandler')] })],
      }),
    ],
  },
  close: { pos: [380, 330] },
});
