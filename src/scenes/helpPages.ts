/*
 * Builds the help window from two parts: `page` holds the web view, and `fadePopUp` wraps it in a
 * window whose close node is a wide red title bar. The adaptation component receives both the bar
 * and the web view by path, so renaming `UserCenterPanel` or `page` also requires a change to that
 * path.
 */
import { UserCenterPanel, UserCenterPopView, userCenterAdaptation, webOpenKeFu } from '../account/helpPages';
import { hex, Label, part, prefab, ref, WebView } from '../engine';
import { PopupOf } from '../toolkit';
import { everywhere } from './responsive';
import { image, webPage } from './shared';
import { brown, caption } from './textStyles';
import { closeButtonPath, contentPath, fadePopUp } from './windows';

/**
 * The paper comes first so that it lies behind the label and the web view. The anchor puts the top
 * edge of the web view at its node's position, so its 1820 units extend downwards only.
 */
const page = prefab({
  name: 'UserCenterPanel',
  with: [part(UserCenterPanel, { webViewNode: ref('page', WebView), tipLabel: ref('tipLabel', Label) })],
  children: [
    image('ui/dot', { name: 'Paper', size: everywhere, color: hex('#fff3dc') }),
    { name: 'tipLabel', with: [part(Label, { fontSize: 40, color: brown })] },
    {
      name: 'page',
      size: [1080, 1820],
      anchor: [0.5, 1],
      with: [webPage, part(webOpenKeFu)],
    },
  ],
});

/** The help page, in a full-screen window. */
export const UserCenter = fadePopUp('userCenterPopUp', {
  with: [
    part(PopupOf, { type: UserCenterPopView }),
    part(userCenterAdaptation, {
      closeNode: ref(closeButtonPath),
      webViewNode: ref(`${contentPath}/UserCenterPanel/page`),
    }),
  ],
  node: { children: [page] },
  close: image('ui/dot', {
    size: [1200, 100], // covers the width of the screen even while it is pressed
    color: hex('#8f170f'),
    children: [
      // Colours the strip above the bar, on both sides of the camera notch.
      image('ui/dot', {
        name: 'Top',
        pos: [0, 50],
        size: [1200, 1000],
        anchor: [0.5, 0],
        color: hex('#b5281d'),
      }),
      { name: 'Title', with: [caption('用户中心', 44)] },
      image('ui/close', { name: 'Cross', pos: [480, 0], scale: 0.8 }),
    ],
  }),
});
