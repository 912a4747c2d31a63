/*
 * Builds the withdrawal button, the progress bar towards the next withdrawal and the banner with
 * withdrawal news. Parts on the outer nodes reach their labels and images through `ref` paths such
 * as 'View/Lines/News/strTxt', so node names and nesting belong to the wiring: whoever renames or
 * moves a node must change the path too. In both the progress bar and the banner, `View` starts
 * inactive. In the banner, `AnimView` scales it in over 0.25 and hands over to `Leave` after 2.85.
 * The shrinking there takes 0.15, and 2.85 + 0.15 = 3 equals the `delayTime` of `ActiveAnimView`,
 * so these three numbers have to change together.
 */
import {
  Button,
  hex,
  Label,
  MaskShape,
  type NodeData,
  part,
  prefab,
  ref,
  Sprite,
  Stack,
  top,
  use,
} from '../engine';
import { OpenExtractBtnComp } from '../hall/withdrawal/entryButton';
import { WithdrawBarrageView as Banner, WithdrawBarrage } from '../hall/withdrawal/payoutNews';
import { WithdrawProcessView } from '../hall/withdrawal/progress';
import { UIAdaptation } from '../host';
import {
  ActivableView,
  ActiveAnimView,
  AnimViewGroup,
  Behind,
  Delay,
  Easings,
  enumEasing,
  ProcessView,
  ScaleAnimView,
} from '../toolkit';
import { button } from './buttons';
import { gold, white } from './letters';
import { head } from './players';
import { bar, image } from './shared';
import { shine } from './shine';

/** Leads to the withdrawal page, with its first tier chosen. */
export const withdrawalButton = (name: string, more: NodeData) =>
  prefab(
    button(name, 'teal', '提现', {
      ...more,
      with: [part(Button), part(OpenExtractBtnComp, { openBtn: ref('.', Button), extractBtnId: 1 })],
    }),
  );

/** Beside the own money. */
export const OpenExtraBtn = prefab({
  name: 'OpenExtraBtn',
  children: [withdrawalButton('Button', { size: [130, 76], children: [shine([130, 76])] })],
});

/**
 * The name does two jobs. It makes the label reachable for the `ref` paths of
 * `WithdrawProcessView`, and it selects gold instead of white, so that the two amounts stand out
 * from the fixed words around them. A fixed word that gets a name therefore changes its colour as
 * well.
 */
const word = (text: string, name?: string): NodeData => ({
  name,
  with: [part(Label, { text, fontSize: 26, color: name ? gold : white })],
});

/** How far the next withdrawal is, under the own money. */
export const WithdrawProcess = prefab({
  name: 'WithdrawProcess',
  pos: [-125, top(215)],
  size: [450, 70],
  with: [
    part(WithdrawProcessView, {
      laxtTxt: ref('View/popTip/laxtTxt', Label),
      targetTxt: ref('View/popTip/targetTxt', Label),
      canWithDrawTip: ref('View/bar/canWithDrawTip'),
      popTip: ref('View/popTip'),
    }),
    part(ActivableView, { viewNode: ref('View') }),
    part(UIAdaptation),
  ],
  children: [
    {
      name: 'View',
      active: false,
      children: [
        prefab(
          bar({
            name: 'bar',
            pos: [0, 17],
            size: [430, 36],
            with: [
              part(ProcessView, { percentImg: ref('Fill', Sprite), percentTxt: ref('percentTxt', Label) }),
            ],
            children: [
              {
                name: 'percentTxt',
                with: [
                  part(Label, {
                    text: '100%',
                    fontSize: 24,
                    outline: { color: hex('#5e2a08', 200), width: 3 },
                  }),
                ],
              },
              image('ui/check/tick', { name: 'canWithDrawTip', active: false, pos: [190, 0], scale: 0.6 }),
            ],
          }),
        ),
        {
          name: 'popTip',
          pos: [0, -20],
          with: [part(Stack, { gap: 2 })],
          children: [word('再赚'), word('558.15元', 'laxtTxt'), word('提现'), word('300元', 'targetTxt')],
        },
      ],
    },
  ],
});

/**
 * A row of the banner. The anchor at the left edge keeps the start of the row at x = -380, so
 * longer texts make it grow to the right only. The rows lie inside `Lines`, which has a
 * `MaskShape` and is 780 wide, so that is the room a long text has. `gap` is the space that the
 * `Stack` leaves between the labels.
 */
const line = (name: string, y: number, gap: number, children: readonly NodeData[]): NodeData => ({
  name,
  pos: [-380, y],
  anchor: [0, 0.5],
  with: [part(Stack, { gap })],
  children,
});

/**
 * A named label is one that the `Banner` part refers to, and it is yellow; the fixed words have no
 * name and are white. The font size also decides the weight: the default of 34 is above 30 and
 * gives bold text in the upper row, while 26 and 24 give normal text in the lower row.
 */
const said = (text: string, name?: string, fontSize = 34): NodeData => ({
  name,
  with: [part(Label, { text, fontSize, bold: fontSize > 30, color: name ? hex('#ffe45c') : white })],
});

/** Good news about somebody, for a moment; touches go through. */
export const WithdrawBarrageView = prefab({
  name: 'WithdrawBarrageView',
  pos: [0, top(112)],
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
    part(Behind),
    part(AnimViewGroup, { animParentNode: ref('AnimView') }),
  ],
  children: [
    image('ui/tip', {
      name: 'View',
      active: false,
      size: [920, 116],
      children: [
        use(prefab(head('Head')), { pos: [-400, 0], scale: 0.58 }),
        {
          name: 'Lines',
          pos: [50, 0],
          size: [780, 104],
          with: [part(MaskShape)],
          children: [
            line('News', 21, 6, [
              said('恭喜'),
              said('', 'strTxt'),
              said('红包提现'),
              said('', 'moneyTxt'),
              said('元!'),
            ]),
            line('More', -27, 20, [said('', 'descTxt', 26), said('2022年10月20日', 'dateTxt', 24)]),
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
