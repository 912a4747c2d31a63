import { Component } from './component';
import { type Ease, type EaseName, easing } from './easing';
import { guard } from './lifecycle';
import type { Point } from './matrix';
import { SceneNode } from './node';
import { frameCount } from './timers';

type Value = number | Point;

/** The final values of an animation. Only properties that are numbers or points can be animated. */
export type Values<T> = { [K in keyof T as T[K] extends Value ? K : never]?: T[K] };

/** Updates the target. `progress` is the progress of the current step, from 0 to 1. */
type Update = (progress: number) => void;

interface Step {
  seconds: number;
  /** Called when the step begins. Returns the function to call in each frame of the step. */
  begin(): Update | undefined;
}

/** The current position in a sequence. */
interface Playhead {
  /** Index of the current step. It keeps growing when the sequence repeats. */
  step: number;
  /** Seconds since the step began. */
  time: number;
  update?: Update;
}

const running = new Set<Sequence>();

/** An animation of several steps, which run one after the other. Hidden targets are animated, too. */
export class Sequence<T extends object = object> {
  private readonly steps: Step[] = [];
  private passes = 1;
  private playhead?: Playhead;
  /** The frame in which the sequence was started. The sequence only advances in later frames. */
  private startFrame = 0;

  constructor(readonly target: T) {}

  /** Animates properties of the target, starting from their values at the beginning of the step. */
  to(values: Values<T>, seconds: number, ease?: EaseName): this {
    const curve = easing(ease);
    this.steps.push({ seconds, begin: () => tween(this.target, values, curve) });
    return this;
  }

  /**
   * Adds a pause to the sequence. In each frame, `onUpdate` receives the progress of the pause, from 0 to 1.
   */
  wait(seconds: number, onUpdate?: (progress: number) => void): this {
    this.steps.push({ seconds, begin: () => onUpdate });
    return this;
  }

  call(fn: () => void): this {
    this.steps.push({ seconds: 0, begin: () => () => fn() });
    return this;
  }

  /** Sets how many times the whole sequence runs. */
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

  /** Stops the sequence at its current position, without calling the remaining callbacks. */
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
   * Advances the sequence by one frame. Returns true when the sequence has ended. If a step ends within the
   * frame, the next step gets the remaining time.
   */
  private play(playhead: Playhead, dt: number): boolean {
    const { steps, target } = this;
    playhead.time += dt;
    while (playhead.step < this.passes * steps.length) {
      const { seconds, begin } = steps[playhead.step % steps.length]!;
      playhead.update ??= begin();
      // Without the tolerance, a rounding error could make the step last one frame longer.
      if (playhead.time < seconds - 1e-9) {
        playhead.update?.(playhead.time / seconds);
        return false;
      }
      playhead.time = Math.max(0, playhead.time - seconds);
      playhead.update?.(1);
      // `update` may have stopped or restarted the sequence, or destroyed its target.
      if (this.playhead !== playhead || isGone(target)) return true;
      playhead.update = undefined;
      playhead.step++;
      // Ends the loop if no step takes any time. An endless sequence would otherwise block the game.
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

/** Creates an animation of the target. It begins when `start()` is called. */
export function animate<T extends object>(target: T): Sequence<T> {
  return new Sequence(target);
}

/** Stops all animations of the target, without calling their remaining callbacks. */
export function stopAnimations(target: object): void {
  for (const sequence of running) if (sequence.target === target) sequence.stop();
}

export function advanceAnimations(dt: number): void {
  for (const sequence of running) sequence.advance(dt);
}
