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

/** Draws the scene tree. It reads only nodes that have changed, so that an idle scene costs nothing. */
export interface Painter {
  /** Frees the resources of a node that has left the scene. */
  release(node: SceneNode): void;
  /** Prepares a loaded image that will soon be shown. */
  prepare(picture: Picture): void;
  draw(roots: readonly SceneNode[], changed: ReadonlySet<SceneNode>): void;
  /** Width of a text on a single line. */
  textWidth(text: string, font: Font): number;
}

export const drawing = {
  painter: nullPainter as Painter,
  /** Nodes whose transform, size, appearance, `active` or children have changed since the last frame. */
  changed: new Set<SceneNode>(),
};
