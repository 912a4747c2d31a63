/*
 * Builds the withdrawal page as a full-screen window on top of `FadePopUpView`. Its content,
 * `ExtractViewNew`, is one long scrolling column of balance, conditions, withdraw button, tiers
 * and notice, stacked so that a change in the height of one part moves those below it. The tiers
 * are not listed here: `ExtractView` receives the `tier` prefab and the node to hold them. The
 * cover and the success message come after the column and so lie above it. The title, the close
 * button and `ExtractViewNew` share the component `belowNotch`, so all three keep the same margin.
 */
import {
  Button,
  bottom,
  type Clip,
  ClipPlayer,
  call,
  hex,
  Label,
  type NodeData,
  part,
  prefab,
  RichText,
  ref,
  ScrollArea,
  Sprite,
  Stack,
  TouchBlock,
  top,
  use,
} from '../engine';
import { LevelText } from '../hall/lobby/level';
import { ExtrectLogBtnComp } from '../hall/withdrawal/history';
import { ExtractViewPopUp } from '../hall/withdrawal/interfaces';
import { ExtractPageView } from '../hall/withdrawal/page';
import { ExtractInfoView, ExtractItemView, ExtractView } from '../hall/withdrawal/tiers';
import {
  ExtractScrollView,
  ExtractToastAutoClose,
  GetCashBtnComp,
  WithdrawalCover,
} from '../hall/withdrawal/withdraw';
import { SafeAreaToTop } from '../host';
import { ExclusiveFade, PopupOf, SpineOnEnablePlay, StateView, WindowFade } from '../toolkit';
import { button } from './buttons';
import { turn } from './motion';
import { avatar } from './nameAndAvatar';
import { everywhere } from './responsive';
import { image, paleBar } from './shared';
import { brown, caption, moneyStyle, paleBrown, red, white } from './textStyles';
import { FadePopUpView, fadeTimes } from './windows';

/** An amount in yuan. */
const amount = (name: string, fontSize: number, y: number): NodeData => ({
  name: 'Amount',
  pos: [0, y],
  with: [part(Stack, { gap: 4 })],
  children: [
    { name, with: [part(Label, { fontSize, bold: true, color: red, maxWidth: 240 })] },
    { pos: [0, -10], with: [part(Label, { text: '元', fontSize: 32, color: red })] },
  ],
});

/**
 * One amount that the player can choose. State 0 is the selected look and state 1 the other; each
 * has its own label, `amountTxt` and `amountTxt2`, so the amount has to be set on both. The single
 * `Button` on the root serves both looks. The badge for the limit is centred at y = 74 and 50
 * high, so it reaches 99 and sticks out 9 above the tier's upper edge at 90. The width matters to
 * the list: three tiers of 320 with two gaps of 20 fill its 1000 exactly, so another width needs a
 * new `perLine` or gap.
 */
const tier = prefab({
  name: 'tier',
  size: [320, 180],
  with: [
    part(Button),
    part(ExtractItemView, {
      amountTxt: ref('selected/Amount/amountTxt', Label),
      amountTxt2: ref('not/Amount/amountTxt2', Label),
      limitTxtBg: ref('limitTxtBg'),
      limitTxt: ref('limitTxtBg/limitTxt', Label),
      aniNode: ref('selected/aniNode'),
    }),
    part(StateView, { states: [ref('selected'), ref('not')] }),
  ],
  children: [
    image('ui/tier/on', {
      name: 'selected',
      size: [320, 180],
      children: [
        amount('amountTxt', 68, -6),
        image('ui/check/tick', { name: 'aniNode', pos: [124, -56], scale: 0.8 }),
      ],
    }),
    image('ui/tier/not', { name: 'not', size: [320, 180], children: [amount('amountTxt2', 60, -6)] }),
    image('ui/button/red', {
      name: 'limitTxtBg',
      pos: [-80, 74],
      size: [150, 50],
      children: [
        { name: 'limitTxt', pos: [0, 3], with: [part(Label, { fontSize: 26, color: white, maxWidth: 130 })] },
      ],
    }),
  ],
});

