import { SetingEventButton } from '../account/settingsWindow';
import { VersionView } from '../account/updates/version';
import { DelayExcuter } from '../connection';
import { bottom, CanvasRoot, hex, Label, part, prefab, ref, use } from '../engine';
import { LobbyMoneyView } from '../hall/lobby/nameAndMoney';
import { UpdateAdData } from '../hall/rewards/videoButton';
import { AppUIJoin, AppUIMark } from '../table/round/canvasSwitch';
import { AppUIType } from '../table/round/interfaces';
import { MarkableStateView, SoundPreloader } from '../toolkit';
import { GameCanvas } from './gameCanvas';
import { GuideCanvas } from './guide';
import { UserCenter } from './helpPages';
import { RedPacket } from './newPlayerPacket';
import { GainPopUp } from './rewardWindow';
import { SettingsWindow } from './settingsWindow';
import { TaskGainPopUp, TaskPopUp } from './tasks';
import { TermsPage } from './termsPage';
import { underTopBar } from './topBar';
import { Turntable } from './wheel';
import { TurntableExtract } from './wheelPaidOut';
import { WinRepeatedly } from './winStreak';
import { WithdrawalLog } from './withdrawalLog';
import { WithdrawalPage } from './withdrawalPage';

/** The hall. It is drawn over the table, so that the windows of the hall can also open at the table. */
const HallCanvas = prefab({
  name: 'HallCanvas-used',
  with: [part(CanvasRoot), part(UpdateAdData)],
  children: [
    {
      name: 'Lobby',
      fill: true,
      with: [part(AppUIMark, { m_type: AppUIType.Lobby })],
      children: [
        {
          name: 'VersionTxt',
          pos: [0, bottom(30)],
          with: [
            part(Label, { text: '1.0.0.0', fontSize: 24, color: hex('#ffffff', 140) }),
            part(VersionView, { versionTxt: ref('Lobby/VersionTxt', Label) }),
          ],
        },
        // This button is inactive, because the top bar already contains a settings button.
        { name: 'SettingBtn', active: false, with: [part(SetingEventButton)] },
        {
          name: 'LobbyMoneyView',
          active: false,
          with: [
            part(Label),
            part(LobbyMoneyView, {
              cashDescTxt: ref('Lobby/LobbyMoneyView', Label),
              goldBtn: ref('Lobby/LobbyMoneyView'),
              cashAni_yes: ref('Lobby/LobbyMoneyView'),
            }),
          ],
        },
      ],
    },
    SettingsWindow,
    UserCenter,
    TermsPage,
    WithdrawalPage,
    WithdrawalLog,
    TurntableExtract,
    RedPacket,
    GainPopUp,
  ],
});

const bar = 'GameCanvas_used/View/UI';
const avatar = { uiHead: ref(`${bar}/uiHead`) };
const buttons = { extractBtn: ref(`${bar}/MoneyView/OpenExtraBtn`), settingBtn: ref(`${bar}/SettingBtn`) };

const offers = [
  underTopBar(Turntable, avatar),
  underTopBar(TaskPopUp, { ...avatar, ...buttons }),
  underTopBar(TaskGainPopUp), // comes after `TaskPopUp`, because it has to cover the list of tasks
  underTopBar(WinRepeatedly, avatar),
];

/** The third scene: hall and table. */
export const main = prefab({
  children: [
    { name: 'DelayExcuter', with: [part(DelayExcuter)] },
    use(GameCanvas, { at: { 'View/PopUps': { children: offers } } }),
    HallCanvas,
    GuideCanvas,
    {
      name: 'AppUI',
      with: [
        // Order matters for analytics: the visit to the hall must end before the visit to the table begins.
        part(MarkableStateView, { states: [ref('HallCanvas-used/Lobby'), ref('GameCanvas_used/View')] }),
        part(AppUIJoin),
      ],
    },
    {
      name: 'Sounds',
      with: [
        part(SoundPreloader, {
          folders: ['core', 'game/voice', 'game/rule', 'game'].map(name => `audios/${name}`),
        }),
      ],
    },
  ],
});
