import { Component } from './component';
import type { EaseName } from './easing';
import type { Point } from './matrix';

/** Property `set` of the node at `node`, by time in seconds. */
export interface Track {
  readonly node: string;
  readonly set: 'position' | 'scale' | 'angle' | 'turnY' | 'opacity' | 'active';
  readonly keys: readonly (readonly [time: number, value: number | boolean | Point, ease?: EaseName])[];
}

export interface Clip {
  readonly length: number;
  readonly tracks?: readonly Track[];
}

/** Plays named clips on the nodes below its own. */
export class ClipPlayer extends Component {
  clips: Readonly<Record<string, Clip>> = {};
  /** Starts by itself when first enabled. */
  first = '';
  loop = false;
  paused = false;
  /** At the end of every pass, also of a looping clip. */
  onComplete?: () => void;

  /** From the beginning, in place of what plays. */
  set(_name: string, _loop: boolean): void {}

  play(name: string): void {
    this.set(name, this.loop);
  }
}

export function advanceClips(_dt: number): void {}
