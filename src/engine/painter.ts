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

/** Draws the scene tree. Only nodes that have changed are read again, so an idle scene costs nothing. */
export interface Painter {
  /** Frees the resources of a node that has left the scene. */
  release(node: SceneNode): void;
  /** Prepares a loaded image for drawing, so that the first frame with the image is not delayed. */
  prepare(picture: Picture): void;
  draw(roots: readonly SceneNode[], changed: ReadonlySet<SceneNode>): void;
  /** Width of text on a single line, in design units. */
  textWidth(text: string, font: Font): number;
}

export const drawing = {
  painter: nullPainter as Painter,
  /** Nodes whose transform, size, appearance, `active` or children have changed since the last frame. */
  changed: new Set<SceneNode>(),
};
