/*
 * Gives each gift window a class of its own whose getType returns that class. The class is written
 * out by name in each method, so a subclass reports its parent's type unless it overrides getType
 * as well.
 */
import { APopupView } from '../../toolkit';
import type { PopupType } from '../../toolkit/interfaces';

// The windows of the gifts, by which features and reports know them.

export class CardRecorderPopView extends APopupView {
  override getType(): PopupType {
    return CardRecorderPopView;
  }
}

export class DailyPopView extends APopupView {
  override getType(): PopupType {
    return DailyPopView;
  }
}

export class DiamondVideoPop extends APopupView {
  override getType(): PopupType {
    return DiamondVideoPop;
  }
}

export class FreeRedEnvelopePopView extends APopupView {
  override getType(): PopupType {
    return FreeRedEnvelopePopView;
  }
}

export class LuckyRedPacketPopView extends APopupView {
  override getType(): PopupType {
    return LuckyRedPacketPopView;
  }
}

export class LevelRewardPop extends APopupView {
  override getType(): PopupType {
    return LevelRewardPop;
  }
}
