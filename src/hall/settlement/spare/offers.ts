// Unused: offer handlers that only write to the log.

import { log } from '../../../engine';
import type { IFinishDialogBus } from '../interfaces';

export class DiamondVideoFinishBus implements IFinishDialogBus {
  readonly key = 'gold';
  Process(): void {}
}

export class FreeRedDialogBus implements IFinishDialogBus {
  readonly key = 'free_package';
  Process(): void {}
}

export class LevelRewardDialogBus implements IFinishDialogBus {
  readonly key: string = 'level';
  /**
   * The parameter has to be declared, although it is not used: the override in
   * `TestFinisgDialogBus` requires an argument and would not compile otherwise.
   */
  Process(_data: object): void {}
}

export class LuckyDialogBus implements IFinishDialogBus {
  readonly key = 'lucky';
  Process(): void {}
}

/**
 * Inherits the key `level`, so registering it together with its base class would handle the same
 * offer twice.
 */
export class TestFinisgDialogBus extends LevelRewardDialogBus {
  override Process(data: object): void {
    log(data);
  }
}
