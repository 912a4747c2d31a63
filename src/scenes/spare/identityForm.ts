// Unused: a stand-alone form for the identity check.

import {
  SimpleToastView,
  ZendleCloseView,
  ZendleSuccView,
  ZendleTestShow,
  ZendleView,
} from '../../account/spare/identityForm';
import { Button, EditBox, Label, type NodeData, part, prefab, ref, Toggle, use } from '../../engine';
import { button, closeButton } from '../buttons';
import { field, tickBox, words } from '../realNameForm';
import { image } from '../shared';
import { brown } from '../textStyles';
import { mask, panel } from '../windows';

/**
 * A centred paragraph for the two smaller panels. They are 820 wide, so wrapping at 680 leaves 70
 * on each side. The line height stays at 56 even when a smaller font is passed, as for the second
 * line of the success panel. The node has no name, so these texts are fixed and no reference
 * points to them.
 */
const line = (text: string, y: number, fontSize = 36): NodeData => ({
  pos: [0, y],
  with: [part(Label, { text, fontSize, lineHeight: 56, wrap: 680, color: brown })],
});

/**
 * Three parts on the root node control one sub-view each: the form, the success message and the
 * farewell. The latter two get the form's `ZendleView` through `ref('.')`, so all three parts have
 * to stay on the same node. Two buttons are called `closeBtn` and only their paths tell them
 * apart: the one in `view` goes to `ZendleCloseView`, together with `quitBtn`, and the one in
 * `success` goes to `ZendleSuccView`. The three sub-views start inactive, whereas `toast` is
 * active and only its inner `view` is hidden. The input fields lie one level deeper, as in
 * `view/Name/nameInput`.
 */
export const IdentityForm = prefab({
  name: 'ZendleView',
  fill: true,
  with: [
    part(ZendleView, {
      view: ref('view'),
      nameInput: ref('view/Name/nameInput', EditBox),
      identityInput: ref('view/Number/identityInput', EditBox),
      submit: ref('view/submit', Button),
      isAgreeToggle: ref('view/isAgreeToggle', Toggle),
      toastNode: ref('toast'),
    }),
    part(ZendleSuccView, {
      view: ref('success'),
      authView: ref('.', ZendleView),
      closeBtn: ref('success/closeBtn', Button),
    }),
    part(ZendleCloseView, {
      view: ref('farewell'),
      authView: ref('.', ZendleView),
      closeBtn: ref('view/closeBtn', Button),
      quitBtn: ref('farewell/quitBtn', Button),
    }),
  ],
  children: [
    {
      name: 'view',
      active: false,
      children: [
        mask,
        panel(920, 1380, '实名认证'),
        words('greeting', '尊敬的用户：', 560),
        words(
          'notice',
          '检测到你的认证信息不全，为满足法律法规和主管部门要求。保护您的合法权益。我们需要获取您的姓名和身份信息进行实名认证。在您认证通过前，将可能影响应用登录。请尽快完善信息。',
          496,
        ),
        field('Name', 'nameInput', '点击输入姓名', 'ui/icon/slightly-smiling-face@64', 130),
        field('Number', 'identityInput', '点击输入有效身份证号码', 'ui/icon/identification-card@64', -14),
        tickBox('isAgreeToggle', -344, -170),
        {
          name: 'terms',
          pos: [-290, -130],
          anchor: [0, 1],
          with: [
            part(Label, {
              text: '本实名认证由远帆互动提供，远帆互动仅会根据国家相关规定进行实名认证的存储，您确保已详细阅读并同意实名认证使用规则和隐私政策',
              fontSize: 32,
              lineHeight: 48,
              wrap: 670,
              align: 'left',
              color: brown,
            }),
          ],
        },
        button('submit', 'orange', '提交', { pos: [0, -540], size: [480, 130] }),
        closeButton({ name: 'closeBtn', pos: [435, 665] }),
      ],
    },
    {
      name: 'success',
      active: false,
      children: [
        mask,
        panel(820, 560, '认证成功'),
        line('恭喜您,您提交的实名信息认证成功。', 50),
        line('（请手动关闭页面后,正常进入游戏）', -50, 32),
        closeButton({ name: 'closeBtn', pos: [385, 255] }),
      ],
    },
    {
      name: 'farewell',
      active: false,
      children: [
        mask,
        panel(820, 620),
        line(
          '根据国家防沉迷通知的相关要界。所有用户必须使用真实有效身份信息进行实名认话，建议您完成实名认证再登录游戏',
          90,
        ),
        button('quitBtn', 'orange', '知道了', { pos: [0, -190], size: [420, 120] }),
      ],
    },
    {
      name: 'toast',
      with: [part(SimpleToastView, { view: ref('toast/view'), strTxt: ref('toast/view/Text', Label) })],
      children: [
        image('ui/tip', {
          name: 'view',
          active: false,
          size: [760, 130],
          children: [{ name: 'Text', with: [part(Label, { fontSize: 36 })] }],
        }),
      ],
    },
  ],
});

/** Demonstrates how to use `IdentityForm`. */
export const IdentityFormShow = prefab(
  use(IdentityForm, { with: [part(ZendleTestShow, { view: ref('.', ZendleView), tip: ref('toast') })] }),
);
