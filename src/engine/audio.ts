import { app } from './app';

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
