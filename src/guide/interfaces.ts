/** What the server wants a new player to be shown. */
export interface ReceiveGuideConfig {
  guide_flag: number;
  guide_first_flag: number;
  guide_flag_data?: { max_cash: number; ad_type: string; auxiliary_type: number };
}

export abstract class IGuideCtrl {
  /** The player is to be shown how to bid: the server then deals him a hand for it. */
  abstract readonly isRunConfig4: boolean;
  /** After each reply about the player. */
  abstract runConfig1(data: ReceiveGuideConfig): void;
  /** After each settlement. */
  abstract runConfig2(guide_flag?: number, guide_first_flag?: number): void;
}
