import { IPopUpView } from '../../toolkit';

/** The same panel as a pop-up; no scene has one. */
export abstract class PrivacyPopView extends IPopUpView {}
