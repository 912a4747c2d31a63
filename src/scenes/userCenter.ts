/*
 * Turns `FadePopUp` into a full-screen web window by filling in nodes at paths inside it. Two
 * components share the `page` node: `UserCenterPanel` uses its `WebView`, and
 * `userCenterAdaptation` gets the node together with the close bar.
 */
import { UserCenterPanel, UserCenterPopView, userCenterAdaptation, webOpenKeFu } from '../account';
import { hex, Label, part, picture, prefab, ref, Sprite, use, WebView } from '../engine';
import { brown, caption, FadePopUp, image } from './shared';

/**
 * Has to match the node names inside `FadePopUp`, since it serves both in refs and as a key of
 * `at`.
 */
const anim = 'PopUpView/View/Anim';
/**
 * Ends in the name of the node added below; rename both together.
 */
const panel = `${anim}/Node/UserCenterPanel`;

/**
 * Stretches one small picture over the whole node, so the node's `size` decides the area that gets
 * the colour.
 */
const plain = (color: string) =>
  part(Sprite, { picture: picture('ui/dot'), stretch: true, color: hex(color) });

/** The help pages fill the screen; the bar above them closes them. */
export const UserCenter = prefab(
  use(FadePopUp, {
    name: 'userCenterPopUp',
    at: {
      PopUpView: {
        with: [
          part(UserCenterPopView),
          part(userCenterAdaptation, {
            closeNode: ref(`${anim}/CloseBtn`),
            webViewNode: ref(`${panel}/page`),
          }),
        ],
      },
      [`${anim}/Node`]: {
        kids: [
          {
            name: 'UserCenterPanel',
            with: [
              part(UserCenterPanel, {
                webViewNode: ref(`${panel}/page`, WebView),
                tipLabel: ref(`${panel}/tipLabel`, Label),
              }),
            ],
            kids: [
              { name: 'Paper', size: [1080, 2600], with: [plain('#fff3dc')] },
              // Behind the notch.
              { name: 'Top', pos: [0, 1300], size: [1080, 1000], with: [plain('#b5281d')] },
              { name: 'tipLabel', with: [part(Label, { fontSize: 40, color: brown })] },
              {
                name: 'page',
                size: [1080, 1820],
                anchor: [0.5, 1],
                with: [part(WebView), part(webOpenKeFu)],
              },
            ],
          },
        ],
      },
      [`${anim}/CloseBtn`]: {
        size: [1080, 100],
        with: [plain('#8f170f')],
        kids: [
          { name: 'Title', with: [caption('用户中心', 44)] },
          image('ui/close', { name: 'Cross', pos: [480, 0], scale: 0.8 }),
        ],
      },
    },
  }),
);
