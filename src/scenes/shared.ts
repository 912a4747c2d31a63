import {
  Afterglow,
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
  AnimCaller,
  AnimViewGroup,
  Delay,
  Easings,
  enumEasing,
  PlayOnEnable,
  PopupAnimView,
  PopupCloseBtn,
  ScaleAnimView,
  Spotlight,
  StateView,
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

/** Shows one node at a time, each in the state under which it stands. States count from 0. */
export const looks = (paths: Readonly<Record<number, string>>) =>
  part(StateView, { states: Object.values(paths).map(path => ref(path)) });

/** Keeps touches from what lies behind a window. */
export const blocker: NodeData = { name: 'Mask', size: [1080, 2600], with: [part(TouchBlock)] };
const shade = (alpha: number) => image('ui/dot', { ...blocker, color: hex('#000000', alpha) });
/** Darkens that, too. */
export const mask = shade(170);

/** A cream panel; with a title, that stands on a ribbon across the upper edge. */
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
    children: [{ name: 'Caption', pos: [0, 4], with: [caption(text)] }, ...(more.children ?? [])],
  });
}

/** Words in a `RichText` that call a method when they are touched. */
export const link = (method: string, text: string) => `<color=#ed5d16><link=${method}>${text}</link></color>`;

/** An empty progress bar, `Fill` in a track. */
export function bar({ size, children = [], ...more }: NodeData): NodeData {
  const Fill = {
    name: 'Fill',
    size,
    with: [part(Sprite, { picture: picture('ui/bar/fill'), stretch: true, filled: 0 })],
  };
  return image('ui/bar/track', { size, ...more, children: [Fill, ...children] });
}

/** In the upper right corner of a window. */
export const closeButton = (more: NodeData = {}): NodeData =>
  image('ui/close', { name: 'CloseBtn', with: [part(Button)], ...more });

/** A way out that does not ask to be taken: words without a button round them. */
export const quietButton = (more: NodeData): NodeData => ({
  with: [part(Sprite, { picture: undefined })],
  ...more,
});

const group = part(AnimViewGroup, { animParentNode: ref('AnimView') });
const content = 'View/Anim';

const growing = [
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
    children: [
      {
        name: 'View',
        active: false,
        fill: true,
        with: [part(Afterglow), part(Spotlight, { mask: ref('View/Mask'), content: ref(content) })],
        children: [shade(255), { name: 'Anim', fill: true, children: [{ name: 'Node' }, closeButton()] }],
      },
      { name: 'AnimView', with: opening },
    ],
  });

/** Grows when it opens, as windows over the table do. */
const PopUpView = popUpView(growing);
/** Only fades in, as the pages of the hall do. */
export const FadePopUpView = popUpView([]);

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
  const PopUp = prefab({ fill: true, children: [use(view)] });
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
