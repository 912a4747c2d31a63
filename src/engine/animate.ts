import { Component } from './component';
import { type Ease, type EaseName, easing } from './easing';
import { guard } from './lifecycle';
import type { Point } from './matrix';
import { SceneNode } from './node';
import { frame } from './timers';

type Value = number | Point;

/** The numbers and points of an object, accessors included. */
export type Values<T> = { [K in keyof T as T[K] extends Value ? K : never]?: T[K] };

/** Brings the target to where it stands when this share of a step is over, 0 to 1. */
type Update = (ratio: number) => void;

interface Step {
  seconds: number;
  /** Reads the start values. */
  begin(): Update | undefined;
}

/** Where a running sequence stands. */
interface Playhead {
  /** Counted over all passes. */
  step: number;
  /** Seconds since the step began. */
  time: number;
  update?: Update;
}

const running = new Set<Sequence>();

/** Steps that run one after the other on the frame clock, whether the target shows or not. */
export class Sequence<T extends object = object> {
  private readonly steps: Step[] = [];
  private passes = 1;
  private playhead?: Playhead;
  /** What begins during a frame moves from the next one on. */
  private startFrame = 0;

  constructor(readonly target: T) {}

  /** Moves numbers and points of the target from where they are when the step begins. */
  to(values: Values<T>, seconds: number, ease?: EaseName): this {
    const curve = easing(ease);
    this.steps.push({ seconds, begin: () => tween(this.target, values, curve) });
    return this;
  }

  /** Tells `onUpdate` in each frame how much of the wait is over, 0 to 1. */
  wait(seconds: number, onUpdate?: (ratio: number) => void): this {
    this.steps.push({ seconds, begin: () => onUpdate });
    return this;
  }

  call(fn: () => void): this {
    this.steps.push({ seconds: 0, begin: () => () => fn() });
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

  /** From the beginning. */
  start(): this {
    this.startFrame = frame;
    this.playhead = { step: 0, time: 0, update: this.steps[0]?.begin() };
    running.add(this);
    return this;
  }

  /** Ends it where it stands, without further calls. */
  stop(): void {
    this.playhead = undefined;
    running.delete(this);
  }

  /** @internal */
  advance(dt: number): void {
    const { playhead, target } = this;
    if (!playhead || isGone(target)) {
      this.stop();
      return;
    }
    if (this.startFrame === frame) return;
    let done = true;
    guard(
      () => `animation of ${target instanceof SceneNode ? target.path : target.constructor.name}`,
      () => {
        done = this.play(playhead, dt);
      },
    );
    if (done && this.playhead === playhead) this.stop();
  }

  /**
   * Spends the time of one frame: the running step takes what it needs, the next one what is left, and so on. So
   * the times of the steps add up exactly, however long the frames are. True when nothing is left to play.
   */
  private play(playhead: Playhead, dt: number): boolean {
    const { steps, target } = this;
    playhead.time += dt;
    while (playhead.step < this.passes * steps.length) {
      const { seconds, begin } = steps[playhead.step % steps.length]!;
      playhead.update ??= begin();
      // A rounding error must not cost a frame.
      if (playhead.time < seconds - 1e-9) {
        playhead.update?.(playhead.time / seconds);
        return false;
      }
      playhead.time = Math.max(0, playhead.time - seconds);
      playhead.update?.(1);
      // What that called may have stopped the sequence, started it anew or destroyed its target.
      if (this.playhead !== playhead || isGone(target)) return true;
      playhead.update = undefined;
      playhead.step++;
      // Steps that take no time would go round for ever within one frame.
      if (playhead.step % steps.length === 0 && steps.every(step => step.seconds === 0)) return false;
    }
    return true;
  }
}

function isGone(target: object): boolean {
  return (target instanceof SceneNode || target instanceof Component) && !target.alive;
}

function tween<T extends object>(target: T, values: Values<T>, ease: Ease): Update {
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

/** Builds a sequence for the target; `start()` plays it. */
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
