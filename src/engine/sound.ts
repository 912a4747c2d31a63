import { Howler } from 'howler';
import { animate } from './animate';
import { app } from './app';
import type { Sound } from './assets';
import { Component } from './component';
import { ears } from './unlock';

Howler.autoSuspend = false;
app.onHide(() => Howler.ctx?.suspend());
app.onShow(() => Howler.ctx?.resume());
app.onEnd(() => Howler.stop());

/** Plays a sound; also on a node outside every scene. */
export class SoundSource extends Component {
  clip?: Sound;
  volume = 1;
  loop = false;

  /** Ends what plays; undefined when nothing does. */
  private quiet?: () => void;

  /** From `play()` until the end or `stop()`, also while the sound still loads. */
  get playing(): boolean {
    return this.quiet !== undefined;
  }

  /** From the start of the clip. */
  play(): void {
    this.stop();
    const { clip } = this;
    if (!clip || !this.alive) return;
    const waiting = () => {};
    this.quiet = waiting;
    const ended = () => {
      this.quiet = undefined;
    };
    clip.load().then(
      () => this.quiet === waiting && this.begin(clip, ended),
      error => {
        console.error(error);
        if (this.quiet === waiting) ended();
      },
    );
  }

  stop(): void {
    this.quiet?.();
    this.quiet = undefined;
  }

  onDestroy(): void {
    this.stop();
  }

  private begin({ howl, length }: Sound, ended: () => void): void {
    // Loops wait for the touch that opens the sound, others pass unheard.
    if (howl && (this.loop || Howler.ctx?.state === 'running')) {
      const voice = howl.play();
      howl.volume(this.volume, voice);
      howl.loop(this.loop, voice);
      if (!this.loop) howl.once('end', ended, voice);
      this.quiet = () => howl.off('end', ended, voice).stop(voice);
    } else {
      const time = animate({}).wait(length).call(ended);
      const quiet = () => time.stop();
      this.quiet = quiet;
      if (this.loop) ears.opened.then(() => this.quiet === quiet && this.play());
      else time.start();
    }
  }
}
