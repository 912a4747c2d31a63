import { VersionView } from '../account';
import { DelayExcuter } from '../connection';
import { bottom, CanvasRoot, hex, Label, part, prefab, ref } from '../engine';
import { LobbyMoneyView } from '../hall/services/lobby';
import { AppUIJoin, AppUIMark } from '../table/hand/canvases';
import { AppUIType } from '../table/hand/interfaces';
import { MarkableStateView } from '../toolkit';
import { GameCanvas } from './gameCanvas';
import { Letters } from './letters';

/** Above the table, so that the windows of the hall open over it. */
const HallCanvas = prefab({
  name: 'HallCanvas-used',
  with: [part(CanvasRoot)],
  kids: [
    {
      name: 'Lobby',
      fill: true,
      with: [part(AppUIMark, { m_type: AppUIType.Lobby })],
      kids: [
        {
          name: 'VersionTxt',
          pos: [0, bottom(60)],
          with: [
            part(Label, { text: '1.0.0.0', fontSize: 24, color: hex('#ffffff', 140) }),
            part(VersionView, { versionTxt: ref('Lobby/VersionTxt', Label) }),
          ],
        },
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
  ],
});

/** Hall and table. */
export const main = prefab({
  kids: [
    { name: 'DelayExcuter', with: [part(DelayExcuter)] },
    GameCanvas,
    HallCanvas,
    {
      name: 'AppUI',
      with: [
        // The hall's mark first: a visit of the page that it closes is over before the next one begins.
        part(MarkableStateView, { states: [ref('HallCanvas-used/Lobby'), ref('GameCanvas_used/View')] }),
        part(AppUIJoin),
      ],
    },
    { name: 'Letters', with: [part(Letters, { delay: 0.5 })] },
  ],
});
