import { Component, type Point } from '../../engine';

interface Pose extends Point {
  angle: number;
}

/** Cards are placed at once, wherever they belong; what the player sees follows softly. */
export class Glide extends Component {
  /** In this many seconds all but a third of the way is done. */
  pace!: number;
  /** How the node was drawn last, in the world. Without it the node appears in its place. */
  last?: Pose;
  /** It ends when the node has arrived. */
  once = false;

  update(dt: number): void {
    const home = this.home();
    const last = this.last ?? home;
    const left = Math.exp(-dt / this.pace);
    const pose = {
      x: home.x + (last.x - home.x) * left,
      y: home.y + (last.y - home.y) * left,
      angle: home.angle + (last.angle - home.angle) * left,
    };
    const arrived = Math.hypot(pose.x - home.x, pose.y - home.y, pose.angle - home.angle) < 0.1;
    this.last = arrived ? home : pose;
    if (arrived) this.node.position = { x: 0, y: 0 };
    else this.node.worldPosition = pose;
    this.node.angle = arrived ? 0 : pose.angle - home.angle;
    if (arrived && this.once) this.destroy();
  }

  /** Where the parent stands. */
  private home(): Pose {
    const { a, b, x, y } = this.node.parent!.worldMatrix;
    return { x, y, angle: (Math.atan2(b, a) * 180) / Math.PI };
  }
}
