import { call, hex, Label, part, prefab, ref, Sprite } from '../engine';
import { userLvInfoPanel } from '../hall/lobby/level';
import { closeButton } from './buttons';
import { avatar } from './nameAndAvatar';
import { image, paleBar } from './shared';
import { brown, gold, red } from './textStyles';
import { blocker, exclusiveFade, panel } from './windows';

/** The player's level and the progress towards the next one. */
export const LevelPanel = prefab({
  name: 'userLvInfoPanel',
  with: [
    exclusiveFade,
    part(userLvInfoPanel, {
      rotia: ref('rotia', Label),
      lvLabel: ref('Level/lvLabel', Label),
      head: ref('Head/Round/headImg', Sprite),
      headSize: 124,
      bar: ref('Bar/Fill', Sprite),
    }),
  ],
  children: [
    blocker,
    panel(820, 800, '等级详情'),
    avatar('Head', { pos: [0, 190] }),
    image('ui/strip', {
      name: 'Level',
      pos: [0, 64],
      size: [230, 66],
      children: [
        { name: 'lvLabel', with: [part(Label, { text: '40级', fontSize: 36, bold: true, color: gold })] },
      ],
    }),
    {
      name: 'Next',
      pos: [0, -50],
      with: [part(Label, { text: '距离下个等级完成度', fontSize: 36, color: brown })],
    },
    paleBar({ name: 'Bar', pos: [-50, -120], size: [520, 44] }),
    {
      name: 'rotia',
      pos: [270, -120],
      with: [part(Label, { text: '35%', fontSize: 40, bold: true, color: red })],
    },
    {
      name: 'Hint',
      pos: [0, -250],
      with: [
        part(Label, { text: '打牌升级 看视频加速升级', fontSize: 40, bold: true, color: hex('#c4551a') }),
      ],
    },
    closeButton({ pos: [385, 375] }, { clicks: [call('.', userLvInfoPanel, 'onClose')] }),
  ],
});
