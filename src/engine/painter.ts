import type { Picture } from './assets';
import type { SceneNode } from './node';
import { nullPainter } from './nullPainter';

export interface Size {
  width: number;
  height: number;
}

export interface Font {
  family: 'text' | 'title';
  size: number;
  bold: boolean;
}

/**
 * What draws the tree. Nodes and drawables only say that they changed; the painter reads what it needs
 * from them when it draws, so that an idle scene costs nothing.
 */
export interface Painter {
  /** Place, size, opacity, look, own flag or order of children of a node changed; nodes outside the scene do no harm. */
  invalidate(node: SceneNode): void;
  /** The node left the scene, for now or for good: what was made for it is freed. */
  release(node: SceneNode): void;
  /** A loaded picture will show soon. */
  prepare(picture: Picture): void;
  draw(roots: readonly SceneNode[]): void;
  /** Width of a piece of one line. */
  textWidth(text: string, font: Font): number;
}

/** The painter in force. */
export const drawing: { painter: Painter } = { painter: nullPainter };
