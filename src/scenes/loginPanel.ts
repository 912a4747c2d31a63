/*
 * Builds the login panel in two stages. A click on `wxLogin` goes to `LoginPanelButtonsEvent` on
 * the root node, which holds a reference to the inactive `LoginPanel2`. That second stage has its
 * own login button, the checkbox with the links to the terms, and the question in `readPanel`. Its
 * clicks go to two components on the `LoginPanel2` node: `PrivacyRichEvent` for the links and the
 * class `LoginPanel2` for the rest. References and click targets are paths from the root of the
 * prefab, so a renamed node also needs new paths.
 */
import { LoginPanel2, LoginPanelButtonsEvent, LoginView } from '../account/loginPanel';
import { PrivacyRichEvent } from '../account/termsPage';
import {
  Button,
  type Clip,
  ClipPlayer,
  call,
  hex,
  Label,
  type NodeData,
  part,
  prefab,
  ref,
  Stack,
} from '../engine';
import { HideBehindWindows, HideUntilComplete } from '../toolkit';
import { button } from './buttons';
import { grow, move } from './motion';
import { raised } from './responsive';
import { image } from './shared';
import { shine } from './shine';
import { brown, caption, white } from './textStyles';
import { exclusiveFade, mask, panel } from './windows';

/**
 * Shared by both login buttons, which also have the same height on the screen, `raised(330)`. The
 * button of the second stage therefore lies exactly over the first one. The shine receives the
 * same size, so that it fits the button. `as const` keeps the type a pair of numbers instead of an
 * array of any length.
 */
const size = [620, 150] as const;

/** A caption with an icon to the left of the text. */
const sign = (name: string, text: string): NodeData => ({
  name: 'Caption',
  pos: [0, 4],
  with: [part(Stack, { gap: 20 }), part(HideUntilComplete)],
  children: [image('ui/icon/speech-balloon@80', { name: 'sprite_wx' }), { name, with: [caption(text, 56)] }],
});

/**
 * Has no position, because the `Stack` of `readAndAgree` arranges its children in a row. Inside
 * `Toggle` there is no `Stack`, so the text there gets an explicit `pos`.
 */
const line = (text: string): NodeData => ({ with: [part(Label, { text, fontSize: 34, color: white })] });
/**
 * Here `name` is both the name of the node and the visible text. The click goes to
 * `PrivacyRichEvent`, which must stay on the `LoginPanel2` node, and `method` accepts just the two
 * handlers that the links use.
 */
const link = (name: string, method: 'userAgreement' | 'userPrivacyUrl'): NodeData => ({
  name,
  with: [
    part(Label, { text: name, fontSize: 34, color: hex('#ffd54a') }),
    part(Button, { clicks: [call('LoginPanel2', PrivacyRichEvent, method)] }),
  ],
});

/** The checkbox bounces, so that players notice it. */
const arrival: Clip = {
  length: 1.2,
  tracks: [
    grow('.', [0, 0.6, 'backOut'], [0.3, 1]),
    move('Toggle/Box', [0.3, -122, 0, 'quadOut'], [0.5, -122, 44, 'bounceOut'], [1.2, -122, 0]),
    grow('Toggle/Box', [0.3, 1, 'quadOut'], [0.5, 1.5, 'quadIn'], [0.8, 1]),
  ],
};

/** Lets players accept the terms and log in with WeChat. */
export const LoginPanel = prefab({
  name: 'LoginPanel',
  active: false,
  fill: true,
  with: [
    part(LoginView),
    part(LoginPanelButtonsEvent, { wxLoginPanel2: ref('LoginPanel2') }),
    part(HideBehindWindows),
  ],
  children: [
    image('ui/button/orange', {
      name: 'wxLogin',
      pos: [0, raised(330)],
      size,
      with: [part(Button, { clicks: [call('.', LoginPanelButtonsEvent, 'onOpenWxLoginPanel')] })],
      children: [sign('label_login', '微信登录')],
    }),
    {
      name: 'LoginPanel2',
      active: false,
      fill: true,
      with: [
        part(LoginPanel2, {
          readPanel: ref('LoginPanel2/readPanel'),
          isAgreeNode: ref('LoginPanel2/readAndAgree/Toggle/Box/Checkmark'),
        }),
        part(PrivacyRichEvent),
      ],
      children: [
        image('ui/button/orange', {
          name: 'loginBtn',
          pos: [0, raised(330)],
          size,
          with: [part(Button, { clicks: [call('LoginPanel2', LoginPanel2, 'onWxLogin')] })],
          children: [
            sign('login_label', '微信登录'),
            shine(size, { name: 'anniuhuaguang', clip: 'faguanghongbao' }),
          ],
        }),
        {
          name: 'readAndAgree',
          pos: [0, raised(215)],
          with: [
            part(Stack, { gap: 6 }),
            part(HideUntilComplete),
            part(ClipPlayer, { clips: { arrival }, autoplay: 'arrival' }),
          ],
          children: [
            {
              // The touch area includes the text, so that the checkbox is easy to tap.
              name: 'Toggle',
              size: [334, 90],
              with: [part(Button, { clicks: [call('LoginPanel2', LoginPanel2, 'onToggle')] })],
              children: [
                image('ui/check/box', {
                  name: 'Box',
                  pos: [-122, 0],
                  children: [image('ui/check/tick', { name: 'Checkmark', active: false })],
                }),
                { ...line('我已阅读并同意'), pos: [48, 0] },
              ],
            },
            link('用户协议', 'userAgreement'),
            line('与'),
            link('隐私政策', 'userPrivacyUrl'),
          ],
        },
        {
          name: 'readPanel',
          active: false,
          fill: true,
          with: [exclusiveFade],
          children: [
            { ...mask, name: 'SpriteSplash' },
            {
              name: 'alert_2',
              size: [820, 480],
              children: [
                panel(820, 480, '提示'),
                {
                  name: 'Question',
                  pos: [0, 50],
                  with: [part(Stack)],
                  children: ['是否阅读并同意', '?'].map(text => ({
                    with: [part(Label, { text, fontSize: 44, color: brown })],
                  })),
                },
                button('noAgreeBtn', 'brown', '不同意', {
                  pos: [-180, -130],
                  size: [320, 120],
                  with: [part(Button, { clicks: [call('LoginPanel2', LoginPanel2, 'onCloseReadPanel')] })],
                }),
                button('agreeBtn', 'orange', '同意', {
                  pos: [180, -130],
                  size: [320, 120],
                  with: [part(Button, { clicks: [call('LoginPanel2', LoginPanel2, 'onAgree')] })],
                }),
              ],
            },
          ],
        },
      ],
    },
  ],
});
