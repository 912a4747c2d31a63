import { Button, call, Label, part, ref } from '../engine';
import { CloseIfRefused } from '../hall/rewards/refusals';
import { WinRepeatedlyPopView } from '../hall/winStreak/interfaces';
import {
  WinRepeatedlyAdButton,
  WinRepeatedlyCloseHandler,
  WinRepeatedlyFinish,
  WinRepeatedlyUIView,
} from '../hall/winStreak/window';
import { PopupOf } from '../toolkit';
import { luckyPacket } from './luckyPacket';
import { image } from './shared';
import { videoButton } from './videoButton';
import { contentPath, popUp } from './windows';

/** Offers a reward after a streak of wins. */
export const WinRepeatedly = popUp('WinRepeatedly', {
  with: [
    part(PopupOf, { type: WinRepeatedlyPopView }),
    part(WinRepeatedlyUIView, { maxRewardTxt: ref(`${contentPath}/Packet/Letter/Amount`, Label) }),
    part(WinRepeatedlyCloseHandler),
  ],
  node: {
    pos: [0, -60],
    with: [...luckyPacket.with, part(CloseIfRefused)],
    children: [
      ...luckyPacket.children,
      image('ui/word/连胜奖励@130', { name: 'Title', pos: [0, 620] }),
      videoButton('getRewardBtn', {
        text: '开红包',
        key: 'video_match',
        view: WinRepeatedlyAdButton,
        pos: [0, -290],
        size: [480, 140],
        with: [part(WinRepeatedlyFinish)],
      }),
    ],
  },
  close: {
    pos: [400, 480],
    with: [part(Button, { clicks: [call('PopUpView', WinRepeatedlyCloseHandler, 'onCloseHandler')] })],
  },
});
