import { Component, type Point } from '../../engine';

/** The time in which all but a third of the way is done, in seconds. */
const PACE = 0.05;

/** Lets its node glide after the parent, which jumps to its places. */
export class Glide extends Component {
  /** Where the node was last drawn, in the world. */
  last?: Point;

  update(dt: number): void {
    const goal = this.node.parent!.world;
    const from = this.last ?? goal;
    const left = Math.exp(-dt / PACE);
    const [x, y] = [(from.x - goal.x) * left, (from.y - goal.y) * left];
    if (Math.hypot(x, y) < 0.5) {
      this.node.position = { x: 0, y: 0 };
      this.last = goal;
    } else {
      this.last = { x: goal.x + x, y: goal.y + y };
      this.node.world = this.last;
    }
  }
}
