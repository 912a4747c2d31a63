import { Component } from './component';
import { type Ease, type EaseName, easing } from './easing';
import { guard } from './lifecycle';
import type { Point } from './matrix';
import { SceneNode } from './node';
import { frame } from './timers';

/** The numbers and points of an object, accessors included. */
export type Values<T> = { [K in keyof T as T[K] extends number | Point ? K : never]?: T[K] };

type Value = number | Point;

interface Step {
  seconds: number;
  /** Reads the start values; what it returns gets the ratio, 0 to 1. */
  begin?(): (ratio: number) => void;
  call?(): void;
}

const running = new Set<Sequence<object>>();

/** Steps that run one after the other on the frame clock, whether the target shows or not. */
export class Sequence<T extends object = object> {
  private readonly steps: Step[] = [];
  private passes = 1;
  private told?: (ratio: number) => void;
  private at = 0;
  private spent = 0;
  private play?: (ratio: number) => void;
  private born = 0;

  constructor(readonly target: T) {}

  /** Moves numbers and points of the target from where they are when the step begins. */
  to(values: Values<T>, seconds: number, ease?: EaseName): this {
    const curve = easing(ease);
    this.steps.push({ seconds, begin: () => moves(this.target, values, curve) });
    return this;
  }

  wait(seconds: number): this {
    this.steps.push({ seconds });
    return this;
  }

  call(fn: () => void): this {
    this.steps.push({ seconds: 0, call: fn });
    return this;
  }

  /** How often the whole sequence runs. */
  times(n: number): this {
    this.passes = n;
    return this;
  }

  forever(): this {
    return this.times(Number.POSITIVE_INFINITY);
  }

  /** Told the ratio of the running step, 0 to 1, each time it moves. */
  onStep(fn: (ratio: number) => void): this {
    this.told = fn;
    return this;
  }

  go(): this {
    this.at = 0;
    this.spent = 0;
    this.play = undefined;
    this.born = frame;
    running.add(this);
    return this;
  }

  /** Ends it where it stands, without further calls. */
  stop(): void {
    running.delete(this);
  }

  /** @internal */
  advance(dt: number): void {
    if (this.born === frame) return;
    if (isGone(this.target)) return this.stop();
    let left = dt;
    // At most one whole pass without length a frame, or an endless one would never return.
    for (let idle = 0; running.has(this) && idle <= this.steps.length; ) {
      if (this.at === this.steps.length && !this.again()) return;
      const step = this.steps[this.at];
      if (!step) return this.stop();
      const used = Math.min(left, step.seconds - this.spent);
      this.spent += used;
      left -= used;
      const done = this.spent >= step.seconds - 1e-9;
      this.run(step, done ? 1 : this.spent / step.seconds);
      if (!done) return;
      idle = used > 0 ? 0 : idle + 1;
      this.at++;
      this.spent = 0;
      this.play = undefined;
      if (this.at === this.steps.length && this.passes === 1) return this.stop();
    }
  }

  private again(): boolean {
    this.passes--;
    this.at = 0;
    return true;
  }

  private run(step: Step, ratio: number): void {
    guard(
      () => 'animation',
      () => {
        this.play ??= step.begin?.();
        this.play?.(ratio);
        if (step.seconds > 0) this.told?.(ratio);
        step.call?.();
      },
    );
  }
}

function isGone(target: object): boolean {
  return (target instanceof SceneNode || target instanceof Component) && !target.alive;
}

function moves<T extends object>(target: T, values: Values<T>, ease: Ease): (ratio: number) => void {
  const own = target as Record<string, Value>;
  const tracks = Object.entries(values as Record<string, Value>).map(([key, to]) => ({
    key,
    to,
    from: own[key],
  }));
  return ratio => {
    const t = ease(ratio);
    for (const { key, from, to } of tracks) own[key] = between(from, to, t);
  };
}

function between(from: Value, to: Value, t: number): Value {
  if (typeof from === 'number' && typeof to === 'number') return from + (to - from) * t;
  if (typeof from === 'number' || typeof to === 'number') return to;
  return { x: from.x + (to.x - from.x) * t, y: from.y + (to.y - from.y) * t };
}

/** Builds a sequence for the target; `go()` starts it. */
export function animate<T extends object>(target: T): Sequence<T> {
  return new Sequence(target);
}

/** Ends all sequences of the target, without further calls. */
export function stopAnimations(target: object): void {
  for (const sequence of running) if (sequence.target === target) sequence.stop();
}

export function advanceAnimations(dt: number): void {
  for (const sequence of running) sequence.advance(dt);
}