/** The player's avatar, id, level and balance. */
const header: NodeData = image('ui/panel', {
  name: 'header',
  size: [1022, 400],
  children: [
    use(prefab(avatar('Portrait')), {
      pos: [-390, 106],
      scale: 0.8,
      at: { 'Round/headImg': { name: 'head' } },
    }),
    {
      name: 'IdLab',
      pos: [-304, 130],
      anchor: [0, 0.5],
      with: [part(Label, { text: 'ID: ', fontSize: 34, color: brown })],
    },
    image('ui/bar/fill', {
      name: 'level',
      pos: [-262, 80],
      size: [84, 40],
      children: [
        prefab({
          name: 'lab',
          with: [
            part(Label, { fontSize: 26, bold: true, color: brown }),
            part(LevelText, { lab: ref('.', Label) }),
          ],
        }),
      ],
    }),
    prefab(
      button('ExtrectLogBtn', 'teal', '提现记录', {
        pos: [330, 112],
        size: [270, 84],
        with: [
          part(Button, { clicks: [call('.', ExtrectLogBtnComp, 'showLogHandler')] }),
          part(ExtrectLogBtnComp),
        ],
      }),
    ),
    {
      name: 'Title',
      pos: [0, 36],
      with: [part(Label, { text: '我的余额', fontSize: 32, color: paleBrown })],
    },
    {
      name: 'countLab',
      pos: [0, -50],
      with: [part(Label, { text: '元', ...moneyStyle(110), maxWidth: 940 })],
    },
    {
      name: 'Promise',
      pos: [0, -140],
      with: [part(Label, { text: '直接提现到微信 真实可靠无套路', fontSize: 30, color: paleBrown })],
    },
  ],
});

/** The conditions of the selected tier. */
const info: NodeData = image('ui/row', {
  name: 'info',
  size: [1000, 170],
  children: [
    { name: 'descTxt', pos: [0, 32], with: [part(RichText, { fontSize: 30, color: hex('#bd7e5c') })] },
    paleBar({ name: 'bar', pos: [0, -32], size: [880, 44] }),
  ],
});

/**
 * Being a prefab of its own makes '.' mean the button itself, so `GetCashBtnComp` gets the
 * `Button` on its own node. In a plain node like `info`, the same reference would count from the
 * root of `ExtractViewNew`.
 */
const ExtractButton = prefab(
  button('ExtractButton', 'orange', '提现到微信', {
    size: [802, 162],
    with: [part(Button), part(GetCashBtnComp, { getBtn: ref('.', Button) })],
  }),
);

/**
 * The explanation of withdrawals, with a small scroll area inside the scrolling page. The area is
 * 5.5 × 46 = 253 high, which shows five and a half lines, so a change of `lineHeight` must also
 * change the factor 46. Centred at -36, it spans from 90.5 down to -162.5 and stays within the
 * lower edge of the box at -173. The text wraps at 920, the width of the area, and hangs from its
 * top, so reading starts with the first line. `Scroll` is a prefab so that the reference to the
 * text can start there.
 */
const notice: NodeData = image('ui/row', {
  name: 'notice',
  size: [1000, 346],
  children: [
    { name: 'Title', pos: [0, 134], with: [part(Label, { text: '提现说明', fontSize: 36, color: brown })] },
    prefab({
      name: 'Scroll',
      pos: [0, -36],
      // Longer texts end in the middle of a line, so that players notice that they can scroll.
      size: [920, 5.5 * 46],
      with: [part(ScrollArea, { content: ref('descRichText') })],
      children: [
        {
          name: 'descRichText',
          anchor: [0.5, 1],
          with: [
            part(Label, {
              text: '1. 由于微信提现支付需要实名制，非实名用户账号无法支持提现，请务必将提现的微信号进行实名认证',
              fontSize: 30,
              lineHeight: 46,
              wrap: 920,
              align: 'left',
              color: paleBrown,
            }),
          ],
        },
      ],
    }),
  ],
});

/** The banknote wobbles when it appears. */
const pop: Clip = {
  length: 0.6,
  tracks: [turn('.', [0, 0, 'sineInOut'], [0.15, -14, 'sineInOut'], [0.35, 10, 'sineInOut'], [0.6, 0])],
};

/**
 * The message for a successful withdrawal, hidden until it is needed. `fadeOut` must come after
 * the spread of `fadeTimes`, or the usual 0.14 s would replace the 0.35 s; the fade-in keeps its
 * 0.16 s. `ExclusiveFade` also affects the siblings, here the scrolling column and the cover, so
 * moving the message to another parent changes what it hides. The banknote's clip is stored under
 * the key `animation`, and `SpineOnEnablePlay` asks for it by that name, so the two must change
 * together.
 */
