import type { Timer } from './clock';
import { destroyComponent, fit, Life, life, settleComponent } from './lifecycle';
import type { SceneNode } from './node';
import { ComponentTimer } from './timers';

/** Behaviour on a node. `node` and the fields are set after construction. */
export abstract class Component {
  node!: SceneNode;
  readonly [life] = new Life();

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
  [fit]?(): void;

  get enabled(): boolean {
    return this[life].enabled;
  }

  set enabled(on: boolean) {
    if (on === this.enabled || !this.alive) return;
    this[life].enabled = on;
    this.node.changed();
    settleComponent(this);
  }

  get alive(): boolean {
    return this[life].alive;
  }

  /** Calls once after `s` seconds in which the component shows. */
  after(s: number, fn: () => void): Timer {
    return new ComponentTimer(this, s, fn, false);
  }

  /** Calls every `s` seconds in which the component shows. */
  every(s: number, fn: () => void): Timer {
    return new ComponentTimer(this, s, fn, true);
  }

  destroy(): void {
    if (this.alive) destroyComponent(this);
  }
}
