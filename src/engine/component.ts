import type { Timer } from './clock';
import { ComponentState, destroyComponent, internal, refreshComponentActive, relayout } from './lifecycle';
import type { SceneNode } from './node';
import { ComponentTimer } from './timers';

/** Behaviour of a node. `node` and the fields from scene data are set after construction. */
export abstract class Component {
  node!: SceneNode;
  readonly [internal] = new ComponentState();

  /** Called once, when the component first enters the scene, even if it is inactive. */
  onLoad?(): void;
  /** Called each time the component becomes active, which means that it is enabled and its node is shown. */
  onEnable?(): void;
  /** Called once, after the first `onEnable` and before the first `update`. */
  start?(): void;
  /** Called every frame while the component is active. */
  update?(dt: number): void;
  /** Called each time the component stops being active. */
  onDisable?(): void;
  /** Called once when the component is destroyed, provided that `onLoad` was called. */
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

  /** Calls `fn` once after a delay. The timer pauses while the component is inactive. */
  after(seconds: number, fn: () => void): Timer {
    return new ComponentTimer(this, seconds, fn, false);
  }

  /** Calls `fn` at regular intervals. The timer pauses while the component is inactive. */
  every(seconds: number, fn: () => void): Timer {
    return new ComponentTimer(this, seconds, fn, true);
  }

  destroy(): void {
    if (this.alive) destroyComponent(this);
  }
}
