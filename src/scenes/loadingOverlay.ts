/*
 * Builds eight dots into a spinner and places it in a full-screen overlay with a mask, a plate and
 * a text. `LoadingViewEx` sits on the outer node, which is active, and holds references to the
 * inactive `View` and to the label inside it.
 */
import { Label, type NodeData, part, ref } from '../engine';
import { Fade, LoadingRotate, LoadingViewEx } from '../toolkit';
import { image } from './shared';
import { fadeTimes, mask } from './windows';

/** A ring of dots with increasing opacity. */
const dots: NodeData[] = Array.from({ length: 8 }, (_, i) =>
  image('ui/round', {
    pos: [44 * Math.sin((i * Math.PI) / 4), 44 * Math.cos((i * Math.PI) / 4)],
    size: [20, 20],
    opacity: 40 + 30 * i,
  }),
);

/**
 * Has no position of its own. The overlay spreads it into a new object and adds `pos` there, so
 * the exported object stays unchanged.
 */
export const spinner: NodeData = {
  name: 'spinner',
  with: [part(LoadingRotate, { speed: -240 })],
  children: dots,
};

/** Blocks touches while the game waits for the server. The overlay becomes visible after half a second. */
export const loadingOverlay: NodeData = {
  name: 'DisconnectLoading',
  fill: true,
  with: [
    part(LoadingViewEx, {
      viewNode: ref('DisconnectLoading/View'),
      tipTxt: ref('DisconnectLoading/View/tip', Label),
    }),
  ],
  children: [
    {
      name: 'View',
      active: false,
      fill: true,
      with: [part(Fade, { ...fadeTimes, delay: 0.5 })],
      children: [
        mask,
        image('ui/tip', { name: 'Plate', size: [560, 320] }),
        { ...spinner, pos: [0, 50] },
        {
          name: 'tip',
          pos: [0, -76],
          with: [part(Label, { text: '正在重连中，请稍后...', fontSize: 38 })],
        },
      ],
    },
  ],
};
