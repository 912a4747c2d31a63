/*
 * Sends messages and visibility changes to all registered marquees, and remembers the latest list
 * for code that asks later. The views are looked up on each call, so marquees that register in
 * between are included the next time.
 */
import { AutoBind, objectMgr } from '../../framework';
import { IMarquessProcesser, IMarquessView, type MarquessData } from './interfaces';

@AutoBind(IMarquessProcesser)
export class IMarquessProcesserImplement implements IMarquessProcesser {
  private list: MarquessData[] = [];

  Process(list: MarquessData[]): void {
    for (const view of this.views) view.list = list;
    this.list = list;
  }

  addMarquessData(data: MarquessData): void {
    // Replaces the remembered list with this single message instead of appending to it.
    this.Process([data]);
  }

  /** Returns the messages that were passed to the marquees most recently. */
  getMarquessList(): MarquessData[] {
    return this.list;
  }

  setActive(active: boolean): void {
    for (const { selfNode } of this.views) selfNode.active = active;
  }

  openBarrage(): void {
    this.showBarrage(true);
  }

  closeBarrage(): void {
    this.showBarrage(false);
  }

  protected get views(): IMarquessView[] {
    return objectMgr.GetNewedObjects(IMarquessView);
  }

  private showBarrage(active: boolean): void {
    // `getBarrage` is a getter that yields a node, not a method; marquees without such a node are
    // skipped.
    for (const { getBarrage } of this.views) if (getBarrage) getBarrage.active = active;
  }
}
