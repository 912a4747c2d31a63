import type { Timer } from './clock';
import type { Component } from './component';
import { guard, internal } from './lifecycle';

const running = new Set<ComponentTimer>();
export let frameCount = 0;

/** A timer that pauses while its component is inactive and stops when the component is destroyed. */
export class ComponentTimer implements Timer {
  private remaining: number;
  /** The frame in which the timer was created. The timer starts in the next frame. */
  private readonly startFrame = frameCount;

  constructor(
    private readonly owner: Component,
    private readonly seconds: number,
    private readonly fn: () => void,
    private readonly repeats: boolean,
  ) {
    this.remaining = seconds;
    if (owner.alive) running.add(this);
  }

  stop(): void {
    running.delete(this);
  }

  /** @internal */
  advance(dt: number): void {
    const { owner, seconds } = this;
    if (!owner.alive) this.stop();
    if (this.startFrame === frameCount || !owner[internal].active) return;
    this.remaining -= dt;
    // A long frame may contain several intervals. The tolerance makes up for rounding errors.
    while (this.remaining <= 1e-9 && owner[internal].active && running.has(this)) {
      if (!this.repeats) this.stop();
      this.remaining += seconds;
      guard(() => `timer of ${owner.constructor.name} on ${owner.node.path}`, this.fn);
      if (seconds <= 0) return;
    }
  }
}

export function beginFrame(): void {
  frameCount++;
}

export function advanceTimers(dt: number): void {
  for (const timer of running) timer.advance(dt);
}
