import { Control } from './controls';
import { MaskShape } from './drawables';
import type { Point } from './matrix';
import type { SceneNode } from './node';

/** So far the finger moves before the content follows. */
const SLACK = 12;

/** Vertical scrolling: clips `content`, a node below this one with anchor y 1, and hangs it from the upper edge. */
export class ScrollArea extends Control {
  content?: SceneNode;

  /** How far the content has moved up; outside 0 to `room` it springs back. */
  private offset = 0;
  private speed = 0;
  /** The finger, in the units of this node, while it drags. */
  private finger?: number;
  /** Dragged since the last frame. */
  private dragged = 0;

  onLoad(): void {
    if (!this.node.get(MaskShape)) this.node.add(MaskShape);
    this.node.on('down', () => {
      this.speed = 0;
    });
    this.place();
  }

  toTop(): void {
    this.jump(0);
  }

  toBottom(): void {
    this.jump(this.room);
  }

  onDrag(from: Point, to: Point): boolean {
    const { y } = this.node.toLocal(to);
    if (this.finger === undefined) {
      if (this.room === 0 || Math.abs(y - this.node.toLocal(from).y) < SLACK) return false;
    } else {
      const beyond = this.offset < 0 || this.offset > this.room;
      this.dragged += (y - this.finger) * (beyond ? 0.4 : 1);
      this.offset += (y - this.finger) * (beyond ? 0.4 : 1);
      this.place();
    }
    this.finger = y;
    return true;
  }

  onPress(pressed: boolean): void {
    if (!pressed) this.finger = undefined;
  }

  update(dt: number): void {
    if (dt > 0) {
      if (this.finger === undefined) this.coast(dt);
      else this.speed = (this.speed + this.dragged / dt) / 2;
      this.dragged = 0;
    }
    this.place();
  }

  /** Rolls on after the finger has let go, and back from beyond an end. */
  private coast(dt: number): void {
    const end = Math.min(Math.max(this.offset, 0), this.room);
    if (end === this.offset) {
      this.offset += this.speed * dt;
      this.speed *= Math.exp(-3 * dt);
      if (Math.abs(this.speed) < 10) this.speed = 0;
    } else {
      this.speed = 0;
      this.offset = Math.abs(end - this.offset) < 1 ? end : end + (this.offset - end) * Math.exp(-14 * dt);
    }
  }

  private jump(offset: number): void {
    this.speed = 0;
    this.offset = offset;
    this.place();
  }

  private get room(): number {
    return Math.max(0, (this.content?.height ?? 0) - this.node.height);
  }

  private place(): void {
    const { content, node } = this;
    if (!content) return;
    let y = (1 - node.anchor.y) * node.height + this.offset;
    for (let at = content.parent; at && at !== node; at = at.parent) y -= at.position.y;
    content.position = { x: content.position.x, y };
  }
}
