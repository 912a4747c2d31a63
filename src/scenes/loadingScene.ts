import { CustomizeBind, LoadingScene } from '../account';
import { NetInitor } from '../connection';
import { CanvasRoot, part, prefab, use } from '../engine';
import { Letters } from './letters';
import { Loading, LoadingBG } from './loadingBackground';
import { privacyPanel } from './loginConsent';
import { LoginPanel } from './loginPanel';

/** Consent, connection and login. */
export const loadingScene = prefab({
  kids: [
    {
      name: 'Canvas',
      // The bindings come before the connection, and both before what starts.
      with: [part(CanvasRoot), part(CustomizeBind), part(NetInitor), part(LoadingScene)],
      kids: [LoadingBG, use(Loading, { active: false }), LoginPanel, use(privacyPanel, { active: false })],
    },
    // Whoever stays here has something to read.
    { name: 'Letters', with: [part(Letters, { delay: 1 })] },
  ],
});
