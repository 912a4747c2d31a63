// Unused: shows the consent panel from consent.ts in a pop-up.

import { PrivacyPopView } from '../../account/spare/privacyPopUp';
import { part } from '../../engine';
import { PopupOf } from '../../toolkit';
import { privacyPanel } from '../consent';
import { fadePopUp } from '../windows';

export const PrivacyPopUp = fadePopUp('PrivacyPopUp', {
  with: [part(PopupOf, { type: PrivacyPopView })],
  node: { children: [privacyPanel] },
  close: { active: false },
});
