import type { NodeData } from '../engine';

const SHORTEST = 1920;

/**
 * A position that adapts to the screen: `y` above the lower edge of the shortest one. On taller screens,
 * `share` of the additional height is added.
 */
export const responsive = (share: number, x: number, y: number): NodeData => ({
  fill: true,
  anchor: [0.5, share],
  pos: [x, y - share * SHORTEST],
});