const toast: NodeData = image('ui/panel', {
  name: 'toastNode',
  active: false,
  pos: [0, 120],
  size: [700, 560],
  with: [
    part(ExtractToastAutoClose, { from: 0.1, times: { grow: 0.3, stay: 3 } }),
    // A slow fade, so that a tap on the disappearing message does not hit the page behind it.
    part(ExclusiveFade, { ...fadeTimes, fadeOut: 0.35 }),
  ],
  children: [
    image('ui/glow', { name: 'Glow', pos: [0, 80], scale: 1.5 }),
    image('ui/icon/yen-banknote@280', {
      name: 'Prize',
      pos: [0, 80],
      with: [
        part(ClipPlayer, { clips: { animation: pop } }),
        part(SpineOnEnablePlay, { animtionName: 'animation' }),
      ],
    }),
    image('ui/word/提现成功@100', { name: 'Text', pos: [0, -160] }),
  ],
});

/** Moves the parts of the page below the notch. The title and the close button have a margin above them. */
const belowNotch = part(SafeAreaToTop, { margin: 66 });

/**
 * Name of the scrolling node and first step of the paths to its contents, kept in one place so
 * that they cannot drift apart. The node fills the page less 40 in width and 270 in height;
 * shifted down by 115, it leaves 250 free above for the title and 20 below.
 */
const list = 'extractScrollView';
/**
 * Path from the root of `ExtractViewNew` to the column that scrolls. The references to the tiers,
 * the conditions and the progress bar build on it, so renaming or nesting `view` or `content`
 * means changing it here too.
 */
const content = `${list}/view/content`;

/** The scrolling content of the withdrawal page. */
const ExtractViewNew = prefab({
  name: 'ExtractViewNew',
  fill: true,
  with: [
    part(ExtractPageView),
    part(ExtractView, {
      scrollId: 1,
      itemPrefab: tier,
      itemParent: ref(`${content}/ExtractScrollViewNew/contentscroll`),
    }),
    part(ExtractInfoView, {
      descTxt: ref(`${content}/info/descTxt`, RichText),
      bar: ref(`${content}/info/bar/Fill`, Sprite),
    }),
    part(ExtractScrollView, { scroll: ref(list, ScrollArea), toastNode: ref('toastNode') }),
    belowNotch,
  ],
  children: [
    {
      name: list,
      pos: [0, -115],
      fill: true,
      size: [-40, -270],
      with: [part(ScrollArea, { content: ref(content) })],
      children: [
        {
          name: 'view',
          fill: true,
          children: [
            {
              name: 'content',
              anchor: [0.5, 1],
              with: [part(Stack, { axis: 'y', gap: 20, hug: true })],
              children: [
                header,
                info,
                ExtractButton,
                {
                  // As tall as all tiers, because the whole page scrolls instead of this list.
                  name: 'ExtractScrollViewNew',
                  size: [1000, 0],
                  anchor: [0.5, 1],
                  with: [part(Stack, { axis: 'y', hug: true })],
                  children: [
                    {
                      name: 'contentscroll',
                      pos: [-500, 0],
                      anchor: [0, 1],
                      with: [part(Stack, { gap: 20, perLine: 3, lineGap: 20, hug: true })],
                    },
                  ],
                },
                notice,
              ],
            },
          ],
        },
      ],
    },
    {
      name: 'Cover',
      size: everywhere,
      with: [part(WithdrawalCover, { message: ref('toastNode', ExclusiveFade) })],
    },
    toast,
  ],
});

/** A row of ingots at the lower edge of the screen. Only screens that are taller than the page show it. */
const treasure = (row: number, count: number): NodeData[] =>
  Array.from({ length: count }, (_, i) =>
    image('ui/ingot', { pos: [230 * (i - (count - 1) / 2), bottom(70 * row)], scale: 1.6 }),
  );

/** The withdrawal page, which covers the whole screen. */
export const WithdrawalPage = prefab({
  name: 'ExtractViewPopUp',
  fill: true,
  children: [
    use(FadePopUpView, {
      name: 'PopUp',
      with: [part(PopupOf, { type: ExtractViewPopUp })],
      at: {
        View: { with: [part(WindowFade, { isPage: true })] },
        'View/Anim/Node': {
          fill: true,
          children: [
            image('ui/dot', {
              name: 'Background',
              size: everywhere,
              color: hex('#b5281c'),
              with: [part(TouchBlock)],
            }),
            image('ui/rays', { name: 'Rays', pos: [0, top(420)], scale: 2, opacity: 70 }),
            ...treasure(1, 4),
            ...treasure(0, 5),
            { name: 'Title', pos: [0, top(150)], with: [caption('红包提现', 76), belowNotch] },
            ExtractViewNew,
          ],
        },
        'View/Anim/CloseBtn': {
          pos: [390, top(125)],
          size: [200, 175],
          with: [part(Sprite, { picture: undefined }), belowNotch],
          // The finger of the guide points to this corner of the button.
          children: [image('ui/close', { name: 'Cross', pos: [40, -25] })],
        },
      },
    }),
  ],
});
