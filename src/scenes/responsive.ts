import { bottom, GrowWithScreen, part } from '../engine';

/** A size that covers every screen, however tall. */
export const everywhere = [1080, 3600] as const;

/** Enlarges a full-screen image on screens that are taller than the image itself (2600 units). */
export const cover = part(GrowWithScreen, { from: 2600 });

/** Like `bottom`, but higher up on tall screens. */
export const raised = (distance: number) => bottom(distance, 0.3);
