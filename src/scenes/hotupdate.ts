import { Initor } from '../account/startUp';
import { HotUpAlertView, LaunchScene } from '../account/updates/launchScene';
import { binders } from '../binders';
import { bottom, CanvasRoot, Label, part, prefab, ref, use } from '../engine';
import { Softly } from '../toolkit';
import { button } from './buttons';
import { CanvasTips } from './canvasTips';
import { LoadingBG } from './firstScreen';
import { brown, caption } from './letters';
import { Loading } from './loadingProgress';
import { mask, panel } from './windows';

const HotUpAlert = prefab({
  name: 'HotUpAlertView',
  fill: true,
  with: [
    part(Softly),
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

/** The first scene: prepares the game and looks for a newer one. */
export const hotupdate = prefab({
  children: [
    // Before all that it prepares for.
    { name: 'Initor', with: [part(Initor, { binders })] },
    {
      name: 'Canvas',
      with: [
        part(CanvasRoot),
        part(LaunchScene, { info: ref('Canvas/info', Label), alertView: ref('Canvas/alertView') }),
      ],
      children: [
        LoadingBG,
        { name: 'info', pos: [0, bottom(200)], with: [caption('', 34)] },
        use(Loading, { active: false }),
        use(HotUpAlert, { name: 'alertView', active: false }),
      ],
    },
    CanvasTips,
  ],
});
