import { PrivacyView } from '../account/consent';
import { PrivacyRichEvent } from '../account/termsPage';
import { hex, Label, part, prefab, RichText, ref } from '../engine';
import { button } from './buttons';
import { image } from './shared';
import { brown, link, red } from './textStyles';
import { fadeInOut, mask, panel } from './windows';

/** Asks the player to accept the terms before the game starts. */
export const privacyPanel = prefab({
  name: 'privacyPanel',
  fill: true,
  with: [
    fadeInOut,
    part(PrivacyView, {
      selectNode: ref('frame/selectNode'),
      agreeNode: ref('frame/agreeNode'),
      rejectNode: ref('frame/rejectNode'),
      tipNode: ref('frame/tipNode'),
      tipTimes: { grow: 0.2, settle: 0.1, stay: 3 },
    }),
  ],
  children: [
    mask,
    {
      name: 'frame',
      size: [920, 1060],
      children: [
        panel(920, 1060, '隐私保护提示'),
        {
          name: 'title',
          pos: [0, 380],
          with: [
            part(Label, {
              text: '您同意并接受全部条款后方可以使用青禾斗地主。',
              fontSize: 34,
              color: brown,
              bold: true,
            }),
          ],
        },
        image('ui/panel/inner', { name: 'Inner', pos: [0, 80], size: [820, 480] }),
        {
          name: 'text',
          pos: [0, 80],
          with: [
            part(RichText, {
              text: ` 欢迎使用青禾斗地主！青禾斗地主非 常重视您的隐私和个人信息保护。在您使用青禾斗地主之前，请认真阅读${link('userAgreement', '《用户协议》')}及${link('userPrivacyUrl', '《隐私政策》')}`,
              links: ['userAgreement', 'userPrivacyUrl'],
              fontSize: 38,
              lineHeight: 74,
              wrap: 740,
              align: 'left',
              color: hex('#a95615'),
            }),
            part(PrivacyRichEvent),
          ],
        },
        image('ui/check/box', { name: 'Box', pos: [-360, -270] }),
        {
          // The touch area includes the text, so that the checkbox is easy to tap.
          name: 'selectNode',
          pos: [-360, -270],
          size: [780, 100],
          anchor: [0.06, 0.5],
          children: [
            image('ui/check/tick', { name: 'Tick', active: false }),
            {
              name: 'Label',
              pos: [52, 0],
              anchor: [0, 0.5],
              with: [part(Label, { text: '我已阅读《用户协议》及《隐私政策》', fontSize: 36, color: brown })],
            },
          ],
        },
        button('rejectNode', 'brown', '拒绝', { pos: [-210, -410], size: [340, 120] }),
        button('agreeNode', 'orange', '同意并进入', { pos: [210, -410], size: [340, 120] }),
        image('ui/bubble', {
          name: 'tipNode',
          active: false,
          pos: [-160, -185],
          size: [520, 104],
          children: [
            {
              name: 'Label',
              pos: [0, 14],
              with: [part(Label, { text: '必须勾选同意才能进入游戏', fontSize: 34, color: red })],
            },
          ],
        }),
      ],
    },
  ],
});
