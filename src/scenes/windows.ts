import {
  Button,
  hex,
  KeepVisible,
  type NodeData,
  type Part,
  type Prefab,
  part,
  prefab,
  ref,
  TouchBlock,
  use,
} from '../engine';
import {
  ActivableView,
  AnimCaller,
  AnimViewGroup,
  Delay,
  Easings,
  ExclusiveFade,
  enumEasing,
  Fade,
  PlayOnEnable,
  PopupAnimView,
  PopupCloseBtn,
  ScaleAnimView,
  WindowFade,
} from '../toolkit';
import { closeButton } from './buttons';
import { everywhere } from './responsive';
import { image } from './shared';
import { caption } from './textStyles';

/** How long windows take to fade in and out, in seconds. */
export const fadeTimes = { fadeIn: 0.16, fadeOut: 0.14 };
/** Makes a node fade in and out like a window. */
export const fadeInOut = part(Fade, fadeTimes);
/** Like `fadeInOut`, but also hides the siblings of the node. */
export const exclusiveFade = part(ExclusiveFade, fadeTimes);

/** Blocks touches on everything behind a window. */
export const blocker: NodeData = { name: 'Mask', size: everywhere, with: [part(TouchBlock)] };
const shade = (alpha: number) => image('ui/dot', { ...blocker, color: hex('#000000', alpha) });
/** Like `blocker`, but also darkens everything behind the window. */
export const mask = shade(170);

/** A cream panel. The optional title appears on a ribbon at the upper edge of the panel. */
export function panel(width: number, height: number, title?: string): NodeData {
  return image('ui/panel', {
    name: 'Panel',
    size: [width, height],
    children: title
      ? [
          image('ui/ribbon', {
            name: 'Ribbon',
            pos: [0, height / 2 - 20],
            size: [Math.min(width - 60, title.length * 60 + 260), 120],
            children: [{ name: 'Title', pos: [0, 8], with: [caption(title, 52)] }],
          }),
        ]
      : [],
  });
}

const group = part(AnimViewGroup, { animParentNode: ref('AnimView') });
const content = 'View/Anim';

const growing = [
  part(ScaleAnimView, { animNode: ref(content), startScale: { x: 0.8, y: 0.8 }, animTime: 0.2 }),
  part(Easings, { easing: enumEasing.backOut }),
];

/** A pop-up. Its content belongs in the node `Node`. */
const popUpView = (opening: readonly Part[]) =>
  prefab({
    name: 'PopUpView',
    fill: true,
    with: [
      part(ActivableView, { viewNode: ref('View') }),
      part(PopupCloseBtn, { cloneBtn: ref(`${content}/CloseBtn`, Button) }),
      part(PopupAnimView),
      group,
    ],
    children: [
      {
        name: 'View',
        active: false,
        fill: true,
        with: [
          part(KeepVisible),
          part(WindowFade, { ...fadeTimes, mask: ref('View/Mask'), dimming: 0.7, content: ref(content) }),
        ],
        children: [shade(255), { name: 'Anim', fill: true, children: [{ name: 'Node' }, closeButton()] }],
      },
      { name: 'AnimView', with: opening },
    ],
  });

/** A pop-up that scales up when it opens. */
const PopUpView = popUpView(growing);
/** A pop-up that fades in without scaling. */
export const FadePopUpView = popUpView([]);

/** Path from the root of a pop-up to its content. */
export const contentPath = 'PopUpView/View/Anim/Node';
/** Path from the root of a pop-up to its close button. */
export const closeButtonPath = 'PopUpView/View/Anim/CloseBtn';

interface Window {
  /** Components of the pop-up. They must include a subclass of `APopupView`, such as `PopupOf`. */
  with: readonly Part[];
  node?: NodeData;
  close?: NodeData;
}

const windowOf = (view: Prefab) => {
  const PopUp = prefab({ fill: true, children: [use(view)] });
  return (name: string, { with: parts, node = {}, close = {} }: Window) =>
    prefab(
      use(PopUp, { name, at: { PopUpView: { with: parts }, [contentPath]: node, [closeButtonPath]: close } }),
    );
};

export const popUp = windowOf(PopUpView);
export const fadePopUp = windowOf(FadePopUpView);

/** A window frame that grows to its full size when it appears. */
export const PopView = prefab({
  name: 'PopView',
  fill: true,
  with: [part(PlayOnEnable), group],
  children: [
    blocker,
    { name: 'Frame' },
    closeButton(),
    {
      name: 'AnimView',
      with: [
        part(ScaleAnimView, { animNode: ref('Frame'), startScale: { x: 0.8, y: 0.8 }, animTime: 0.25 }),
        part(Easings, { easing: enumEasing.backOut }),
        part(Delay, { animParentNode: ref('After'), delayTime: 0.25 }),
      ],
    },
    { name: 'After', with: [part(AnimCaller)] },
  ],
});
