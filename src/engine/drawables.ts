import type { Picture } from './assets';
import { Component } from './component';
import type { Point } from './matrix';
import type { Size } from './painter';

export interface Color {
  readonly r: number;
  readonly g: number;
  readonly b: number;
  readonly a: number;
}

/** "#rrggbb" as a colour, opaque unless told otherwise. */
export function hex(code: string, a = 255): Color {
  const value = Number.parseInt(code.slice(1), 16);
  return { r: value >> 16, g: (value >> 8) & 255, b: value & 255, a };
}

export abstract class Drawable extends Component {
  /** Tints what is drawn; its alpha also fades the subtree. Set as a whole. */
  color: Color = { r: 255, g: 255, b: 255, a: 255 };
  grey = false;

  /** The size that the node takes from what is drawn; undefined: the node keeps its own. */
  abstract ownSize(): Size | undefined;
}

/** Draws a piece from `start` to `start + range` of the picture, clipped to 0..1; either sign. Set as a whole. */
export interface Fill {
  readonly axis: 'x' | 'y';
  readonly start: number;
  readonly range: number;
}

export class Sprite extends Drawable {
  picture?: Picture;
  /** The picture fills the node's size; otherwise the node takes the picture's. */
  stretch = false;
  /** Nine-slice border in design units: left, top, right, bottom. Unset: the picture's own. */
  border?: readonly [number, number, number, number];
  fill?: Fill;

  ownSize(): Size | undefined {
    return undefined;
  }
}

export class Label extends Drawable {
  text = '';
  fontSize = 34;
  /** Distance of the lines; 0 = by the font size. */
  lineHeight = 0;
  /** Width at which lines wrap, and the node's width then; 0 = never. */
  wrap = 0;
  align: 'left' | 'center' | 'right' = 'center';
  font: 'text' | 'title' = 'text';
  bold = false;
  outline?: { readonly color: Color; readonly width: number };
  /** A font of ready pictures, in place of `font`. */
  bitmapFont?: 'money';

  ownSize(): Size | undefined {
    return undefined;
  }
}

/** Shows the subtree only inside the node's rectangle, or the ellipse in it. */
export class MaskShape extends Component {
  shape: 'rectangle' | 'ellipse' = 'rectangle';

  /** Whether a point, in the node's own units, lies inside. */
  holds(local: Point): boolean {
    const { width, height, anchor } = this.node;
    const x = local.x / width + anchor.x - 0.5;
    const y = local.y / height + anchor.y - 0.5;
    return this.shape === 'ellipse' ? x * x + y * y <= 0.25 : Math.abs(x) <= 0.5 && Math.abs(y) <= 0.5;
  }
}
