import { animate } from './animate';
import { app } from './app';
import type { Sound } from './assets';
import { Component } from './component';

/** Until the player touches the page, the browser plays nothing. */
export const audio = {
  /** There from the first touch on. */
  context: undefined as AudioContext | undefined,
  /** Resolves with the first touch. */
  whenUnlocked: new Promise<void>(done => {
    if (typeof document === 'undefined') return;
    const unlock = () => {
      audio.context = new AudioContext();
      done();
    };
    // Browsers count the end of a touch, not its beginning.
    document.addEventListener('pointerup', unlock, { capture: true, once: true });
  }),
};

app.onHide(() => audio.context?.suspend());
app.onShow(() => audio.context?.resume());
app.onEnd(() => audio.context?.close());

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

  private begin({ buffer, length }: Sound, ended: () => void): void {
    const { context } = audio;
    // Loops wait for the touch that unlocks the sound, others pass unheard.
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
