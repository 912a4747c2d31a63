import { type NodeData, part, TallScreen } from '../engine';

const SHORTEST = 1920;

/** A size that covers every screen, however tall. */
export const everywhere = [1080, 3600] as const;

/** Enlarges a full-screen image on screens that are taller than the image (2600 units). */
export const cover = part(TallScreen, { from: 2600, grows: true });

/** Moves the controls of the first two scenes up on tall screens, so that they stay near the illustration. */
export const raised = part(TallScreen, { rise: 0.3 });

/**
 * A position that adapts to the height of the screen. On the shortest screen, the node is `y` units above the
 * lower edge. On taller screens, the node moves up by the fraction `share` of the additional height.
 */
export const responsive = (share: number, x: number, y: number): NodeData => ({
  fill: true,
  anchor: [0.5, share],
  pos: [x, y - share * SHORTEST],
});
