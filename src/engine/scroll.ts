import { Control } from './controls';
import { MaskShape } from './drawables';
import type { Point } from './matrix';
import type { SceneNode } from './node';

/** Distance that the finger has to move before the content follows, in design units. */
const DRAG_THRESHOLD = 12;

/** Scrolls the node `content` vertically. The anchor of `content` must be at its upper edge. */
export class ScrollArea extends Control {
  content?: SceneNode;

  /** How far the content is scrolled. Below 0 and above `maxOffset`, the content springs back. */
  private offset = 0;
  private velocity = 0;
  /** Position of the dragging finger in local coordinates. */
  private fingerY?: number;
  /** Distance dragged since the last frame. */
  private dragged = 0;

  onLoad(): void {
    if (!this.node.get(MaskShape)) this.node.add(MaskShape);
    this.node.on('down', () => {
      this.velocity = 0;
    });
  }

  /** A list that is opened again starts at the top. */
  onEnable(): void {
    this.toTop();
  }

  toTop(): void {
    this.scrollTo(0);
  }

  toBottom(): void {
    this.scrollTo(this.maxOffset);
  }

  onDrag(from: Point, to: Point): boolean {
    const { y } = this.node.toLocal(to);
    if (this.fingerY === undefined) {
      if (this.maxOffset === 0 || Math.abs(y - this.node.toLocal(from).y) < DRAG_THRESHOLD) return false;
    } else {
      const isBeyondEnd = this.offset < 0 || this.offset > this.maxOffset;
      const shift = (y - this.fingerY) * (isBeyondEnd ? 0.4 : 1);
      this.dragged += shift;
      this.offset += shift;
      this.placeContent();
    }
    this.fingerY = y;
    return true;
  }

  onDrop(): void {
    this.fingerY = undefined;
  }

  update(dt: number): void {
    if (dt > 0) {
      if (this.fingerY === undefined) this.glide(dt);
      else this.velocity = (this.velocity + this.dragged / dt) / 2;
      this.dragged = 0;
    }
    this.placeContent();
  }

  /** Keeps scrolling after the finger has been lifted. Content that was dragged too far springs back. */
  private glide(dt: number): void {
    const end = Math.min(Math.max(this.offset, 0), this.maxOffset);
    if (end === this.offset) {
      this.offset += this.velocity * dt;
      this.velocity *= Math.exp(-3 * dt);
      if (Math.abs(this.velocity) < 10) this.velocity = 0;
    } else {
      this.velocity = 0;
      this.offset = Math.abs(end - this.offset) < 1 ? end : end + (this.offset - end) * Math.exp(-14 * dt);
    }
  }

  private scrollTo(offset: number): void {
    this.velocity = 0;
    this.offset = offset;
    this.placeContent();
  }

  private get maxOffset(): number {
    return Math.max(0, (this.content?.height ?? 0) - this.node.height);
  }

  private placeContent(): void {
    const { content, node } = this;
    if (!content) return;
    let y = (1 - node.anchor.y) * node.height + this.offset;
    for (let at = content.parent; at && at !== node; at = at.parent) y -= at.position.y;
    content.position = { x: content.position.x, y };
  }
}
