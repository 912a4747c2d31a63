import { SetingEventButton } from '../account/settingsWindow';
import { Button, CanvasRoot, call, part, prefab, ref, use } from '../engine';
import { VideoTipsCount } from '../hall/rewards/videoTips';
import { WinRepeatedlyPopListener } from '../hall/winStreak/offer';
import { AppUIMark, HideNode, RePosPlayerView } from '../table/round/canvasSwitch';
import { AppUIType } from '../table/round/interfaces';
import { ActiveWith, TakePlace } from '../toolkit';
import { Home } from './home';
import { cover } from './responsive';
import { FinishPopUp } from './settlementWindow';
import { image } from './shared';
import { Game } from './table';
import { UI, underTopBar } from './topBar';

const table = 'View/Game/Table';

/** Shows a node of the table only while the home panel is hidden. */
const duringRound = (path: string) => ({
  with: [
    part(ActiveWith, {
      targetNode: ref('View/Home/View'),
      operateNode: ref(`${table}/${path}`),
      isInverse: true,
    }),
  ],
});

/** The table. This canvas also contains the home panel, the top bar and several windows. */
export const GameCanvas = prefab({
  name: 'GameCanvas_used',
  with: [part(CanvasRoot)],
  children: [
    {
      name: 'View',
      fill: true,
      with: [part(AppUIMark, { m_type: AppUIType.Game })],
      children: [
        image('ui/table', { name: 'Felt', with: [cover] }),
        use(Game, {
          at: {
            'Table/SelfTokenView/PlayerView': { with: [part(SetingEventButton)] },
            'Table/RecorderView': duringRound('RecorderView/Btn'),
            'Table/Looker': duringRound('Looker/CardLooker'),
          },
        }),
        Home,
        {
          name: 'PopUps',
          fill: true,
          children: [underTopBar(FinishPopUp, { uiHead: ref('View/UI/uiHead') })],
        },
        use(UI, {
          at: {
            // While the home panel is visible, this banner appears instead of the marquee.
            'WithdrawBarrageView/View': {
              with: [part(TakePlace, { place: ref('View/Home/View/barragePanel') })],
            },
            SettingBtn: {
              with: [
                part(Button, {
                  clicks: [call(`${table}/SelfTokenView/PlayerView`, SetingEventButton, 'openSeting')],
                }),
              ],
            },
          },
        }),
        {
          // Comes last, so that `HideNode` only runs after the components of all other nodes have started.
          name: 'Late',
          with: [
            part(HideNode, { opNode: ref('View/UI/uiHead') }),
            part(HideNode, { opNode: ref(`${table}/LastCards/View`) }),
            part(HideNode, {
              opNode: ref(`${table}/SelfTokenView/UserOperationView/View/UserOperation/Outcard`),
            }),
            part(RePosPlayerView, {
              playerView: ref(`${table}/SelfTokenView/PlayerView`),
              moneyView: ref('View/UI/MoneyView'),
              offsetPos: { x: 0, y: -10 },
            }),
            part(VideoTipsCount),
            part(WinRepeatedlyPopListener),
          ],
        },
      ],
    },
  ],
});
