/*
 * Builds the window in which a player enters a name and an identity number, and the form parts
 * that it is made of. `authView` holds the form: `AuthPageView` on its root gets the inputs, the
 * checkbox and the error line by path, while `AuthCommitTri` on the same node gets the submit
 * button. A click on that button calls `openCommitAuthInfo` by its name in a string, so renaming
 * the method means changing the string too. `fadePopUp` then wraps the form in a window whose
 * close button is inactive, so it offers no such way out.
 */
import { AuthCommitTri, AuthPageView, AuthPopView } from '../account/realNameForm';
import { PrivacyRichEvent } from '../account/termsPage';
import { Button, call, EditBox, Label, type NodeData, part, prefab, RichText, ref, Toggle } from '../engine';
import { PopupOf } from '../toolkit';
import { button } from './buttons';
import { image } from './shared';
import { brown, link, red } from './textStyles';
import { fadePopUp, panel } from './windows';

/** A paragraph whose upper edge is at `y`. */
export const words = (name: string, text: string, y: number): NodeData => ({
  name,
  pos: [-380, y],
  anchor: [0, 1],
  with: [part(Label, { text, fontSize: 34, lineHeight: 56, wrap: 770, align: 'left', color: brown })],
});

/** A text input with an icon. */
export const field = (name: string, box: string, placeholder: string, icon: string, y: number): NodeData =>
  image('ui/field', {
    name,
    pos: [0, y],
    size: [770, 116],
    children: [
      image(icon, { name: 'Icon', pos: [-325, 0] }),
      {
        name: box,
        pos: [45, 0],
        size: [650, 100],
        with: [part(EditBox, { placeholder, fontSize: 40, color: brown })],
      },
    ],
  });

/** A checkbox with a large touch area. */
export const tickBox = (name: string, x: number, y: number) =>
  prefab({
    name,
    pos: [x, y],
    size: [100, 100],
    with: [part(Toggle, { mark: ref('Tick') })],
    children: [image('ui/check/box', { name: 'Box' }), image('ui/check/tick', { name: 'Tick' })],
  });

/**
 * Positions count from the centre of the 920 by 1180 panel. The fields are 116 high, so the lower
 * one ends at -24 - 58 = -82 and the checkbox begins at -222 + 50 = -172; the error line at -112
 * fits between them and stays hidden at first. The checkbox ends at -344 + 50 = -294, just left of
 * the terms at -290, so its touch area does not cover the links. The names passed to `link` must
 * also stand in `links`.
 */
const authView = prefab({
  name: 'authView',
  size: [920, 1180],
  with: [
    part(AuthPageView, {
      tipNode: ref('errorTip'),
      tipLab: ref('errorTip/Text', Label),
      nameEdit: ref('Name/nameEditBox', EditBox),
      numEdit: ref('Number/numEditBox', EditBox),
      toggle: ref('checkToggle', Toggle),
    }),
    part(AuthCommitTri, { commitBtn: ref('commitButton') }),
  ],
  children: [
    panel(920, 1180, '实名认证'),
    words('greeting', '尊敬的用户：', 460),
    words(
      'notice',
      '根据国家版署要求，正式网络游戏前必须进行实名认证。我们承诺将严格保护您的个人信息安全。',
      396,
    ),
    field('Name', 'nameEditBox', '姓名', 'ui/icon/slightly-smiling-face@64', 120),
    field('Number', 'numEditBox', '身份证号', 'ui/icon/identification-card@64', -24),
    {
      name: 'errorTip',
      active: false,
      pos: [0, -112],
      children: [
        { name: 'Text', with: [part(Label, { text: '请输入正确的身份证号', fontSize: 32, color: red })] },
      ],
    },
    tickBox('checkToggle', -344, -222),
    {
      name: 'terms',
      pos: [-290, -222],
      anchor: [0, 0.5],
      with: [
        part(RichText, {
          text: `我已详细阅读并同意${link('userAgreement', '青禾斗地主游戏许可及用户协议')}和${link('userPrivacyUrl', '隐私政策')}`,
          links: ['userAgreement', 'userPrivacyUrl'],
          fontSize: 34,
          lineHeight: 58,
          wrap: 670,
          align: 'left',
          color: brown,
        }),
        part(PrivacyRichEvent),
      ],
    },
    button('commitButton', 'orange', '提交', {
      pos: [0, -416],
      size: [480, 130],
      with: [part(Button, { clicks: [call('.', AuthCommitTri, 'openCommitAuthInfo')] })],
    }),
  ],
});

/** The identity check that Chinese law requires. The window closes only after a successful check. */
export const RealNameForm = fadePopUp('AuthPopUp', {
  with: [part(PopupOf, { type: AuthPopView })],
  node: { children: [authView] },
  close: { active: false },
});
