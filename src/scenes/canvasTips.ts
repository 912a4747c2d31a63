import { Button, CanvasRoot, call, Label, type NodeData, part, prefab, ref, Stack } from '../engine';
import { LoadingRotate, LoadingViewEx, NotDestroyOnLoad, TipsView, ToastViewEx } from '../toolkit';
import { brown, button, CoreToastItemView, image, mask, panel } from './shared';

/** A ring of dots, each paler than the one before. */
const dots: NodeData[] = Array.from({ length: 8 }, (_, i) =>
  image('ui/round', {
    pos: [44 * Math.sin((i * Math.PI) / 4), 44 * Math.cos((i * Math.PI) / 4)],
    size: [20, 20],
    opacity: 40 + 30 * i,
  }),
);

/** Outlives the scenes and lies above them: what any feature may need at any time. */
export const CanvasTips = prefab({
  name: 'CanvasTips',
  with: [part(CanvasRoot), part(NotDestroyOnLoad)],
  kids: [
    {
      name: 'DisconnectLoading',
      fill: true,
      with: [
        part(LoadingViewEx, {
          viewNode: ref('DisconnectLoading/View'),
          tipTxt: ref('DisconnectLoading/View/tip', Label),
        }),
      ],
      kids: [
        {
          name: 'View',
          active: false,
          fill: true,
          kids: [
            mask,
            { name: 'spinner', pos: [0, 60], with: [part(LoadingRotate, { speed: -240 })], kids: dots },
            {
              name: 'tip',
              pos: [0, -60],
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
        part(TipsView, {
          main: ref('AlertView/main'),
          contentSrc: ref('AlertView/main/contentSrc', Label),
          sureBtnNode: ref('AlertView/main/buttons/sureBtnNode'),
          concelNode: ref('AlertView/main/buttons/concelNode'),
        }),
      ],
      kids: [
        mask,
        {
          name: 'main',
          size: [800, 460],
          kids: [
            panel(800, 460),
            {
              name: 'contentSrc',
              pos: [0, 60],
              with: [part(Label, { fontSize: 42, wrap: 640, color: brown })],
            },
            {
              name: 'buttons',
              pos: [0, -130],
              with: [part(Stack, { axis: 'x', gap: 40 })],
              kids: [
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
