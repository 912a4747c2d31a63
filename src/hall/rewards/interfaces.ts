import { Component } from '../../engine';
import { IModel, IProcesser, IProcesser1, IViewModel } from '../../framework';
import type { IFinishModel } from '../../table/hand/interfaces';
import type { PopupType } from '../../toolkit/interfaces';

/** Gold ingots, as their labels show them. */
export abstract class IGold extends IModel {
  abstract gold: number;
}

export abstract class IGoldView extends IViewModel {
  abstract set gold(v: string);
}

/** Paints every label of the own balance. */
export abstract class IGoldBus extends IProcesser<IGold> {}

export abstract class IGoldViewBus extends IProcesser1<IGold, IGoldView> {}

/** Stands beside the button of a rewarded video and acts on its outcome. */
export abstract class AAdFinish extends Component {
  /** Whether the video was watched to its end. */
  onAdFinish(_isReward: boolean): void {}
}

/** Turns the close button of a pop-up into one that plays the pop-up's video, and back. */
export abstract class IPopupCloseBus {
  abstract SetActive(type: PopupType, active: boolean): void;
}

/** The last settlement, for the coins that fly when its window closes. */
export abstract class IFinishCloseUseGoldAnim extends IModel {
  data?: IFinishModel;
}
