import { type Clip, ClipPlayer, hex, Label, type NodeData, part, ref, use } from '../engine';
import { FinishCloseUseGoldAnimCom } from '../hall/rewards/flyingCoins';
import { GoldView as Gold } from '../hall/rewards/gold';
import { FinishShowTip } from '../table/round/home';
import { FinishPopupView } from '../table/round/interfaces';
import { FinishNotReward, FinishReward, FinishView } from '../table/round/settlementWindow';
import { Result } from '../table/seats/interfaces';
import { FormatText, PopupCloseBtn, PopupOf, StateView, StateViewGroup } from '../toolkit';
import { GoldView } from './goldView';
import { every, turn } from './motion';
import { caption, closer, fadePopUp, image, inside, looks } from './shared';
import { videoButton } from './videoButton';

/** Light that turns behind the prize, which swings a little. */
const festive: Clip = {
  length: 12,
  tracks: [
    turn('Rays', [0, 0], [12, 360]),
    turn('Prize', ...every(1.5, [-6, 6, -6, 6, -6, 6, -6, 6, -6], 'sineInOut')),
  ],
};

const board = (path: string, y: number, colour = '#ffffff'): NodeData =>
  image(path, { name: 'Board', pos: [0, y], size: [860, 640], color: hex(colour) });

const prize: NodeData = {
  name: 'Light',
  pos: [0, 330],
  with: [part(ClipPlayer, { clips: { animation: festive }, autoplay: 'animation', loop: true })],
  children: [
    image('ui/glow', { name: 'Glow', scale: 2.4 }),
    image('ui/rays', { name: 'Rays', scale: 1.3 }),
    board('ui/board', -390),
    image('ui/icon/red-envelope@280', { name: 'Prize' }),
  ],
};

/** What the video brings. */
const amount = (title: string, colour: string, text: string, y: number): NodeData[] => [
  { name: 'Sum', pos: [0, y + 96], with: [part(Label, { text: title, fontSize: 36, color: hex(colour) })] },
  {
    name: 'money',
    pos: [0, y],
    with: [part(Label, { text, fontSize: 120, bitmapFont: 'money' }), part(FormatText)],
  },
];

const video = (text: string, key: string) =>
  videoButton('videoBtn', {
    text,
    key,
    pos: [0, -260],
    size: [620, 150],
    with: [part(FinishReward), part(FinishNotReward)],
  });

/** How the round ended, and the two ways on. */
export const FinishPopUp = fadePopUp('FinishPopUp', {
  with: [
    part(PopupCloseBtn, { delayOpenNext: 1.5 }), // along with the home panel, whose start button it covers
    part(PopupOf, { type: FinishPopupView }),
    part(FinishView, {
      videoMoneyTxts: ['Win', 'Loss'].map(look => ref(`${inside}/Looks/${look}/money`, FormatText)),
      diamondView: ref(`${inside}/Looks/Win/GoldView`, Gold),
    }),
    part(StateViewGroup, {
      views: [ref(`${inside}/Looks`, StateView), ref(`${closer}/Captions`, StateView)],
    }),
    part(FinishShowTip),
    part(FinishCloseUseGoldAnimCom, { closeNode: ref(closer) }),
  ],
  node: {
    pos: [0, -60],
    children: [
      {
        name: 'Looks',
        with: [looks({ [Result.Win]: `${inside}/Looks/Win`, [Result.Loss]: `${inside}/Looks/Loss` })],
        children: [
          {
            name: 'Win',
            children: [
              prize,
              image('ui/word/胜利@190', { name: 'Title', pos: [0, 550] }),
              ...amount('本局红包', '#ffe9b0', '{0}', 30),
              use(GoldView, { pos: [0, -90] }),
              video('看视频领取', 'video_finish_win'),
            ],
          },
          {
            name: 'Loss',
            active: false,
            children: [
              board('ui/panel', -60, '#d3dfec'),
              image('ui/icon/crying-face@260', { name: 'Face', pos: [0, 330] }),
              image('ui/word/quiet/失败@190', { name: 'Title', pos: [0, 550] }),
              ...amount('本局损失', '#3f5a75', '-{0}', -10),
              video('看视频免输', 'video_finish_loss'),
            ],
          },
        ],
      },
    ],
  },
  close: image('ui/strip', {
    pos: [0, -510],
    size: [420, 90],
    children: [
      {
        name: 'Captions',
        with: [
          looks({
            [Result.Win]: `${closer}/Captions/win`,
            [Result.Loss]: `${closer}/Captions/loss`,
          }),
        ],
        children: [
          {
            name: 'win',
            children: [
              { name: 'half', pos: [-90, 0], with: [caption('只要一半', 36)] },
              { name: 'plain', pos: [90, 0], with: [caption('普通领取', 36)] },
            ],
          },
          { name: 'loss', active: false, with: [caption('放弃', 40)] },
        ],
      },
    ],
  }),
});
