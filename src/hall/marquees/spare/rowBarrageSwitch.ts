// Unused: turns the marquee of rowBarrage.ts on and off. The game uses allMarquees.ts instead.

import { IMarquessProcesserImplement } from '../allMarquees';
import { BarrageManager } from '../rowBarrage';

/** When the player turns the marquees off, this stops the messages instead of only hiding them. */
export class RowBarrageProcessor extends IMarquessProcesserImplement {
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
