import type { NodeData } from '../engine';

const SHORTEST = 1920;

/**
 * A place on phones of every height: `y` above the lower edge of the shortest screen, and higher by this share of
 * what others have more.
 */
export const responsive = (share: number, x: number, y: number): NodeData => ({
  fill: true,
  anchor: [0.5, share],
  pos: [x, y - share * SHORTEST],
});
