/*
 * Defines pop-ups that take all their behaviour from `APopupView` and add only `getType`. It
 * returns the abstract class that the pop-up implements, as a runtime value, so those classes
 * can't be imported with `import type`.
 */
import { APopupView } from '../../toolkit';
import type { PopupType } from '../../toolkit/interfaces';
import { TaskGainPopView, TaskPopView, TurnTablePop, WinRepeatedlyPopView } from './interfaces';

export class WheelPopUp extends APopupView implements TurnTablePop {
  override getType(): PopupType {
    return TurnTablePop;
  }
}

export class WinStreakPopUp extends APopupView implements WinRepeatedlyPopView {
  override getType(): PopupType {
    return WinRepeatedlyPopView;
  }
}

export class TasksPopUp extends APopupView implements TaskPopView {
  override getType(): PopupType {
    return TaskPopView;
  }
}

export class TaskRewardPopUp extends APopupView implements TaskGainPopView {
  override getType(): PopupType {
    return TaskGainPopView;
  }
}
