// Spare: another way for the barrage setting to work on rowBarrage.ts.

import { IMarquessProcesserImplement } from '../allMarquees';
import { BarrageManager } from '../rowBarrage';

/** Stops and starts the lines where the bound one hides and shows them. */
export class RowBarrageProcesser extends IMarquessProcesserImplement {
  override openBarrage(): void {
    for (const manager of this.managers) manager.open();
  }

  override closeBarrage(): void {
    for (const manager of this.managers) manager.close();
  }

  private get managers(): BarrageManager[] {
    return this.views.flatMap(({ getBarrage }) => getBarrage?.getAll(BarrageManager) ?? []);
  }
}
