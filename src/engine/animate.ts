import { Component } from './component';
import { type Ease, type EaseName, easing } from './easing';
import { guard } from './lifecycle';
import type { Point } from './matrix';
import { SceneNode } from './node';
import { frameCount } from './timers';

type Value = number | Point;

/** The properties of an object that can be animated: numbers and points, accessors included. */
export type Values<T> = { [K in keyof T as T[K] extends Value ? K : never]?: T[K] };

/** Applies the state of a step at this progress, 0 to 1. */
type Update = (progress: number) => void;

interface Step {
  seconds: number;
  /** Reads the start values of the step. */
  begin(): Update | undefined;
}

/** Position of a running sequence. */
interface Playhead {
  /** Index of the step, counted over all passes. */
  step: number;
  /** Seconds since the step began. */
  time: number;
  update?: Update;
}

const running = new Set<Sequence>();

/** Steps that run one after the other, frame by frame, even while the target is hidden. */
export class Sequence<T extends object = object> {
  private readonly steps: Step[] = [];
  private passes = 1;
  private playhead?: Playhead;
  /** A sequence that is started during a frame begins to move in the next one. */
  private startFrame = 0;

  constructor(readonly target: T) {}

  /** Animates properties of the target from the values they have when the step begins. */
  to(values: Values<T>, seconds: number, ease?: EaseName): this {
    const curve = easing(ease);
    this.steps.push({ seconds, begin: () => tween(this.target, values, curve) });
    return this;
  }

  /** Pauses the sequence; `onUpdate` gets the progress of the pause in each frame, 0 to 1. */
  wait(seconds: number, onUpdate?: (progress: number) => void): this {
    this.steps.push({ seconds, begin: () => onUpdate });
    return this;
  }

  call(fn: () => void): this {
    this.steps.push({ seconds: 0, begin: () => () => fn() });
    return this;
  }

  /** Sets how often the whole sequence runs. */
  times(n: number): this {
    this.passes = n;
    return this;
  }

  forever(): this {
    return this.times(Number.POSITIVE_INFINITY);
  }

  /** Plays the sequence from the beginning. */
  start(): this {
    this.startFrame = frameCount;
    this.playhead = { step: 0, time: 0, update: this.steps[0]?.begin() };
    running.add(this);
    return this;
  }

  /** Stops where it is; the remaining callbacks are not called. */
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
    if (this.startFrame === frameCount) return;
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
   * Spends the time of one frame: what the current step does not need goes to the next one. That way the
   * durations add up exactly, however long the frames are. Returns true when the sequence is over.
   */
  private play(playhead: Playhead, dt: number): boolean {
    const { steps, target } = this;
    playhead.time += dt;
    while (playhead.step < this.passes * steps.length) {
      const { seconds, begin } = steps[playhead.step % steps.length]!;
      playhead.update ??= begin();
      // The tolerance keeps rounding errors from costing a frame.
      if (playhead.time < seconds - 1e-9) {
        playhead.update?.(playhead.time / seconds);
        return false;
      }
      playhead.time = Math.max(0, playhead.time - seconds);
      playhead.update?.(1);
      // The callback may have stopped or restarted the sequence, or destroyed its target.
      if (this.playhead !== playhead || isGone(target)) return true;
      playhead.update = undefined;
      playhead.step++;
      // A repeating sequence without any duration would loop for ever within one frame.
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
  return progress => {
    const t = ease(progress);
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

/** Stops all sequences of the target; their remaining callbacks are not called. */
export function stopAnimations(target: object): void {
  for (const sequence of running) if (sequence.target === target) sequence.stop();
}

export function advanceAnimations(dt: number): void {
  for (const sequence of running) sequence.advance(dt);
}
