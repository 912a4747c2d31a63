import { Component, type Point } from '../../engine';

interface Pose extends Point {
  angle: number;
}

/** When the parent node jumps to a new position, this component makes its own node glide there. */
export class Glide extends Component {
  /** Seconds until the node has covered about two thirds of the distance. */
  timeConstant!: number;
  /** World position and angle in the previous frame. If undefined, the node does not glide. */
  last?: Pose;
  /** Whether to remove this component when the node has reached its final position. */
  once = false;

  update(dt: number): void {
    const target = this.target();
    const last = this.last ?? target;
    const left = Math.exp(-dt / this.timeConstant);
    const pose = {
      x: target.x + (last.x - target.x) * left,
      y: target.y + (last.y - target.y) * left,
      angle: target.angle + (last.angle - target.angle) * left,
    };
    const arrived = Math.hypot(pose.x - target.x, pose.y - target.y, pose.angle - target.angle) < 0.1;
    this.last = arrived ? target : pose;
    if (arrived) this.node.position = { x: 0, y: 0 };
    else this.node.worldPosition = pose;
    this.node.angle = arrived ? 0 : pose.angle - target.angle;
    if (arrived && this.once) this.destroy();
  }

  /** World position and angle of the parent node. */
  private target(): Pose {
    const { a, b, x, y } = this.node.parent!.worldMatrix;
    return { x, y, angle: (Math.atan2(b, a) * 180) / Math.PI };
  }
}
