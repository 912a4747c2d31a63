import type { Picture } from './assets';
import { Component } from './component';
import type { Point } from './matrix';
import type { Font, Size } from './painter';
import { fonts, layoutText, type Run, type TextLayout } from './textLayout';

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

/** The colour as CSS has it. */
export function css({ r, g, b, a }: Color): string {
  return `rgba(${r},${g},${b},${a / 255})`;
}

/** A field that shows: another value has the node drawn anew, an equal one costs nothing. */
export function drawn(kind: Component, field: string): void {
  const slot = Symbol(field);
  Object.defineProperty(kind, field, {
    get(this: Record<symbol, unknown>) {
      return this[slot];
    },
    set(this: Component & { forget?(): void } & Record<symbol, unknown>, value: unknown) {
      if (value === this[slot] || !this.alive) return;
      this[slot] = value;
      this.forget?.();
      this.node?.invalidate();
    },
  });
}

export abstract class Drawable extends Component {
  /** Tints what is drawn; its alpha also fades the subtree. Set as a whole. */
  @drawn color: Color = { r: 255, g: 255, b: 255, a: 255 };
  @drawn grey = false;

  /** The size that the node takes from what is drawn; undefined: the node keeps its own. */
  abstract naturalSize(): Size | undefined;
}

/** Draws a piece from `start` to `start + range` of the picture, clipped to 0..1; either sign. Set as a whole. */
export interface Fill {
  readonly axis: 'x' | 'y';
  readonly start: number;
  readonly range: number;
}

export class Sprite extends Drawable {
  @drawn picture?: Picture;
  /** The picture fills the node's size; otherwise the node takes the picture's. */
  @drawn stretch = false;
  /** Nine-slice border in design units: left, top, right, bottom. Unset: the picture's own. */
  @drawn border?: readonly [number, number, number, number];
  @drawn fill?: Fill;
  /** Only the ellipse inside the node is drawn, as for heads. */
  @drawn round = false;

  /** The share of the picture that shows, from its left end: how far a bar has got. */
  get filled(): number {
    return this.fill?.range ?? 1;
  }

  set filled(share: number) {
    this.fill = { axis: 'x', start: 0, range: share };
  }

  naturalSize(): Size | undefined {
    return this.stretch || !this.picture?.width ? undefined : this.picture;
  }
}

/** What Label and RichText share: how text is set. */
export abstract class TextDrawable extends Drawable {
  @drawn text = '';
  @drawn fontSize = 34;
  /** Distance of the lines; 0 = by the font size. */
  @drawn lineHeight = 0;
  /** Width at which lines wrap, and the node's width then; 0 = never. */
  @drawn wrap = 0;
  @drawn align: 'left' | 'center' | 'right' = 'center';
  @drawn font: Font['family'] = 'text';
  @drawn bold = false;

  private cached?: { readonly fonts: number; readonly key: string; layout?: TextLayout };

  /** Everything that the lines depend on, as one text: texts with equal keys share their picture. */
  get cacheKey(): string {
    return this.known.key;
  }

  get layout(): TextLayout {
    const { known } = this;
    known.layout ??= layoutText(this.runs(), this);
    return known.layout;
  }

  naturalSize(): Size {
    return this.layout;
  }

  /** For `drawn`: a field has changed. */
  forget(): void {
    this.cached = undefined;
  }

  /** What was worked out since a field or the fonts changed. */
  private get known() {
    if (this.cached?.fonts !== fonts.version) this.cached = { fonts: fonts.version, key: this.describe() };
    return this.cached;
  }

  protected describe(): string {
    const { r, g, b } = this.color;
    const { text, fontSize, lineHeight, wrap, align, font, bold } = this;
    return [fonts.version, fontSize, lineHeight, wrap, align, font, bold, r, g, b, text].join();
  }

  protected abstract runs(): Run[];

  protected run(text: string, size = this.fontSize, color?: string, link?: string): Run {
    const font = { family: this.font, size, bold: this.bold };
    // The alpha fades the whole node.
    return { text, font, color: color ?? css({ ...this.color, a: 255 }), link };
  }
}

export class Label extends TextDrawable {
  @drawn outline?: { readonly color: Color; readonly width: number };
  /** Colours of CSS from the top of the letters down, in place of `color`. */
  @drawn shades?: readonly string[];

  protected override describe(): string {
    const { outline, shades } = this;
    const rim = outline ? Object.values({ ...outline.color, width: outline.width }) : [];
    return [super.describe(), shades, rim].join();
  }

  protected runs(): Run[] {
    return [this.run(this.text)];
  }
}

/** Shows the subtree only inside the node's rectangle, or the ellipse in it. A single picture is cheaper `round`. */
export class MaskShape extends Component {
  @drawn shape: 'rectangle' | 'ellipse' = 'rectangle';

  /** Whether a point, in the node's own units, lies inside. */
  contains(local: Point): boolean {
    const { width, height, anchor } = this.node;
    const x = local.x / width + anchor.x - 0.5;
    const y = local.y / height + anchor.y - 0.5;
    return this.shape === 'ellipse' ? x * x + y * y <= 0.25 : Math.abs(x) <= 0.5 && Math.abs(y) <= 0.5;
  }
}

/** Keeps its node in the picture when that is switched off, so that it can fade away. It takes no touches any more. */
export class Afterglow extends Component {
  @drawn glows = false;
}
