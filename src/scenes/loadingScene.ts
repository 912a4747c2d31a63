/*
 * Assembles the login scene under one canvas: background, progress bar, login panel and the
 * windows for consent, real name, age notice and terms. The progress bar and the consent panel
 * start inactive. The background gets its age button here, through an override at
 * `Corners/ageTip`.
 */
import { OpenAgeTip } from '../account/ageNotice';
import { CustomizeBind, LoadingScene } from '../account/loadingScene';
import { NetInitor } from '../connection';
import { Button, CanvasRoot, call, part, prefab, use } from '../engine';
import { AgeNotice } from './ageNotice';
import { privacyPanel } from './consent';
import { LoadingBG } from './firstScreen';
import { Loading } from './loadingProgress';
import { LoginPanel } from './loginPanel';
import { RealNameForm } from './realNameForm';
import { TermsPage } from './termsPage';

/**
 * Counted from the root of the scene, while the override below counts from `LoadingBG`. Both paths
 * must name the same node.
 */
const ageTip = 'Canvas/LoadingBG/Corners/ageTip';

/** The second scene: consent, connection and login. */
export const loadingScene = prefab({
  children: [
    {
      name: 'Canvas',
      with: [part(CanvasRoot), part(CustomizeBind), part(NetInitor), part(LoadingScene)],
      children: [
        use(LoadingBG, {
          at: {
            'Corners/ageTip': {
              with: [part(OpenAgeTip), part(Button, { clicks: [call(ageTip, OpenAgeTip, 'open')] })],
            },
          },
        }),
        use(Loading, { active: false }),
        LoginPanel,
        use(privacyPanel, { active: false }),
        RealNameForm,
        AgeNotice,
        TermsPage, // comes last, because it opens on top of other windows
      ],
    },
  ],
});
