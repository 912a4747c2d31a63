import { type NodeData, part, TallScreen } from '../engine';

const SHORTEST = 1920;

/** Covers every screen, however tall. */
export const everywhere = [1080, 3600] as const;

/** For full-screen images, which are 2600 high. */
export const cover = part(TallScreen, { from: 2600, grows: true });

/** Keeps the controls of the first screens near the illustration above them. */
export const raised = part(TallScreen, { rise: 0.3 });

/**
 * A position that adapts to the screen: `y` above the lower edge of the shortest one. On taller screens,
 * `share` of the additional height is added.
 */
export const responsive = (share: number, x: number, y: number): NodeData => ({
  fill: true,
  anchor: [0.5, share],
  pos: [x, y - share * SHORTEST],
});
