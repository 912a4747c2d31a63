import { animate, type Point, SceneNode, type Size } from '../../engine';
import { AnimView } from '../../toolkit';
import type { CardView } from './cardFace';
import { CardsView } from './cardLists';
import { Glide } from './glide';

/** In fewer rows cards may be smaller by this much. */
const WORTH = 0.9;

/**
 * Cards in rows that hang down from `itemParent`, as large as there is room. Its anchor aligns them. They come with
 * the animation of the node.
 */
export class RowsView extends CardsView {
  /** From a card to the next one, and from a row to the next one. */
  next!: number;
  line!: number;
  /** Of the longest row. */
  width!: number;
  /** Where the room ends, above the lower edge of the screen. */
  floor!: number;
  /** Up to so many rows all cards have the same size. */
  rows = 1;
  mostRows!: number;
  /** Follows the lower edge of the cards. */
  caption?: SceneNode;
  /** Below narrower plays it would leave the screen. */
  captionWidth!: number;
  /** Cards fade for so long when others take their place, in seconds. */
  fadeTime!: number;
  /** Cards that glide do so from where they lie in this hand. */
  hand?: CardsView;

  override Add(item: CardView): void {
    super.Add(item);
    this.arrange();
    const [glide] = item.node.getAllBelow(Glide);
    const held = this.hand?.items.find(card => card.shows(item));
    if (glide) glide.last = held?.node.getAllBelow(Glide)[0]?.last;
  }

  override Clear(): void {
    this.fade();
    super.Clear();
    this.node.get(AnimView)?.Play();
  }

  /** What lay here stays in sight for a moment. */
  private fade(): void {
    const { node, nodes, itemParent } = this;
    if (!nodes.length) return;
    const rest = new SceneNode('Rest');
    node.parent!.addChild(rest, node.index);
    rest.worldPosition = itemParent.worldPosition;
    rest.scale = itemParent.scale;
    rest.opacity = node.opacity;
    for (const card of nodes) rest.addChild(card);
    this.nodes = [];
    animate(rest)
      .to({ opacity: 0 }, this.fadeTime)
      .call(() => rest.destroy())
      .start();
  }

  private arrange(): void {
    const ways = Array.from({ length: this.mostRows }, (_, i) => this.lines(i + 1));
    const scales = ways.map(lines => this.fit(lines));
    const best = Math.max(...scales);
    const way = scales.findIndex(scale => scale >= best * WORTH);
    this.place(ways[way]!, scales[way]!);
  }

  /** Equal cards stay together. The lower rows are the longer ones: they hide what need not be seen of the upper. */
  private lines(count: number): CardView[][] {
    const lines: CardView[][] = Array.from({ length: count }, () => []);
    let after = 0;
    [...this.items].reverse().forEach((card, i, all) => {
      if (card.value !== all[i - 1]?.value) after = i;
      lines[count - 1 - Math.floor((after * count) / all.length)]!.unshift(card);
    });
    return lines;
  }

  private fit(lines: readonly CardView[][]): number {
    const height = Math.max(lines.length, this.rows);
    return Math.min(1, this.width / this.widthOf(lines), (this.top.y - this.floor) / this.heightOf(height));
  }

  private place(lines: readonly CardView[][], scale: number): void {
    const { itemParent, caption, top, card: size } = this;
    const { x: align } = itemParent.anchor;
    itemParent.scale = { x: scale, y: scale };
    const left = size.width / 2 - align * this.widthOf(lines);
    lines.forEach((line, row) => {
      line.forEach((card, i) => {
        card.node.position = { x: left + i * this.next, y: -size.height / 2 - row * this.line };
      });
    });
    if (!caption) return;
    caption.worldPosition = {
      x: top.x + scale * (0.5 - align) * Math.max(this.widthOf(lines), this.captionWidth),
      y: top.y - scale * this.heightOf(lines.length),
    };
  }

  /** Where the rows hang, whatever the size in which this node is just shown. */
  private get top(): Point {
    const [at, rows] = [this.node.worldPosition, this.itemParent.position];
    return { x: at.x + rows.x, y: at.y + rows.y };
  }

  /** They are all of one size. */
  private get card(): Size {
    return this.nodes[0]!;
  }

  private widthOf(lines: readonly CardView[][]): number {
    return this.card.width + (Math.max(...lines.map(line => line.length)) - 1) * this.next;
  }

  private heightOf(lines: number): number {
    return this.card.height + (lines - 1) * this.line;
  }
}
