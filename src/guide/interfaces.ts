import { IModel } from '../framework';

/** Flags from the server that determine which guide a new player sees. */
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
  /** Starts the guide to the first red packet or to the start button, depending on the flags in `data`. */
  abstract runConfig1(data: ReceiveGuideConfig): void;
  /** Ends the guide for the first round, and prepares the guide for the first withdrawal. */
  abstract runConfig2(guide_flag?: number, guide_first_flag?: number): void;
}

/** Settings that the guide passes to the reward features. */
export abstract class IGuideModel extends IModel {
  /** Whether the reward pop-up opens when the player receives a reward. */
  abstract isShowGainView: boolean;
  /** Identifies the red packet for new players in a claim. */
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
