import { Howl } from 'howler';

/** Until the player touches the page, the browser plays nothing: sounds are not even fetched. */
export const ears = {
  open: false,
  /** Resolves with the first touch. */
  opened: new Promise<void>(done => {
    if (typeof document === 'undefined') return;
    // Howler begins to wait for a touch with its first sound, and in time for this one.
    const wait = () =>
      new Howl({ src: 'none', preload: false }).once('unlock', () => {
        ears.open = true;
        done();
      });
    document.addEventListener('pointerdown', wait, { capture: true, once: true });
  }),
};
