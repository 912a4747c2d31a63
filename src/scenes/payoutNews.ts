/*
 * Builds the withdrawal banner as a node tree. The `Banner` component on the root receives the
 * four text labels and the avatar sprite by path, so a renamed node needs the same change in its
 * `ref`. `View` starts inactive, and the steps under `AnimView` act on it: it scales up from 0.7
 * within 0.25 seconds, and after a delay `Leave` shrinks it to nothing. The delay of 2.85 seconds
 * plus the 0.15 of the shrinking gives 3, the `delayTime` of `ActiveAnimView`, so change these
 * three numbers together.
 */
import { hex, Label, MaskShape, type NodeData, part, prefab, ref, Sprite, Stack, top, use } from '../engine';
import { WithdrawBarrageView as Banner, BannerBlock, WithdrawBarrage } from '../hall/withdrawal/payoutNews';
import { UIAdaptation } from '../host';
import {
  ActiveAnimView,
  AnimViewGroup,
  Delay,
  Easings,
  enumEasing,
  HideBehindWindows,
  ScaleAnimView,
} from '../toolkit';
import { avatar } from './nameAndAvatar';
import { image } from './shared';
import { white } from './textStyles';

/**
 * The anchor is at the left edge, so a row grows to the right when its texts change. `Lines` is
 * 640 wide, which puts its left edge at -320; rows start at -315, just inside the mask.
 */
const line = (name: string, y: number, gap: number, children: readonly NodeData[]): NodeData => ({
  name,
  pos: [-315, y],
  anchor: [0, 0.5],
  with: [part(Stack, { gap })],
  children,
});

/**
 * A name does two things: it lets a `ref` find the label, and it turns the text yellow instead of
 * white. Sizes above 30 are bold, so the default 32 is bold while 26 and 24 are not.
 */
const label = (text: string, name?: string, fontSize = 32, maxWidth = 0): NodeData => ({
  name,
  with: [
    part(Label, { text, fontSize, bold: fontSize > 30, color: name ? hex('#ffe45c') : white, maxWidth }),
  ],
});

/** A banner that briefly announces a withdrawal. */
export const WithdrawBarrageView = prefab({
  name: 'WithdrawBarrageView',
  pos: [27, top(115)], // between the avatar and the settings button
  with: [
    part(Banner, {
      strTxt: ref('View/Lines/News/strTxt', Label),
      moneyTxt: ref('View/Lines/News/moneyTxt', Label),
      headIcon: ref('View/Head/Round/headImg', Sprite),
      descTxt: ref('View/Lines/More/descTxt', Label),
      dateTxt: ref('View/Lines/More/dateTxt', Label),
    }),
    part(WithdrawBarrage),
    part(UIAdaptation),
    part(HideBehindWindows),
    part(AnimViewGroup, { animParentNode: ref('AnimView') }),
  ],
  children: [
    image('ui/tip', {
      name: 'View',
      active: false,
      size: [770, 116],
      with: [part(BannerBlock)],
      children: [
        use(prefab(avatar('Head')), { pos: [-328, 0], scale: 0.58 }),
        {
          name: 'Lines',
          pos: [47, 0],
          size: [640, 104],
          with: [part(MaskShape)],
          children: [
            line('News', 21, 6, [
              label('恭喜'),
              label('', 'strTxt', 32, 256), // leaves room for the amount
              label('红包提现'),
              label('', 'moneyTxt'),
              label('元!'),
            ]),
            line('More', -27, 20, [label('', 'descTxt', 26), label('2022年10月20日', 'dateTxt', 24)]),
          ],
        },
      ],
    }),
    {
      name: 'AnimView',
      with: [
        part(ActiveAnimView, { animNode: ref('View'), delayTime: 3 }),
        part(ScaleAnimView, { animNode: ref('View'), startScale: { x: 0.7, y: 0.7 }, animTime: 0.25 }),
        part(Easings, { easing: enumEasing.backOut }),
        part(Delay, { animParentNode: ref('Leave'), delayTime: 2.85 }),
      ],
    },
    {
      name: 'Leave',
      with: [
        part(ScaleAnimView, {
          animNode: ref('View'),
          startScale: { x: 1, y: 1 },
          endScale: { x: 0, y: 0 },
          animTime: 0.15,
        }),
      ],
    },
  ],
});
