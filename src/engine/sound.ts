import { Howler } from 'howler';
import { animate } from './animate';
import { app } from './app';
import type { Sound } from './assets';
import { audio } from './audioUnlock';
import { Component } from './component';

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
  private silence?: () => void;

  /** From `play()` until the end or `stop()`, also while the sound still loads. */
  get playing(): boolean {
    return this.silence !== undefined;
  }

  /** From the start of the clip. */
  play(): void {
    this.stop();
    const { clip } = this;
    if (!clip || !this.alive) return;
    const waiting = () => {};
    this.silence = waiting;
    const ended = () => {
      this.silence = undefined;
    };
    clip.load().then(
      () => this.silence === waiting && this.begin(clip, ended),
      error => {
        console.error(error);
        if (this.silence === waiting) ended();
      },
    );
  }

  stop(): void {
    this.silence?.();
    this.silence = undefined;
  }

  onDestroy(): void {
    this.stop();
  }

  private begin({ howl, length }: Sound, ended: () => void): void {
    // Loops wait for the touch that unlocks the sound, others pass unheard.
    if (howl && (this.loop || Howler.ctx?.state === 'running')) {
      const voice = howl.play();
      howl.volume(this.volume, voice);
      howl.loop(this.loop, voice);
      if (!this.loop) howl.once('end', ended, voice);
      this.silence = () => howl.off('end', ended, voice).stop(voice);
    } else {
      const playtime = animate({}).wait(length).call(ended);
      const cancel = () => playtime.stop();
      this.silence = cancel;
      if (this.loop) audio.whenUnlocked.then(() => this.silence === cancel && this.play());
      else playtime.start();
    }
  }
}
