import type { Timer } from './clock';
import { ComponentState, destroyComponent, internal, refreshComponentActive, relayout } from './lifecycle';
import type { SceneNode } from './node';
import { ComponentTimer } from './timers';

/** Behaviour on a node. `node` and the fields are set after construction. */
export abstract class Component {
  node!: SceneNode;
  readonly [internal] = new ComponentState();

  /** Once, when first in the scene, hidden or not. */
  onLoad?(): void;
  /** Each time it comes to show. */
  onEnable?(): void;
  /** Once, in the first frame in which it shows. */
  start?(): void;
  /** Every frame while it shows. */
  update?(dt: number): void;
  /** Each time it comes to hide. */
  onDisable?(): void;
  /** Once, if it was loaded. */
  onDestroy?(): void;
  [relayout]?(): void;

  get enabled(): boolean {
    return this[internal].enabled;
  }

  set enabled(on: boolean) {
    if (on === this.enabled || !this.alive) return;
    this[internal].enabled = on;
    this.node.invalidate();
    refreshComponentActive(this);
  }

  get alive(): boolean {
    return this[internal].alive;
  }

  /** Calls once. Only time in which the component shows counts. */
  after(seconds: number, fn: () => void): Timer {
    return new ComponentTimer(this, seconds, fn, false);
  }

  /** Calls again and again. Only time in which the component shows counts. */
  every(seconds: number, fn: () => void): Timer {
    return new ComponentTimer(this, seconds, fn, true);
  }

  destroy(): void {
    if (this.alive) destroyComponent(this);
  }
}
