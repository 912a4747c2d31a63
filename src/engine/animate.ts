import { Component } from './component';
import { type Ease, type EaseName, easing } from './easing';
import { guard } from './lifecycle';
import type { Point } from './matrix';
import { SceneNode } from './node';
import { frame } from './timers';

type Value = number | Point;

/** The numbers and points of an object, accessors included. */
export type Values<T> = { [K in keyof T as T[K] extends Value ? K : never]?: T[K] };

interface Step {
  seconds: number;
  /** Reads the start values; what it gives is told the ratio, 0 to 1. */
  begin?(): (ratio: number) => void;
  end?(): void;
}

const running = new Set<Sequence>();

/** Steps that run one after the other on the frame clock, whether the target shows or not. */
export class Sequence<T extends object = object> {
  private readonly steps: Step[] = [];
  private passes = 1;
  private told?: (ratio: number) => void;
  private play?: Generator<void, void, number>;
  /** What begins during a frame moves from the next one on. */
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
    this.steps.push({ seconds: 0, end: fn });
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

  /** Told in each frame how much of the running step is over, 0 to 1. */
  onStep(fn: (ratio: number) => void): this {
    this.told = fn;
    return this;
  }

  /** From the beginning. */
  start(): this {
    this.born = frame;
    this.play = this.run();
    this.play.next();
    running.add(this);
    return this;
  }

  /** Ends it where it stands, without further calls. */
  stop(): void {
    this.play = undefined;
    running.delete(this);
  }

  /** @internal */
  advance(dt: number): void {
    const { play, target } = this;
    if (!play || isGone(target)) {
      this.stop();
      return;
    }
    if (this.born === frame) return;
    let done = true;
    guard(
      () => `animation of ${target instanceof SceneNode ? target.path : target.constructor.name}`,
      () => {
        done = play.next(dt).done === true;
      },
    );
    if (done && this.play === play) this.stop();
  }

  /** Is given the length of each frame; what a step leaves of it goes to the next one. */
  private *run(): Generator<void, void, number> {
    let left: number | undefined;
    const { play, target, told } = this;
    const isOver = () => this.play !== play || isGone(target);
    for (let pass = 0; pass < this.passes; pass++) {
      let idle = true;
      for (const { seconds, begin, end } of this.steps) {
        const move = begin?.();
        left ??= yield;
        let spent = 0;
        // A rounding error must not cost a frame.
        while (spent + left < seconds - 1e-9) {
          spent += left;
          move?.(spent / seconds);
          told?.(spent / seconds);
          left = yield;
        }
        left = Math.max(0, spent + left - seconds);
        move?.(1);
        if (seconds > 0) {
          idle = false;
          told?.(1);
        }
        if (isOver()) return;
        end?.();
        if (isOver()) return;
      }
      if (idle) left = yield;
    }
  }
}

function isGone(target: object): boolean {
  return (target instanceof SceneNode || target instanceof Component) && !target.alive;
}

function moves<T extends object>(target: T, values: Values<T>, ease: Ease): (ratio: number) => void {
  const own = target as Record<string, Value>;
  const tracks = Object.entries(values as Record<string, Value>).map(([name, to]) => ({
    name,
    to,
    from: own[name]!,
  }));
  return ratio => {
    const t = ease(ratio);
    for (const { name, from, to } of tracks) own[name] = lerp(from, to, t);
  };
}

export function lerp<V extends Value>(from: V, to: V, t: number): V;
export function lerp(from: Value, to: Value, t: number): Value {
  if (t === 1) return to;
  if (typeof from === 'number' || typeof to === 'number')
    return Number(from) + (Number(to) - Number(from)) * t;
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
