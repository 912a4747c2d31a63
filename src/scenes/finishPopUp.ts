/*
 * Fills the shared fading pop-up with two looks, win and loss, and matching captions for the close
 * button. Each look and caption pair has its own StateView, and a StateViewGroup joins the two so
 * that they can switch together. The lists of states and of money texts all put win first and loss
 * second, and that order has to stay the same in each. The win nodes start active and the loss
 * nodes hidden, so the window is consistent before a state is set. The festive clip loops without
 * a jump: the rays end at 360 degrees and the prize returns to 0 at 8 × 1.5 = 12 seconds.
 */
import {
  Button,
  type Clip,
  ClipPlayer,
  Label,
  type NodeData,
  part,
  picture,
  prefab,
  ref,
  Sprite,
  use,
} from '../engine';
import { GoldView as Gold } from '../hall/rewards/gold';
import {
  FinishNotReward,
  FinishPopup,
  FinishReward,
  FinishShowTip,
  FinishView,
} from '../table/hand/settlementWindow';
import { FormatText, PopupCloseBtn, StateView, StateViewGroup } from '../toolkit';
import { GoldView } from './goldView';
import { button, caption, FadePopUp } from './shared';

/**
 * Path inside FadePopUp to the node that holds the contents. It serves both as a key under `at`,
 * to add children there, and as the start of the refs to those children, so both follow if the
 * path changes.
 */
const node = 'PopUpView/View/Anim/Node';
/**
 * Path of the pop-up's own close button, used in the same two ways. Its Sprite gets no picture,
 * which leaves the captions to mark it: two side by side after a win, one in the centre after a
 * loss.
 */
const close = 'PopUpView/View/Anim/CloseBtn';

/**
 * `with` comes after the spread, so it replaces a `with` passed in `more` and the node carries
 * just the Sprite. Use `more` for the name, position and the like.
 */
const image = (path: string, more: NodeData = {}): NodeData => ({
  ...more,
  with: [part(Sprite, { picture: picture(path) })],
});

/** Light that turns behind the prize, which swings a little. */
const festive: Clip = {
  length: 12,
  tracks: [
    {
      node: 'Rays',
      set: 'angle',
      keys: [
        [0, 0],
        [12, 360],
      ],
    },
    {
      node: 'Prize',
      set: 'angle',
      keys: [0, 1, 2, 3, 4, 5, 6, 7, 8].map(i => [
        1.5 * i,
        i === 0 || i === 8 ? 0 : i % 2 ? 5 : -5,
        'sineInOut',
      ]),
    },
  ],
};

/** The amount that the video brings. */
const amount = (text: string): NodeData => ({
  name: 'money',
  pos: [0, -70],
  with: [part(Label, { text, fontSize: 110, bitmapFont: 'money' }), part(FormatText)],
});

/**
 * Each look has its own copy under the same name, differing in the caption alone. Both copies
 * carry FinishReward and FinishNotReward, and both start with interactable false, so they take no
 * clicks until that is switched on.
 */
const videoButton = (text: string): NodeData =>
  button('videoBtn', 'orange', text, {
    pos: [0, -260],
    size: [620, 150],
    with: [part(Button, { interactable: false }), part(FinishReward), part(FinishNotReward)],
  });

/** How the hand ended, and the two ways on. */
export const FinishPopUp = prefab(
  use(FadePopUp, {
    name: 'FinishPopUp',
    at: {
      PopUpView: {
        with: [
          part(PopupCloseBtn, { delayOpenNext: 2 }),
          part(FinishPopup),
          part(FinishView, {
            videoMoneyTxts: ['Win', 'Loss'].map(look => ref(`${node}/Looks/${look}/money`, FormatText)),
            diamondView: ref(`${node}/Looks/Win/GoldView`, Gold),
          }),
          part(StateViewGroup, {
            views: [ref(`${node}/Looks`, StateView), ref(`${close}/Captions`, StateView)],
          }),
          part(FinishShowTip),
        ],
      },
      [node]: {
        pos: [0, -60],
        kids: [
          {
            name: 'Looks',
            with: [part(StateView, { states: [ref(`${node}/Looks/Win`), ref(`${node}/Looks/Loss`)] })],
            kids: [
              {
                name: 'Win',
                kids: [
                  {
                    name: 'Light',
                    pos: [0, 190],
                    with: [
                      part(ClipPlayer, { clips: { animation: festive }, first: 'animation', loop: true }),
                    ],
                    kids: [
                      image('ui/rays', { name: 'Rays' }),
                      image('ui/icon/red-envelope@300', { name: 'Prize' }),
                    ],
                  },
                  image('ui/word/胜利@180', { name: 'Title', pos: [0, 460] }),
                  amount('{0}'),
                  use(GoldView, { pos: [0, -150] }),
                  videoButton('看视频领取'),
                ],
              },
              {
                name: 'Loss',
                active: false,
                kids: [
                  image('ui/icon/cloud-with-rain@300', { name: 'Cloud', pos: [0, 190] }),
                  image('ui/word/quiet/失败@180', { name: 'Title', pos: [0, 460] }),
                  amount('-{0}'),
                  videoButton('看视频免输'),
                ],
              },
            ],
          },
        ],
      },
      [close]: {
        pos: [0, -510],
        size: [420, 90],
        with: [part(Sprite, { picture: undefined })],
        kids: [
          {
            name: 'Captions',
            with: [
              part(StateView, { states: [ref(`${close}/Captions/win`), ref(`${close}/Captions/loss`)] }),
            ],
            kids: [
              {
                name: 'win',
                kids: [
                  { name: 'half', pos: [-90, 0], with: [caption('只要一半', 36)] },
                  { name: 'plain', pos: [90, 0], with: [caption('普通领取', 36)] },
                ],
              },
              { name: 'loss', active: false, with: [caption('放弃', 40)] },
            ],
          },
        ],
      },
    },
  }),
);
