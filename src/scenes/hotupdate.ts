import { HotUpAlertView, Initor, LaunchScene } from '../account';
import { ReconnectBusBinder } from '../connection';
import { bottom, CanvasRoot, Label, part, prefab, ref, use } from '../engine';
import { AdRewardBinder } from '../hall/settlement/messages';
import { FinishDialogBusBinder } from '../hall/settlement/offers';
import { EventBinder } from '../hall/reports/analytics';
import { MatchBusBinder } from '../table/round/matching';
import { QuitGameTriBinder } from '../table/round/quit';
import { FinishBinder } from '../table/round/settlement';
import { StartGameBinder } from '../table/round/start';
import { CardTypeSoundBinder } from '../table/seats/voices';
import { MasterBunder } from '../table/turns/landlord';
import { CanvasTips } from './canvasTips';
import { Loading, LoadingBG } from './loadingBackground';
import { brown, button, caption, mask, panel } from './shared';

/** In the order in which the observers of an event are called. */
const binders = [
  StartGameBinder,
  MatchBusBinder,
  FinishBinder,
  MasterBunder,
  CardTypeSoundBinder,
  FinishDialogBusBinder,
  AdRewardBinder,
  QuitGameTriBinder,
  ReconnectBusBinder,
  EventBinder,
];

const HotUpAlert = prefab({
  name: 'HotUpAlertView',
  fill: true,
  with: [
    part(HotUpAlertView, {
      content: ref('frame/content', Label),
      updateBtn: ref('frame/updateBtn'),
      jumpBtn: ref('frame/jumpBtn'),
    }),
  ],
  kids: [
    mask,
    {
      name: 'frame',
      size: [820, 560],
      kids: [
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
  kids: [
    // Before all that it prepares for.
    { name: 'Initor', with: [part(Initor, { binders })] },
    {
      name: 'Canvas',
      with: [
        part(CanvasRoot),
        part(LaunchScene, { info: ref('Canvas/info', Label), alertView: ref('Canvas/alertView') }),
      ],
      kids: [
        LoadingBG,
        { name: 'info', pos: [0, bottom(200)], with: [caption('', 34)] },
        use(Loading, { active: false }),
        use(HotUpAlert, { name: 'alertView', active: false }),
      ],
    },
    CanvasTips,
  ],
});
