import { animate, type Point, SceneNode, type Size } from '../../engine';
import { AnimView } from '../../toolkit';
import type { CardView } from './cardFace';
import { CardsView } from './cardLists';
import { Glide } from './glide';

/** To fit into fewer rows, cards may shrink to this fraction of their largest possible size. */
const ACCEPTABLE_SCALE = 0.9;

/** Arranges cards in rows, and scales the rows to fit the available space. */
export class RowsView extends CardsView {
  /** Distance from one card to the next. */
  cardSpacing!: number;
  /** Distance from one row to the next. */
  rowSpacing!: number;
  /** Width available for the longest row. */
  maxWidth!: number;
  /** Minimum distance between the cards and the lower edge of the screen. */
  minY!: number;
  /** The cards are scaled as if there were at least this many rows. */
  reservedRows = 1;
  maxRows!: number;
  /** A label at the lower edge of the cards. */
  caption?: SceneNode;
  /** Width reserved for the caption, which can be wider than the cards. */
  captionWidth!: number;
  /** Duration of the animation that fades out the previous cards, in seconds. */
  fadeTime!: number;
  /** The hand from which the cards glide to the table. */
  hand?: CardsView;

  override Add(item: CardView): void {
    super.Add(item);
    this.arrange();
    const [glide] = item.node.getAllBelow(Glide);
    const held = this.hand?.items.find(card => card.shows(item));
    if (glide) glide.last = held?.node.getAllBelow(Glide)[0]?.last;
  }

  override Clear(): void {
    this.fadeOut();
    super.Clear();
    this.node.get(AnimView)?.Play();
  }

  /** Moves the current cards to a temporary node that fades out. */
  private fadeOut(): void {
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
    const layouts = Array.from({ length: this.maxRows }, (_, i) => this.splitIntoRows(i + 1));
    const scales = layouts.map(rows => this.scaleToFit(rows));
    const best = Math.max(...scales);
    const chosen = scales.findIndex(scale => scale >= best * ACCEPTABLE_SCALE);
    this.place(layouts[chosen]!, scales[chosen]!);
  }

  /** Splits the cards into rows of similar length. Cards of equal rank share a row if possible. */
  private splitIntoRows(count: number): CardView[][] {
    const rows: CardView[][] = [];
    const rest = [...this.items];
    let below = rest.length;
    while (rest.length > 0) {
      let length = Math.ceil(rest.length / (count - rows.length));
      while (length < below && rest.at(-length)?.rank === rest.at(-length - 1)?.rank) length++;
      rows.unshift(rest.splice(-length));
      below = length;
    }
    return rows;
  }

  private scaleToFit(rows: readonly CardView[][]): number {
    const height = this.heightOf(Math.max(rows.length, this.reservedRows));
    return Math.min(1, this.maxWidth / this.widthOf(rows), (this.top.y - this.minY) / height);
  }

  private place(rows: readonly CardView[][], scale: number): void {
    const { itemParent, caption, top, cardSize } = this;
    const { x: align } = itemParent.anchor;
    itemParent.scale = { x: scale, y: scale };
    const left = cardSize.width / 2 - align * this.widthOf(rows);
    rows.forEach((cards, row) => {
      cards.forEach((card, i) => {
        card.node.position = {
          x: left + i * this.cardSpacing,
          y: -cardSize.height / 2 - row * this.rowSpacing,
        };
      });
    });
    if (!caption) return;
    caption.worldPosition = {
      x: top.x + scale * (0.5 - align) * Math.max(this.widthOf(rows), this.captionWidth),
      y: top.y - scale * this.heightOf(rows.length),
    };
  }

  /** World position of the upper edge of the cards, ignoring animations. */
  private get top(): Point {
    const [at, rows] = [this.node.worldPosition, this.itemParent.position];
    return { x: at.x + rows.x, y: at.y + rows.y };
  }

  /** All cards have the same size. */
  private get cardSize(): Size {
    return this.nodes[0]!;
  }

  private widthOf(rows: readonly CardView[][]): number {
    return this.cardSize.width + (Math.max(...rows.map(row => row.length)) - 1) * this.cardSpacing;
  }

  private heightOf(rowCount: number): number {
    return this.cardSize.height + (rowCount - 1) * this.rowSpacing;
  }
}
