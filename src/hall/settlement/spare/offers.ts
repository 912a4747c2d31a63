// Spare: offers that a settlement may name and that open nothing.

import { log } from '../../../engine';
import { IFinishDialogBus } from '../interfaces';

export class DiamondVideoFinishBus extends IFinishDialogBus {
  readonly key = 'gold';
  Process(): void {}
}

export class FreeRedDialogBus extends IFinishDialogBus {
  readonly key = 'free_package';
  Process(): void {}
}

export class LevelRewardDialogBus extends IFinishDialogBus {
  readonly key: string = 'level';
  Process(_data: object): void {}
}

export class LuckyDialogBus extends IFinishDialogBus {
  readonly key = 'lucky';
  Process(): void {}
}

export class TestFinisgDialogBus extends LevelRewardDialogBus {
  override Process(data: object): void {
    log(data);
  }
}
