// Spare: the consent panel of consent.ts as a pop-up.

import { IPopUpView } from '../../toolkit';

export abstract class PrivacyPopView extends IPopUpView {}
