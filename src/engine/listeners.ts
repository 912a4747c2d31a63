import { guard } from './lifecycle';
import type { NodeEvent, TouchInfo } from './touch';

interface Listener {
  kind: NodeEvent;
  fn: (touch: TouchInfo) => void;
  once: boolean;
}

/** The event listeners of a node or of the screen. The oldest listener is called first. */
export class Listeners {
  private all: readonly Listener[] = [];

  add(kind: NodeEvent, fn: (touch: TouchInfo) => void, once = false): () => void {
    const listener = { kind, fn, once };
    this.all = [...this.all, listener];
    return () => this.removeListener(listener);
  }

  remove(kind: NodeEvent, fn?: (touch: TouchInfo) => void): void {
    this.all = this.all.filter(l => l.kind !== kind || (fn !== undefined && l.fn !== fn));
  }

  /** Whether there are listeners for touches. `toggle` listeners do not count. */
  get hasTouchListeners(): boolean {
    return this.all.some(l => l.kind !== 'toggle');
  }

  /** Calls the listeners for an event. Skips listeners that were added or removed during the event. */
  emit(kind: NodeEvent, touch: TouchInfo, where: () => string): void {
    for (const listener of this.all) {
      if (listener.kind !== kind || !this.all.includes(listener)) continue;
      if (listener.once) this.removeListener(listener);
      guard(where, () => listener.fn(touch));
    }
  }

  private removeListener(listener: Listener): void {
    this.all = this.all.filter(l => l !== listener);
  }
}
