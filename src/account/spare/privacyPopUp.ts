// Unused: shows the consent panel from consent.ts in a pop-up.

import { IPopUpView } from '../../toolkit';

export abstract class PrivacyPopView extends IPopUpView {}
