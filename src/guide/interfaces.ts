import { IModel } from '../framework';

/** Flags from the server that determine where the guide starts. */
export interface ReceiveGuideConfig {
  guide_flag: number;
  guide_first_flag: number;
  guide_flag_data?: { max_cash: number; ad_type: string; auxiliary_type: number };
}

export abstract class IGuideCtrl {
  /** Whether the guide is over. */
  abstract readonly isEnd: boolean;
  /** Whether the client asks the server to let the player bid first. */
  abstract readonly isRunConfig4: boolean;
  /** Starts the guide if the flags in `data` request it. */
  abstract runConfig1(data: ReceiveGuideConfig): void;
  /** Continues the guide after the first round. */
  abstract runConfig2(guide_flag?: number, guide_first_flag?: number): void;
}

/** Settings that the guide passes to the reward features. */
export abstract class IGuideModel extends IModel {
  /** Whether the reward pop-up opens when the player receives a reward. */
  abstract isShowGainView: boolean;
  /** Identifies the server's offer. The claim must contain this value. */
  abstract ad_type: string;
  /** Amount shown on the red packet for new players, in yuan. */
  abstract max_cash: number;
  /** Whether a toast appears before a video. */
  abstract isShowToast: boolean;
}

/** State that the guide shares with the withdrawal feature. */
export abstract class IGuideClickExtractModel {
  /** Whether the player has touched the highlighted withdrawal button. */
  abstract isForceTouch: boolean;
  /** Whether a withdrawal has succeeded. */
  abstract isExtractSuccess: boolean;
}
