import { animate } from './animate';
import { app } from './app';
import type { Sound } from './assets';
import { Component } from './component';

/** Browsers play no sound until the player has touched the page. */
export const audio = {
  /** Undefined until the first touch. */
  context: undefined as AudioContext | undefined,
  /** Resolves at the first touch. */
  whenUnlocked: new Promise<void>(done => {
    if (typeof document === 'undefined') return;
    const unlock = () => {
      audio.context ??= new AudioContext();
      done();
      // The browser may have suspended the sound, for example during a phone call.
      if (!app.hidden && audio.context.state !== 'closed') audio.context.resume();
    };
    // Browsers unlock sound at the end of a touch, not at its beginning.
    document.addEventListener('pointerup', unlock, { capture: true });
  }),
};

app.onHide(() => audio.context?.suspend());
app.onShow(() => audio.context?.resume());
app.onEnd(() => audio.context?.close());

/** Plays a sound, even if the node is not in the scene. */
export class SoundSource extends Component {
  clip?: Sound;
  volume = 1;
  loop = false;

  /** Stops the current playback. Undefined while no sound is playing. */
  private silence?: () => void;

  /** True from `play()` until the clip ends or `stop()` is called, even while the sound is loading. */
  get playing(): boolean {
    return this.silence !== undefined;
  }

  /** Plays the clip from the start. */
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

  private begin({ buffer, length }: Sound, ended: () => void): void {
    const { context } = audio;
    // Browsers play no sound before the first touch. Until then, looping clips wait, and other clips are
    // skipped.
    if (context && buffer && (this.loop || context.state === 'running')) {
      const voice = new AudioBufferSourceNode(context, { buffer, loop: this.loop });
      const loudness = new GainNode(context, { gain: this.volume });
      voice.connect(loudness).connect(context.destination);
      voice.onended = ended;
      voice.start();
      this.silence = () => {
        voice.onended = null;
        voice.stop();
      };
    } else {
      const playtime = animate({}).wait(length).call(ended);
      const cancel = () => playtime.stop();
      this.silence = cancel;
      if (this.loop) audio.whenUnlocked.then(() => this.silence === cancel && this.play());
      else playtime.start();
    }
  }
}
