import { IModel } from '../framework';

/** What the server wants a new player to be shown. */
export interface ReceiveGuideConfig {
  guide_flag: number;
  guide_first_flag: number;
  guide_flag_data?: { max_cash: number; ad_type: string; auxiliary_type: number };
}

export abstract class IGuideCtrl {
  /** Nobody is guided any more. */
  abstract readonly isEnd: boolean;
  /** The player is to be shown how to bid: the server then lets him bid first. */
  abstract readonly isRunConfig4: boolean;
  /** After each reply about the player. */
  abstract runConfig1(data: ReceiveGuideConfig): void;
  /** After each settlement. */
  abstract runConfig2(guide_flag?: number, guide_first_flag?: number): void;
}

/** What the guide tells the reward features. */
export abstract class IGuideModel extends IModel {
  /** Off: rewards open no pop-up. */
  abstract isShowGainView: boolean;
  /** Names the new player's red packet in its claim. */
  abstract ad_type: string;
  /** What the red packet promises, in yuan. */
  abstract max_cash: number;
  /** Off: nothing is said before a video. */
  abstract isShowToast: boolean;
}

/** What the guide knows of withdrawals. */
export abstract class IGuideClickExtractModel {
  /** The player has touched the button that he was shown. */
  abstract isForceTouch: boolean;
  /** A withdrawal has gone through. */
  abstract isExtractSuccess: boolean;
}
