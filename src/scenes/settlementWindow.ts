/*
 * Builds the window that ends a round, with one layout for a win and one for a loss. Two state
 * views, one for the results and one for the captions on the close button, are joined in a
 * `StateViewGroup` so that both can follow the same result. `stateView` keeps only the order of
 * its paths, and numeric keys are listed in ascending order, so the values of `Result` decide
 * which path comes first. `FinishView` reaches the amounts, the gold view and the video offers by
 * path, which ties it to the node names in both layouts. The same reading time goes to the close
 * button and to `FinishShowTip`.
 */
import { type Clip, ClipPlayer, type Fields, hex, Label, type NodeData, part, ref, use } from '../engine';
import { CloseInRound } from '../hall/rewards/closeInRound';
import { FinishCloseUseGoldAnimCom } from '../hall/rewards/flyingCoins';
import { GoldView as Gold } from '../hall/rewards/goldView';
import { FinishNotReward, FinishReward } from '../hall/settlement/videoReward';
import { FinishPopupView } from '../table/round/interfaces';
import { FinishShowTip } from '../table/round/returnHome';
import { FinishView } from '../table/round/settlementWindow';
import { Result } from '../table/seats/interfaces';
import { FormatText, PopupCloseBtn, PopupOf, StateView, StateViewGroup } from '../toolkit';
import { quietButton } from './buttons';
import { GoldView } from './goldView';
import { every, turn } from './motion';
import { image, stateView } from './shared';
import { caption, gold, moneyStyle } from './textStyles';
import { videoButton } from './videoButton';
import { closeButtonPath, contentPath, fadePopUp } from './windows';

/** The rays turn and the prize swings. */
const festive: Clip = {
  length: 12,
  tracks: [
    turn('Rays', [0, 0], [12, 360]),
    turn('Prize', ...every(1.5, [-6, 6, -6, 6, -6, 6, -6, 6, -6], 'sineInOut')),
  ],
};

/**
 * The clip finds its targets by the names `Rays` and `Prize`, so these children must keep them.
 * The swing has nine angles and therefore eight steps of 1.5 seconds, which fills the 12 seconds
 * of the clip. It starts and ends at -6 degrees while the rays make one full turn, so the loop
 * repeats without a jump. The board's offset of -390 is relative to this node at 330, which puts
 * it at -60 within the `Win` layout.
 */
const prize: NodeData = {
  name: 'Light',
  pos: [0, 330],
  with: [part(ClipPlayer, { clips: { animation: festive }, autoplay: 'animation', loop: true })],
  children: [
    image('ui/glow', { name: 'Glow', scale: 2.4 }),
    image('ui/rays', { name: 'Rays', scale: 1.5 }),
    image('ui/board', { name: 'Board', pos: [0, -390], size: [860, 640] }),
    image('ui/icon/red-envelope@280', { name: 'Prize' }),
  ],
};

/** A title with an amount of money below it. */
const amount = (title: string, text: string, y: number, style: Fields<Label>): NodeData[] => [
  { name: 'Sum', pos: [0, y + 100], with: [part(Label, { text: title, fontSize: 38, color: gold })] },
  { name: 'money', pos: [0, y], with: [part(Label, { text, ...style, maxWidth: 780 }), part(FormatText)] },
];
/**
 * Style of the amount in the loss layout, with the same font size of 120 that the win layout
 * passes to `moneyStyle`. `as const` keeps `font` as the literal `title` instead of widening it to
 * a string. `amount` adds its `maxWidth` after the style, so a width set here would be
 * overwritten.
 */
const plain = { fontSize: 120, font: 'title', outline: { color: hex('#22364a'), width: 9 } } as const;

/**
 * Both layouts use the node name `videoBtn` and differ in text and key, so the window refers to
 * the buttons as `Win/videoBtn` and `Loss/videoBtn`. The list of video offers also contains
 * `Loss/Sum`, because that title speaks of a loss that can be reduced and belongs to the offer.
 * The title of the win layout is not in the list.
 */
const video = (text: string, key: string) =>
  videoButton('videoBtn', {
    text,
    key,
    pos: [0, -260],
    size: [620, 150],
    with: [part(FinishReward), part(FinishNotReward)],
  });

/** Time for the player to read the gains and losses at the seats, in seconds. */
const READ_TIME = 1.5;

/** The settlement window, which shows the result of a round. */
export const FinishPopUp = fadePopUp('FinishPopUp', {
  with: [
    part(PopupCloseBtn, { delayOpenNext: READ_TIME }),
    part(PopupOf, { type: FinishPopupView }),
    part(FinishView, {
      videoMoneyTxts: ['Win', 'Loss'].map(result =>
        ref(`${contentPath}/Results/${result}/money`, FormatText),
      ),
      diamondView: ref(`${contentPath}/Results/Win/GoldView`, Gold),
      videoOffers: ['Win/videoBtn', 'Loss/videoBtn', 'Loss/Sum'].map(name =>
        ref(`${contentPath}/Results/${name}`),
      ),
    }),
    part(StateViewGroup, {
      views: [ref(`${contentPath}/Results`, StateView), ref(`${closeButtonPath}/Captions`, StateView)],
    }),
    part(FinishShowTip, { readTime: READ_TIME }),
    part(FinishCloseUseGoldAnimCom, { closeNode: ref(closeButtonPath) }),
  ],
  node: {
    pos: [0, -60],
    with: [part(CloseInRound)],
    children: [
      {
        name: 'Results',
        with: [
          stateView({
            [Result.Win]: `${contentPath}/Results/Win`,
            [Result.Loss]: `${contentPath}/Results/Loss`,
          }),
        ],
        children: [
          {
            name: 'Win',
            children: [
              prize,
              image('ui/word/胜利@190', { name: 'Title', pos: [0, 550] }),
              ...amount('本局红包', '{0}', 30, moneyStyle(120)),
              use(GoldView, { pos: [0, -90] }),
              video('看视频领取', 'video_finish_win'),
            ],
          },
          {
            name: 'Loss',
            active: false,
            children: [
              image('ui/glow', {
                name: 'Glow',
                pos: [0, 270],
                scale: 2.2,
                color: hex('#8fb4ff'),
                opacity: 90,
              }),
              image('ui/board/quiet', { name: 'Board', pos: [0, -90], size: [860, 580] }),
              image('ui/icon/crying-face@260', { name: 'Face', pos: [0, 260] }),
              image('ui/word/quiet/失败@190', { name: 'Title', pos: [0, 490] }),
              ...amount('本局损失可减免', '-{0}', -50, plain),
              video('看视频减免', 'video_finish_loss'),
            ],
          },
        ],
      },
    ],
  },
  close: quietButton({
    pos: [0, -520],
    size: [420, 130],
    children: [
      {
        name: 'Captions',
        with: [
          stateView({
            [Result.Win]: `${closeButtonPath}/Captions/win`,
            [Result.Loss]: `${closeButtonPath}/Captions/loss`,
          }),
        ],
        children: [
          {
            name: 'win',
            children: [
              { name: 'plain', pos: [0, 22], with: [caption('普通领取', 42)] },
              {
                name: 'half',
                pos: [0, -28],
                with: [part(Label, { text: '只要一半', fontSize: 28, color: gold })],
              },
            ],
          },
          { name: 'loss', active: false, with: [caption('放弃', 42)] },
        ],
      },
    ],
  }),
});
