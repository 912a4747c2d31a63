import { Label, type NodeData, part, picture, prefab, ref, Sprite } from '../engine';
import {
  AlphaAnim,
  AlphaAnimView,
  AnimViewGroup,
  Delay,
  DestroyAnimView,
  Easings,
  enumEasing,
  MoveAnimView,
  SyncSizeToTarget,
  ToastItemView,
  ToastViewEx,
} from '../toolkit';

/** A toast that rises, stays for a moment and fades out. */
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
        part(Sprite, { picture: picture('ui/tip'), stretch: true }),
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

/** The container of all toasts. New toasts appear at the position of the container. */
export const toasts: NodeData = {
  name: 'ToastViewEx',
  pos: [0, 200],
  with: [part(ToastViewEx, { itemPrefab: CoreToastItemView })],
};
