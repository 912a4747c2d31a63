import { Howl } from 'howler';

/** Until the player touches the page, the browser plays nothing: sounds are not even fetched. */
export const audio = {
  unlocked: false,
  /** Resolves with the first touch. */
  whenUnlocked: new Promise<void>(done => {
    if (typeof document === 'undefined') return;
    // Howler begins to wait for a touch with its first sound, and in time for this one.
    const wait = () =>
      new Howl({ src: 'none', preload: false }).once('unlock', () => {
        audio.unlocked = true;
        done();
      });
    document.addEventListener('pointerdown', wait, { capture: true, once: true });
  }),
};
