import { HotUpAlertView } from '../account/updates/launchScene';
import { Label, part, prefab, ref } from '../engine';
import { button } from './buttons';
import { brown } from './textStyles';
import { fadeInOut, mask, panel } from './windows';

/** Asks whether to install an update. */
export const HotUpAlert = prefab({
  name: 'HotUpAlertView',
  fill: true,
  with: [
    fadeInOut,
    part(HotUpAlertView, {
      content: ref('frame/content', Label),
      updateBtn: ref('frame/updateBtn'),
      jumpBtn: ref('frame/jumpBtn'),
    }),
  ],
  children: [
    mask,
    {
      name: 'frame',
      size: [820, 560],
      children: [
        panel(820, 560, '版本更新'),
        {
          name: 'content',
          pos: [0, 70],
          with: [
            part(Label, { text: '当前版本不是最新版本 是否更新', fontSize: 38, wrap: 700, color: brown }),
          ],
        },
        button('jumpBtn', 'brown', '忽略本次更新', { pos: [-190, -160], size: [350, 120] }),
        button('updateBtn', 'orange', '立即更新', { pos: [190, -160], size: [350, 120] }),
      ],
    },
  ],
});
