/*
 * Builds the bar with balance, level, settings and avatar, and adapts windows that are opened
 * beneath it. The balance, the settings button and the avatar are placed from the top of the
 * screen, and each has its own `UIAdaptation`. The `swell` clip has nine keys 0.065 apart, so the
 * last one falls at 8 × 0.065 = 0.52, exactly the clip's length. It has no autoplay, so other code
 * has to start it. `underTopBar` adds parts at fixed paths, so it suits only windows that contain
 * `PopUpView/View/Anim`.
 */
import {
  Button,
  type Clip,
  ClipPlayer,
  type Fields,
  Label,
  type Prefab,
  part,
  prefab,
  ref,
  Sprite,
  top,
  use,
} from '../engine';
import { UserLvView } from '../hall/lobby/level';
import { LobbyView } from '../hall/lobby/nameAndMoney';
import { UIAdaptation } from '../host';
import { OwnMoney, SelfHeadView } from '../table/seats/nameAndAvatar';
import { ActivableView } from '../toolkit';
import { every, grow } from './motion';
import { ownAvatar } from './nameAndAvatar';
import { WithdrawBarrageView } from './payoutNews';
import { image } from './shared';
import { brown, gold } from './textStyles';
import { fadeInOut } from './windows';
import { OpenExtraBtn } from './withdrawalButton';
import { WithdrawProcess } from './withdrawalProgress';

/** The coin icon pulsates while coins fly to the balance. */
const swell: Clip = {
  length: 0.52,
  tracks: [grow('.', ...every(0.065, [1, 1.4, 1, 1.4, 1, 1.4, 1, 1.4, 1]))],
};

/**
 * `SelfHeadView` and `LobbyView` share this ref, so both work on the same sprite. The path starts
 * at the root of `UI` and passes through the name given to `ownAvatar('Head')`; renaming `uiHead`
 * or `Head` means changing it here too.
 */
const ownAvatarImage = ref('uiHead/Head/Round/headImg', Sprite);

/** The bar at the top of the screen. */
export const UI = prefab({
  name: 'UI',
  fill: true,
  children: [
    image('ui/strip', {
      name: 'MoneyView',
      pos: [-125, top(120)],
      size: [450, 88],
      with: [
        part(OwnMoney, { txt: ref('MoneyView/txt', Label) }),
        part(UserLvView, { lvLabel: ref('MoneyView/level/lvLabel', Label) }),
        part(UIAdaptation),
      ],
      children: [
        image('ui/icon/coin@72', {
          name: 'Sprite',
          pos: [-190, 0],
          with: [part(ClipPlayer, { clips: { swell } })],
        }),
        {
          name: 'txt',
          pos: [-32, 2],
          with: [part(Label, { fontSize: 42, bold: true, color: gold, maxWidth: 224 })],
        },
        image('ui/bar/fill', {
          name: 'level',
          pos: [-190, -32],
          size: [80, 38],
          children: [{ name: 'lvLabel', with: [part(Label, { fontSize: 24, bold: true, color: brown })] }],
        }),
        use(OpenExtraBtn, { pos: [155, 0] }),
      ],
    }),
    {
      name: 'SettingBtn',
      pos: [475, top(120)],
      size: [110, 110],
      with: [part(Button), part(UIAdaptation)],
      children: [image('ui/icon/gear@84', { name: 'Gear' })],
    },
    WithdrawProcess,
    {
      name: 'uiHead',
      pos: [-450, top(130)],
      with: [
        part(SelfHeadView, { headImg: ownAvatarImage }),
        part(LobbyView, { headSp: ownAvatarImage }), // preloads the avatar
        fadeInOut,
        part(UIAdaptation),
      ],
      children: [ownAvatar('Head')],
    },
    WithdrawBarrageView,
  ],
});

/**
 * A window that leaves the top bar visible. `inBar` defines which controls of the bar are shown, hidden or
 * disabled while the window is open.
 */
export const underTopBar = (window: Prefab, inBar: Fields<ActivableView> = {}) =>
  use(window, {
    at: {
      PopUpView: { with: [part(ActivableView, inBar)] },
      'PopUpView/View/Anim': { with: [part(UIAdaptation)] },
    },
  });
