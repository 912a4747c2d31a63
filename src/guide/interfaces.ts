import { IModel } from '../framework';

/** Tells the client which guide to show to a new player. */
export interface ReceiveGuideConfig {
  guide_flag: number;
  guide_first_flag: number;
  guide_flag_data?: { max_cash: number; ad_type: string; auxiliary_type: number };
}

export abstract class IGuideCtrl {
  /** The guide is over. */
  abstract readonly isEnd: boolean;
  /** The bidding guide is due; the server then lets the player bid first. */
  abstract readonly isRunConfig4: boolean;
  /** Called after each player-information reply. */
  abstract runConfig1(data: ReceiveGuideConfig): void;
  /** Called after each settlement. */
  abstract runConfig2(guide_flag?: number, guide_first_flag?: number): void;
}

/** Settings that the guide passes to the reward features. */
export abstract class IGuideModel extends IModel {
  /** If `false`, rewards open no pop-up. */
  abstract isShowGainView: boolean;
  /** Identifies the new-player red packet in the claim request. */
  abstract ad_type: string;
  /** Amount shown on the red packet, in yuan. */
  abstract max_cash: number;
  /** If `false`, no toast appears before a video. */
  abstract isShowToast: boolean;
}

/** State that the guide shares with the withdrawal feature. */
export abstract class IGuideClickExtractModel {
  /** The player has touched the highlighted button. */
  abstract isForceTouch: boolean;
  /** A withdrawal has succeeded. */
  abstract isExtractSuccess: boolean;
}
