/*
 * Lays out the home panel and connects its nodes to the components that fill and animate them.
 * `HomeView` sits on the outer node and receives `View`, which holds everything visible; the
 * canvas refers to the same `View` by path to decide when parts of the table appear. The slides
 * are in the sibling `AnimView`: the money view comes from 90 units above and the scenery from 90
 * below, in 0.4 seconds, while `View` fades in over 0.3. The reused gold strip grows from 210 to
 * 284 units, and its icon and text move left to make room for the extra button.
 */
import { Button, bottom, Label, type NodeData, part, prefab, ref, Sprite, Stack, top, use } from '../engine';
import { LobbyMoneyView, LobbyView } from '../hall/lobby/nameAndMoney';
import { BStartGameEvent } from '../hall/reports/analytics';
import { GoldViewJoinIn } from '../hall/rewards/goldView';
import { UIAdaptation } from '../host';
import { HomeView } from '../table/round/home';
import { StartGameBtn } from '../table/round/start';
import {
  ActiveWith,
  AnimViewGroup,
  Easings,
  enumEasing,
  Fade,
  HideBehindWindows,
  MoveToAnimView,
  OperationView,
  PlayOnEnable,
} from '../toolkit';
import { lotteryBtn, TaskGameEntryBtn } from './entryButtons';
import { GoldView } from './goldView';
import { Welcome } from './homeScenery';
import { barragePanel, rollListPanel } from './marquees';
import { avatar } from './nameAndAvatar';
import { image } from './shared';
import { shine } from './shine';
import { caption, gold, moneyStyle, white } from './textStyles';
import { fadeTimes } from './windows';
import { OpenExtraBtn, withdrawalButton } from './withdrawalButton';

/**
 * The picture, name and level share one column, 450 units left of the centre, at 130, 236 and 274
 * units from the top of the screen. Both labels start without text, because `LobbyView` in
 * `HomeMoneyView` receives them. It finds them by path, so the names of this node and its children
 * must match those paths.
 */
const header: NodeData = {
  name: 'header',
  fill: true,
  with: [part(UIAdaptation)],
  children: [
    avatar('Head', { pos: [-450, top(130)] }),
    { name: 'nameTxt', pos: [-450, top(236)], with: [part(Label, { fontSize: 28, color: white })] },
    { name: 'lvTxt', pos: [-450, top(274)], with: [part(Label, { fontSize: 26, color: gold })] },
  ],
};

/** The player's balance, with a hint about the next withdrawal. */
const card: NodeData = image('ui/board', {
  name: 'card',
  pos: [0, top(470)],
  size: [940, 340],
  with: [part(UIAdaptation)],
  children: [
    image('ui/glow', { name: 'Light', pos: [-60, 40], scale: [2, 0.6], opacity: 120 }),
    image('ui/icon/red-envelope@200', { name: 'Packet', pos: [-352, 42], angle: 8 }),
    { name: 'Title', pos: [-60, 114], with: [caption('我的红包', 40)] },
    { name: 'cashTxt', pos: [-60, 30], with: [part(Label, { ...moneyStyle(100), maxWidth: 420 })] },
    image('ui/strip', {
      name: 'Tip',
      pos: [0, -102],
      size: [860, 72],
      with: [part(Stack, { gap: 28 })],
      children: [
        { name: 'cashDescTxt', with: [part(Label, { text: '打牌赢红包', fontSize: 34, color: gold })] },
        {
          name: 'cashDescNode2',
          active: false,
          with: [part(Stack, { hug: true })],
          children: [{ name: 'myCountLab2', with: [part(Label, { fontSize: 34, color: gold })] }],
        },
      ],
    }),
  ],
});

/**
 * Paths start at the children of this node. `none` is an empty node for the two fields of
 * `LobbyMoneyView` that have no counterpart on this panel. The withdrawal button is not a child of
 * the card but lies over it, so `cashNode` must follow `card`, and moving one means moving the
 * other. The button spans x from 192 to 432; the amount, centred at -60 and at most 420 wide, ends
 * at 150, which leaves a gap of 42.
 */
const HomeMoneyView = prefab({
  name: 'HomeMoneyView',
  fill: true,
  with: [
    part(LobbyView, {
      headSp: ref('header/Head/Round/headImg', Sprite),
      nameTxt: ref('header/nameTxt', Label),
      lvTxt: ref('header/lvTxt', Label),
      cashTxt: ref('card/cashTxt', Label),
    }),
    part(LobbyMoneyView, {
      cashDescTxt: ref('card/Tip/cashDescTxt', Label),
      cashDescNode2: ref('card/Tip/cashDescNode2'),
      goldBtn: ref('none'),
      cashAni_yes: ref('none'),
    }),
  ],
  children: [
    header,
    card,
    {
      name: 'cashNode',
      fill: true,
      with: [part(UIAdaptation)],
      children: [withdrawalButton('getMoneyBtn', { pos: [312, top(436)], size: [240, 110] })],
    },
    { name: 'none' },
  ],
});

/** Slides a node into place. The node starts `y` units above its final position. */
const settles = (name: string, y: number) =>
  part(MoveToAnimView, {
    animNode: ref(`View/${name}`),
    from: { x: 0, y },
    to: { x: 0, y: 0 },
    animTime: 0.4,
  });

/** The home panel, which contains the start button and is visible between two rounds. */
export const Home = prefab({
  name: 'Home',
  fill: true,
  with: [part(HomeView, { viewNode: ref('View') }), part(HideBehindWindows)],
  children: [
    {
      name: 'View',
      fill: true,
      with: [
        part(AnimViewGroup, { animParentNode: ref('AnimView') }),
        part(PlayOnEnable),
        part(Fade, { ...fadeTimes, fadeIn: 0.3 }),
      ],
      children: [
        Welcome,
        HomeMoneyView,
        use(GoldView, {
          pos: [264, top(120)],
          size: [284, 72],
          with: [part(GoldViewJoinIn), part(UIAdaptation)],
          at: {
            icon: { pos: [-103, 4], scale: 0.5 },
            goldTxt: { pos: [-19, 0], with: [part(Label, { maxWidth: 86 })] },
          },
          children: [use(OpenExtraBtn, { pos: [82, 0], scale: 0.8 })],
        }),
        TaskGameEntryBtn,
        lotteryBtn,
        {
          name: 'StartGame',
          fill: true,
          children: [
            prefab(
              image('ui/button/start', {
                name: 'StartBtn',
                pos: [0, bottom(430, 0.224)],
                with: [
                  part(Button),
                  part(OperationView, { btn: ref('.', Button) }),
                  part(StartGameBtn),
                  part(BStartGameEvent),
                ],
                children: [
                  { name: 'Caption', pos: [0, 6], with: [caption('打牌赚钱', 84)] },
                  shine([560, 150]),
                ],
              }),
            ),
          ],
        },
        use(barragePanel, { pos: [0, top(732)], with: [part(UIAdaptation)] }),
        use(rollListPanel, {
          pos: [0, bottom(-322, 0.1)],
          with: [part(ActiveWith, { targetNode: ref('View') })],
        }),
      ],
    },
    {
      name: 'AnimView',
      with: [
        // The start button does not move, because the guide points at it.
        settles('HomeMoneyView', 90),
        settles('Welcome', -90),
        part(Easings, { easing: enumEasing.quartOut }),
      ],
    },
  ],
});
