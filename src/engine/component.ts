import type { Timer } from './clock';
import { ComponentState, destroyComponent, internal, refreshComponentActive, relayout } from './lifecycle';
import type { SceneNode } from './node';
import { ComponentTimer } from './timers';

/** Behaviour of a node. `node` and the fields from scene data are set after construction. */
export abstract class Component {
  node!: SceneNode;
  readonly [internal] = new ComponentState();

  /** Called once, when the component first enters the scene, active or not. */
  onLoad?(): void;
  /** Called each time the component becomes active: enabled, on a node that is shown. */
  onEnable?(): void;
  /** Called once, in the first frame in which the component is active. */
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

  /** Calls `fn` once. Only time in which the component is active counts. */
  after(seconds: number, fn: () => void): Timer {
    return new ComponentTimer(this, seconds, fn, false);
  }

  /** Calls `fn` repeatedly. Only time in which the component is active counts. */
  every(seconds: number, fn: () => void): Timer {
    return new ComponentTimer(this, seconds, fn, true);
  }

  destroy(): void {
    if (this.alive) destroyComponent(this);
  }
}
