import { APopupView } from '../../toolkit';
import type { PopupType } from '../../toolkit/interfaces';

/** The wheel. */
export class TurnTablePop extends APopupView {
  override getType(): PopupType {
    return TurnTablePop;
  }
}

/** A prize of the wheel that has been paid out at once. */
export class TurntableExtractPop extends APopupView {
  override getType(): PopupType {
    return TurntableExtractPop;
  }
}

/** The reward for a row of wins. */
export class WinRepeatedlyPopView extends APopupView {
  override getType(): PopupType {
    return WinRepeatedlyPopView;
  }
}

export class TaskPopView extends APopupView {
  override getType(): PopupType {
    return TaskPopView;
  }
}

/** The reward of one task. */
export class TaskGainPopView extends APopupView {
  override getType(): PopupType {
    return TaskGainPopView;
  }
}
