import { PrivacyPopView } from '../../account/spare/privacyPopUp';
import { part } from '../../engine';
import { PopupOf } from '../../toolkit';
import { privacyPanel } from '../consent';
import { fadePopUp } from '../shared';

/** The same as a pop-up. No scene has it. */
export const PrivacyPopUp = fadePopUp('PrivacyPopUp', {
  with: [part(PopupOf, { type: PrivacyPopView })],
  node: { children: [privacyPanel] },
  close: { active: false },
});
