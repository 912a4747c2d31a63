// Spare: an alternative way for the barrage setting to control rowBarrage.ts.

import { IMarquessProcesserImplement } from '../allMarquees';
import { BarrageManager } from '../rowBarrage';

/** Stops and starts the lines, whereas the bound implementation hides and shows them. */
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
