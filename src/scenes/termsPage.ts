/*
 * Builds a window that shows a web page under one of two titles. `page` fills in the nodes of
 * `PopView` and hands them to `JumpWebView`. The outer pop-up switches off its own close control,
 * which leaves the `CloseBtn` inside `page`.
 */
import { JumpWebView, JumpWebViewPopView } from '../account/termsPage';
import { Label, type NodeData, part, prefab, ref, use, WebView } from '../engine';
import { SafeAreaToTop } from '../host';
import { PopupOf } from '../toolkit';
import { button } from './buttons';
import { image, webPage } from './shared';
import { brown, caption } from './textStyles';
import { fadePopUp, PopView, panel } from './windows';

/**
 * The text is also the node's name, and `titleList` finds the titles by that name. Change both
 * together.
 */
const title = (text: string): NodeData => ({
  name: text,
  active: false,
  pos: [0, 8],
  with: [caption(text, 52)],
});

/**
 * The web page spans y = -680 to 720, which fits between the button's top at -710 and the ribbon's
 * bottom at 736. It comes after `tipLabel`, so it is drawn over it.
 */
const page = prefab(
  use(PopView, {
    at: {
      Frame: {
        size: [1040, 1700],
        with: [
          part(JumpWebView, {
            webViewNode: ref('Frame/page', WebView),
            angree: ref('Frame/angree'),
            closeNode: ref('CloseBtn'),
            titleList: [ref('Frame/Titles/用户协议'), ref('Frame/Titles/隐私政策')],
            tipLabel: ref('Frame/tipLabel', Label),
          }),
        ],
        children: [
          panel(1040, 1700),
          image('ui/ribbon', {
            name: 'Titles',
            pos: [0, 796],
            size: [520, 120],
            children: [title('用户协议'), title('隐私政策')],
          }),
          { name: 'tipLabel', with: [part(Label, { fontSize: 40, color: brown })] },
          { name: 'page', pos: [0, 20], size: [980, 1400], with: [webPage] },
          button('angree', 'orange', '我知道了', { pos: [0, -766], size: [420, 112] }),
        ],
      },
      CloseBtn: { pos: [465, 796] },
    },
  }),
);

/** The user agreement and privacy policy, drawn over all other windows. */
export const TermsPage = fadePopUp('JumpWebViewPopUp', {
  with: [part(PopupOf, { type: JumpWebViewPopView })],
  node: { fill: true, with: [part(SafeAreaToTop)], children: [page] },
  close: { active: false },
});
