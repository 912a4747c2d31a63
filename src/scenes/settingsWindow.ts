/*
 * Assembles the settings window: a panel with five rows of switches, buttons and links below them,
 * and further panels that start hidden. The captions and the switches are separate nodes that line
 * up only because both take their height from the same row function. Two parts on the root share
 * references to the four switch nodes, and one of them also receives the buttons, the links and
 * the row captions. The finished panel is then placed in a fading pop-up tied to `SetingPopView`.
 */
import { LogoffPanel } from '../account/accountDeletion';
import { SetingMutualComponent, SetingPopView, SetingView } from '../account/settingsWindow';
import { VersionView } from '../account/updates/version';
import { Button, call, hex, Label, type NodeData, part, prefab, ref, Toggle, use } from '../engine';
import { FormatText, PopupOf } from '../toolkit';
import { DeletionPanel } from './accountDeletion';
import { button } from './buttons';
import { LevelPanel } from './level';
import { image } from './shared';
import { brown, paleBrown } from './textStyles';
import { fadeInOut, fadePopUp, panel } from './windows';

/**
 * The order sets the row numbers. The switches below pass 0 to 3 by hand and `personal` uses 4, so
 * inserting or moving a caption means changing those numbers too.
 */
const rows = ['音乐', '音效', '震动', '弹幕', '个性化'];
/**
 * Matched to `rows` by index. The `!` at the lookup hides a missing entry from the compiler, so
 * both arrays need the same length.
 */
const icons = [
  'ui/icon/musical-notes@64',
  'ui/icon/speaker-high-volume@64',
  'ui/icon/vibration-mode@64',
  'ui/icon/speech-balloon@64',
  'ui/icon/artist-palette@64',
];
/**
 * Rows are 110 apart, from 436 for row 0 down to -4 for row 4. The inner panel is centred on row 2
 * at 216 and is 580 high, so it covers 506 to -74 and leaves 70 beyond the centres of the first
 * and last rows.
 */
const rowAt = (i: number) => 436 - 110 * i;

/**
 * All captions sit under one node because `SetingMutualComponent` receives them as a group through
 * `sNode`. The left anchor makes texts of different lengths start at the same x.
 */
const names: NodeData = {
  name: 'sNode',
  children: rows.flatMap((text, i) => [
    image(icons[i]!, { pos: [-330, rowAt(i)] }),
    {
      name: text,
      pos: [-270, rowAt(i)],
      anchor: [0, 0.5],
      with: [part(Label, { text, fontSize: 42, color: brown })],
    },
  ]),
};

/**
 * The parts in `settings` get a reference to the outer node only, and the two images are told
 * apart by their names. The image for "on" starts visible and the one for "off" hidden, so a new
 * switch looks switched on until its state is applied.
 */
const toggle = (name: string, i: number): NodeData => ({
  name,
  pos: [300, rowAt(i)],
  size: [190, 100],
  children: [
    image('ui/switch/on', { name: 'seting_open' }),
    image('ui/switch/off', { name: 'seting_close', active: false }),
  ],
});

/** A text link with a large touch area. */
const link = (name: string, text: string, x: number, y: number): NodeData => ({
  name,
  pos: [x, y],
  size: [250, 110],
  children: [{ name: 'Text', with: [part(Label, { text, fontSize: 36, color: hex('#b4561a') })] }],
});

/**
 * `tNode`, `userLvInfo` and the deletion panel start inactive. `tNode` is centred at -780 and 290
 * high, so its top edge is at -635, just below the panel's lower edge at -620. Its text keeps the
 * placeholder `{0}` for `FormatText`.
 */
const settings = prefab({
  name: 'Settings',
  size: [900, 1240],
  with: [
    part(SetingView, {
      musicNode: ref('music'),
      soundEffectNode: ref('soundEffect'),
      shakeNode: ref('shake'),
      barrageNode: ref('barrage'),
    }),
    part(SetingMutualComponent, {
      musicNode: ref('music'),
      soundEffectNode: ref('soundEffect'),
      shakeNode: ref('shake'),
      barrage: ref('barrage'),
      userAgreementNode: ref('userAgreementNode'),
      userPrivacyUrl: ref('userPrivacyUrl'),
      userCenter: ref('userCenter'),
      userLivInfoButton: ref('userLivInfoButton'),
      userLvInfo: ref('userLvInfo'),
      offUser: ref('offUser'),
      tNode: ref('tNode'),
      okNode: ref('okNode'),
      sNode: ref('sNode'),
    }),
  ],
  children: [
    panel(900, 1240, '设置'),
    image('ui/panel/inner', { name: 'Inner', pos: [0, rowAt(2)], size: [800, 580] }),
    names,
    toggle('music', 0),
    toggle('soundEffect', 1),
    toggle('shake', 2),
    toggle('barrage', 3),
    {
      name: 'personal',
      pos: [300, rowAt(4)],
      size: [190, 100],
      with: [part(Toggle, { mark: ref('personal/on') })],
      children: [image('ui/switch/off', { name: 'off' }), image('ui/switch/on', { name: 'on' })],
    },
    button('userCenter', 'teal', '用户中心', { pos: [-200, -170], size: [360, 112] }),
    button('userLivInfoButton', 'teal', '等级详情', { pos: [200, -170], size: [360, 112] }),
    link('userAgreementNode', '《用户协议》', -260, -292),
    link('userPrivacyUrl', '《隐私政策》', 0, -292),
    link('offUser', '注销账号', 260, -292),
    button('okNode', 'orange', '确定', { pos: [0, -434], size: [480, 130] }),
    {
      name: 'versionLab',
      pos: [0, -548],
      with: [
        part(Label, { text: '1.0.0.0', fontSize: 26, color: paleBrown }),
        part(VersionView, { versionTxt: ref('versionLab', Label) }),
      ],
    },
    image('ui/panel', {
      name: 'tNode',
      active: false,
      with: [fadeInOut],
      pos: [0, -780],
      size: [900, 290],
      children: [
        {
          name: 'Text',
          pos: [-110, 0],
          with: [
            part(Label, {
              text: '您好！如果注销账号请您发送游戏ID以及游戏截图至邮箱 {0} 我们将尽快为您处理',
              fontSize: 34,
              lineHeight: 52,
              wrap: 580,
              align: 'left',
              color: brown,
            }),
            part(FormatText),
          ],
        },
        button('delete', 'brown', '注销', {
          pos: [315, 0],
          size: [190, 100],
          with: [part(Button, { clicks: [call('logoffPanel', LogoffPanel, 'open')] })],
        }),
      ],
    }),
    use(LevelPanel, { name: 'userLvInfo', active: false }),
    use(DeletionPanel, { active: false }),
  ],
});

/**
 * The pop-up's own close button starts inactive; the panel has its confirm button `okNode`
 * instead.
 */
export const SettingsWindow = fadePopUp('SetingPopUp', {
  with: [part(PopupOf, { type: SetingPopView })],
  node: { children: [settings] },
  close: { active: false },
});
