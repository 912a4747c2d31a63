import { clock } from './clock';
import type { Point } from './matrix';
import type { SceneNode } from './node';

/** Maximum time (in seconds) and distance (in design units) between the two taps of a double tap. */
const MAX_GAP = { time: 0.3, distance: 60 };
let last: { node: SceneNode; at: Point; time: number } | undefined;

export function rememberTap(node: SceneNode, at: Point): void {
  last = { node, at, time: clock.now() };
}

/** Whether a touch completes a double tap on a node that the first tap has hidden. */
export function isSecondTapOnHidden({ x, y }: Point): boolean {
  if (!last?.node.alive || last.node.shown) return false;
  const { at, time } = last;
  return clock.now() - time < MAX_GAP.time && Math.hypot(x - at.x, y - at.y) < MAX_GAP.distance;
}
