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

/** What draws the tree. It reads what it needs from the nodes that have changed: an idle scene costs nothing. */
export interface Painter {
  /** The node left the scene, for now or for good: what was made for it is freed. */
  release(node: SceneNode): void;
  /** A loaded picture will show soon. */
  prepare(picture: Picture): void;
  draw(roots: readonly SceneNode[], changed: ReadonlySet<SceneNode>): void;
  /** Width of a piece of one line. */
  textWidth(text: string, font: Font): number;
}

export const drawing = {
  /** The one in force. */
  painter: nullPainter as Painter,
  /** Nodes whose place, size, opacity, look, own flag or order of children has changed since the last drawing. */
  changed: new Set<SceneNode>(),
};
