import { clock } from './clock';
import { IgnoreTouches } from './controls';
import type { Point } from './matrix';
import type { SceneNode } from './node';

/** Maximum distance between the two taps of a double tap, in design units. */
const MAX_DISTANCE = 60;
/**
 * Maximum time between the two taps, in seconds. Slow double taps are common on the buttons of windows. Elsewhere,
 * for example on playing cards, a quick second tap is more likely to be intended.
 */
const MAX_TIME = { inWindow: 0.5, elsewhere: 0.3 };
let last: { node: SceneNode; at: Point; time: number } | undefined;

export function rememberTap(node: SceneNode, at: Point): void {
  last = { node, at, time: clock.now() };
}

/** Whether a touch completes a double tap on a node that the first tap has hidden. */
export function isSecondTapOnHidden({ x, y }: Point): boolean {
  if (!last?.node.alive || last.node.shown) return false;
  const { node, at, time } = last;
  const maxTime = node.closest(IgnoreTouches) ? MAX_TIME.inWindow : MAX_TIME.elsewhere;
  return clock.now() - time < maxTime && Math.hypot(x - at.x, y - at.y) < MAX_DISTANCE;
}
