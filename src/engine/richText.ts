/*
 * Turns tagged text into styled runs for the layout that it inherits, and lets a tap on a linked
 * run call a method on the same node. `runs` stores the method name in the run, and after a touch
 * `linkedMethodAt` finds that run again by its place in the layout. The name comes from the text,
 * so `follow` checks it against `links` before it calls anything.
 */
import { Component } from './component';
import { TextDrawable } from './drawables';
import type { Point } from './matrix';
import type { Run } from './textLayout';

const TAG = /<(?:(color)=(#[\da-f]{3,8})|(size)=(\d+)|(link)=(\w+)|\/(color|size|link)|(br) ?\/?)>/gi;

/** Text with `<color=#rrggbb>`, `<size=30>`, `<br/>` and `<link=method>`. Other tags are shown as text. */
export class RichText extends TextDrawable {
  /** Names of methods that a link may call. The methods belong to components on this node. */
  links: readonly string[] = [];

  /**
   * `links` is read once here to decide whether to listen, so it must be filled before the
   * component loads.
   */
  onLoad(): void {
    if (this.links.length > 0) this.node.on('up', touch => this.follow(this.node.toLocal(touch.world)));
  }

  private follow(at: Point): void {
    const method = this.linkedMethodAt(at);
    if (!method || !this.links.includes(method)) return;
    for (const component of this.node.getAll(Component)) {
      const call: unknown = Reflect.get(component, method);
      if (typeof call === 'function') call.call(component);
    }
  }

  /**
   * Converts a point relative to the anchor, with y upwards, to layout coordinates, which start at
   * the top left with y downwards. In a centred text of 80 by 60, (10, 15) becomes left 50, top
   * 15. Returns undefined above the first line and beside the pieces.
   */
  private linkedMethodAt(local: Point): string | undefined {
    const { lines, width, height } = this.layout;
    const { anchor } = this.node;
    const left = local.x + anchor.x * width;
    const top = (1 - anchor.y) * height - local.y;
    const line = lines.filter(line => top >= line.y).at(-1);
    return line?.parts.find(piece => left >= piece.x && left < piece.x + piece.width)?.run.link;
  }

  protected runs(): Run[] {
    const runs: Run[] = [];
    // One stack per tag type, so an inner tag hides the outer value until it is closed. Types are
    // independent and may overlap.
    const open = { color: [] as string[], size: [] as number[], link: [] as string[] };
    const add = (text: string): void => {
      if (text) runs.push(this.run(text, open.size.at(-1), open.color.at(-1), open.link.at(-1)));
    };
    let from = 0;
    for (const tag of this.text.matchAll(TAG)) {
      const [all, color, shade = '', size, points, link, method = '', close = '', br] = tag;
      // The text before a tag must be added before the stacks change, or it would get the style of
      // the tag that follows it.
      add(this.text.slice(from, tag.index));
      from = tag.index + all.length;
      if (color) open.color.push(shade);
      else if (size) open.size.push(Number(points));
      else if (link) open.link.push(method);
      else if (br) add('\n');
      else open[close.toLowerCase() as 'color'].pop();
    }
    add(this.text.slice(from));
    return runs;
  }
}
