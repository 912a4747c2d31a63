import type { Timer } from './clock';
import type { Component } from './component';
import { guard, internal } from './lifecycle';

const running = new Set<ComponentTimer>();
/** Counts the frames begun. */
export let frame = 0;

/** Counts the time in which its component shows, and dies with it. */
export class ComponentTimer implements Timer {
  private remaining: number;
  /** What begins during a frame counts from the next one. */
  private readonly startFrame = frame;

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
    if (this.startFrame === frame || !owner[internal].active) return;
    this.remaining -= dt;
    // A long frame may hold several rounds. A rounding error must not cost a frame.
    while (this.remaining <= 1e-9 && owner[internal].active && running.has(this)) {
      if (!this.repeats) this.stop();
      this.remaining += seconds;
      guard(() => `timer of ${owner.constructor.name} on ${owner.node.path}`, this.fn);
      if (seconds <= 0) return;
    }
  }
}

export function beginFrame(): void {
  frame++;
}

export function advanceTimers(dt: number): void {
  for (const timer of running) timer.advance(dt);
}
