import {
  Button,
  type Color,
  hex,
  Label,
  type NodeData,
  type Part,
  type Prefab,
  part,
  picture,
  prefab,
  ref,
  Sprite,
  TouchBlock,
  use,
} from '../engine';
import {
  ActivableView,
  AlphaAnim,
  AlphaAnimView,
  AnimCaller,
  AnimViewGroup,
  Delay,
  DestroyAnimView,
  Easings,
  enumEasing,
  MoveAnimView,
  PlayOnEnable,
  PopupAnimView,
  PopupCloseBtn,
  ScaleAnimView,
  SyncSizeToTarget,
  ToastItemView,
} from '../toolkit';

/** Of words on cream, quieter ones, and amounts there. */
export const brown = hex('#7a3b12');
export const soft = hex('#a9764a');
export const red = hex('#c42b1a');
/** Of words on dark ground, and amounts there. */
export const white = hex('#ffffff');
export const gold = hex('#ffe9b0');

interface Image extends NodeData {
  color?: Color;
  grey?: boolean;
}

/** A node that shows a picture: as large as that is, or stretched to a size of its own. */
export function image(
  path: string,
  { color = white, grey = false, with: parts = [], ...more }: Image = {},
): NodeData {
  const stretch = more.size !== undefined || more.fill === true;
  return { ...more, with: [part(Sprite, { picture: picture(path), stretch, color, grey }), ...parts] };
}

/** Darkens what lies behind a window and keeps touches from it. */
export const mask = image('ui/dot', {
  name: 'Mask',
  size: [1080, 2600],
  color: hex('#000000', 170),
  with: [part(TouchBlock)],
});

/** A cream panel; with a title, that stands on a ribbon across the upper edge. */
export function panel(width: number, height: number, title?: string): NodeData {
  return image('ui/panel', {
    name: 'Panel',
    size: [width, height],
    kids: title
      ? [
          image('ui/ribbon', {
            name: 'Ribbon',
            pos: [0, height / 2 - 20],
            size: [Math.min(width - 60, title.length * 60 + 260), 120],
            kids: [{ name: 'Title', pos: [0, 8], with: [caption(title, 52)] }],
          }),
        ]
      : [],
  });
}

/** White letters of the title face, as on ribbons and buttons. */
export function caption(text: string, fontSize = 48): Part {
  return part(Label, { text, fontSize, font: 'title', outline: { color: hex('#5e2a08', 150), width: 3 } });
}

type Look = 'orange' | 'teal' | 'red' | 'brown';

/** A button with its caption. Parts of its own take the place of the plain `Button`. */
export function button(
  name: string,
  look: Look,
  text: string,
  { with: parts = [part(Button)], ...more }: NodeData,
): NodeData {
  return image(`ui/button/${look}`, {
    name,
    ...more,
    with: parts,
    kids: [{ name: 'Caption', pos: [0, 4], with: [caption(text)] }, ...(more.kids ?? [])],
  });
}

/**
 * A progress bar, `Fill` in a track. Code writes where its picture starts, which has to show what lies before, or how
 * much of it shows.
 */
export function bar(writes: 'start' | 'range', { size, kids = [], ...more }: NodeData): NodeData {
  const fill = { axis: 'x', start: 0, range: writes === 'start' ? -1 : 0 } as const;
  const Fill = {
    name: 'Fill',
    size,
    with: [part(Sprite, { picture: picture('ui/bar/fill'), stretch: true, fill })],
  };
  return image('ui/bar/track', { size, ...more, kids: [Fill, ...kids] });
}

/** In the upper right corner of a window. */
export const closeButton = (more: NodeData = {}): NodeData =>
  image('ui/close', { name: 'CloseBtn', with: [part(Button)], ...more });

const group = part(AnimViewGroup, { animParentNode: ref('AnimView') });
const content = 'View/Anim';

const fade = part(AlphaAnim, { anim: ref(content, AlphaAnimView), animTime: 0.2 });
const grow = [
  part(ScaleAnimView, { animNode: ref(content), startScale: { x: 0.8, y: 0.8 }, animTime: 0.2 }),
  part(Easings, { easing: enumEasing.backOut }),
];

/** A pop-up stays active itself; only its `View` shows and hides. Windows stand in `Node`. */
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
    kids: [
      {
        name: 'View',
        active: false,
        fill: true,
        kids: [
          mask,
          {
            name: 'Anim',
            fill: true,
            with: [part(Sprite), part(AlphaAnimView)],
            kids: [{ name: 'Node' }, closeButton()],
          },
        ],
      },
      { name: 'AnimView', with: opening },
    ],
  });

/** Grows when it opens, as windows over the table do. */
const PopUpView = popUpView([...grow, fade]);
/** Fades in, as the pages of the hall do. */
export const FadePopUpView = popUpView([fade]);
/** Opens as its content does. */
export const StillPopUpView = popUpView([]);

/** Where the two places of a window are that `ref` has to go through. */
export const inside = 'PopUpView/View/Anim/Node';
export const closer = 'PopUpView/View/Anim/CloseBtn';

interface Window {
  /** On the node that stays active, the class of the pop-up among them. */
  with: readonly Part[];
  node?: NodeData;
  close?: NodeData;
}

const windowOf = (view: Prefab) => {
  const PopUp = prefab({ fill: true, kids: [use(view)] });
  return (name: string, { with: parts, node = {}, close = {} }: Window) =>
    prefab(use(PopUp, { name, at: { PopUpView: { with: parts }, [inside]: node, [closer]: close } }));
};

export const popUp = windowOf(PopUpView);
export const fadePopUp = windowOf(FadePopUpView);

/** A frame that grows each time it shows. */
export const PopView = prefab({
  name: 'PopView',
  fill: true,
  with: [part(PlayOnEnable), group],
  kids: [
    { name: 'Mask', size: [1080, 2600], with: [part(TouchBlock)] },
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

/** Rises, stays readable and fades before it goes. */
export const CoreToastItemView = prefab({
  name: 'CoreToastItemView',
  with: [part(ToastItemView, { txt: ref('Body/txt', Label) }), group],
  kids: [
    {
      name: 'Body',
      with: [
        part(Sprite, { picture: picture('ui/tip'), stretch: true }), // as large as the text
        part(SyncSizeToTarget, { target: ref('Body/txt'), exSize: { width: 80, height: 40 } }),
        part(AlphaAnimView),
      ],
      kids: [{ name: 'txt', with: [part(Label, { text: '游戏中不能离开', fontSize: 36 })] }],
    },
    {
      name: 'AnimView',
      with: [
        part(MoveAnimView, { animNode: ref('Body'), direction: { x: 0, y: 120 }, animTime: 1.5 }),
        part(Easings, { easing: enumEasing.quartOut }),
        part(AlphaAnim, { anim: ref('Body', AlphaAnimView), animTime: 0.15 }),
        part(Delay, { animParentNode: ref('Leave'), delayTime: 1.8 }),
        part(DestroyAnimView, { delay: 2, destroyNode: ref('.') }),
      ],
    },
    {
      name: 'Leave',
      with: [part(AlphaAnim, { anim: ref('Body', AlphaAnimView), fromAlpha: 1, toAlpha: 0, animTime: 0.2 })],
    },
  ],
});
