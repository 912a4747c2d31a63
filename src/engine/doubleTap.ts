import type { Point } from './matrix';
import type { SceneNode } from './node';

/** Milliseconds and units within which a second tap belongs to the first. */
const DOUBLE_TAP = { time: 300, reach: 60 };
let last: { node: SceneNode; at: Point; time: number } | undefined;

export function rememberTap(node: SceneNode, at: Point): void {
  last = { node, at, time: Date.now() };
}

/** Who taps twice on what hides at the first tap does not mean what has come to light behind it. */
export function isMeantForHidden({ x, y }: Point): boolean {
  if (!last?.node.alive || last.node.shown) return false;
  const { at, time } = last;
  return Date.now() - time < DOUBLE_TAP.time && Math.hypot(x - at.x, y - at.y) < DOUBLE_TAP.reach;
}
