import type { Sound } from './assets';
import { Component } from './component';

/** Plays a sound; also on a node outside every scene. */
export class SoundSource extends Component {
  clip?: Sound;
  volume = 1;
  loop = false;
  /** From `play()` until the end or `stop()`, also while it still loads. */
  readonly playing: boolean = false;

  play(): void {}
  stop(): void {}
}
