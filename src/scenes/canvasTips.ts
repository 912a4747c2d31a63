import {
  Button,
  CanvasRoot,
  call,
  Label,
  type NodeData,
  part,
  picture,
  prefab,
  ref,
  Sprite,
  Stack,
} from '../engine';
import {
  AlphaAnim,
  AlphaAnimView,
  AnimViewGroup,
  Delay,
  DestroyAnimView,
  Easings,
  enumEasing,
  LoadingRotate,
  LoadingViewEx,
  MoveAnimView,
  NotDestroyOnLoad,
  Softly,
  SyncSizeToTarget,
  TipsView,
  ToastItemView,
  ToastViewEx,
} from '../toolkit';
import { button } from './buttons';
import { brown } from './letters';
import { image } from './shared';
import { mask, panel } from './windows';

/** A ring of dots, each paler than the one before. */
const dots: NodeData[] = Array.from({ length: 8 }, (_, i) =>
  image('ui/round', {
    pos: [44 * Math.sin((i * Math.PI) / 4), 44 * Math.cos((i * Math.PI) / 4)],
    size: [20, 20],
    opacity: 40 + 30 * i,
  }),
);

/** Rises, stays readable and fades before it goes. */
const CoreToastItemView = prefab({
  name: 'CoreToastItemView',
  with: [
    part(ToastItemView, { txt: ref('Body/txt', Label), widest: 920 }),
    part(AnimViewGroup, { animParentNode: ref('AnimView') }),
  ],
  children: [
    {
      name: 'Body',
      with: [
        part(Sprite, { picture: picture('ui/tip'), stretch: true }), // as large as the text
        part(SyncSizeToTarget, { target: ref('Body/txt'), exSize: { width: 80, height: 40 } }),
        part(AlphaAnimView),
      ],
      children: [{ name: 'txt', with: [part(Label, { text: '游戏中不能离开', fontSize: 36 })] }],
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

/** Outlives the scenes and lies above them: what any feature may need at any time. */
export const CanvasTips = prefab({
  name: 'CanvasTips',
  with: [part(CanvasRoot), part(NotDestroyOnLoad)],
  children: [
    {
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
          with: [part(Softly)],
          children: [
            mask,
            image('ui/tip', { name: 'Plate', size: [560, 320] }),
            { name: 'spinner', pos: [0, 50], with: [part(LoadingRotate, { speed: -240 })], children: dots },
            {
              name: 'tip',
              pos: [0, -76],
              with: [part(Label, { text: '正在重连中，请稍后...', fontSize: 38 })],
            },
          ],
        },
      ],
    },
    {
      name: 'AlertView',
      active: false,
      fill: true,
      with: [
        part(Softly),
        part(TipsView, {
          main: ref('AlertView/main'),
          contentSrc: ref('AlertView/main/contentSrc', Label),
          sureBtnNode: ref('AlertView/main/buttons/sureBtnNode'),
          concelNode: ref('AlertView/main/buttons/concelNode'),
        }),
      ],
      children: [
        mask,
        {
          name: 'main',
          size: [800, 460],
          children: [
            panel(800, 460),
            {
              name: 'contentSrc',
              pos: [0, 72],
              with: [part(Label, { fontSize: 42, wrap: 640, color: brown })],
            },
            {
              name: 'buttons',
              pos: [0, -116],
              with: [part(Stack, { axis: 'x', gap: 40 })],
              children: [
                button('concelNode', 'teal', '取消', {
                  size: [300, 110],
                  with: [part(Button, { clicks: [call('AlertView', TipsView, 'OnCancel')] })],
                }),
                button('sureBtnNode', 'orange', '确定', {
                  size: [300, 110],
                  with: [part(Button, { clicks: [call('AlertView', TipsView, 'OnConfirm')] })],
                }),
              ],
            },
          ],
        },
      ],
    },
    { name: 'ToastViewEx', pos: [0, 200], with: [part(ToastViewEx, { itemPrefab: CoreToastItemView })] },
  ],
});
