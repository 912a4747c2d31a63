import type { Picture } from './assets';
import { Component } from './component';
import type { Point } from './matrix';
import { drawing, type Font, type Size } from './painter';
import { fonts, layoutText, type Run, type TextLayout } from './textLayout';

export interface Color {
  readonly r: number;
  readonly g: number;
  readonly b: number;
  readonly a: number;
}

/** Parses "#rrggbb". The colour is opaque by default. */
export function hex(code: string, a = 255): Color {
  const value = Number.parseInt(code.slice(1), 16);
  return { r: value >> 16, g: (value >> 8) & 255, b: value & 255, a };
}

/** Formats a colour for CSS. */
export function css({ r, g, b, a }: Color): string {
  return `rgba(${r},${g},${b},${a / 255})`;
}

/** Decorator for fields that affect how a node looks. The node is redrawn when the value changes. */
export function drawn(kind: Component, field: string): void {
  const slot = Symbol(field);
  Object.defineProperty(kind, field, {
    get(this: Record<symbol, unknown>) {
      return this[slot];
    },
    set(this: Component & { clearCache?(): void } & Record<symbol, unknown>, value: unknown) {
      if (value === this[slot] || !this.alive) return;
      this[slot] = value;
      this.clearCache?.();
      this.node?.invalidate();
    },
  });
}

export abstract class Drawable extends Component {
  /** The tint of the node. Its alpha applies to the whole subtree. */
  @drawn color: Color = { r: 255, g: 255, b: 255, a: 255 };
  @drawn grey = false;

  /** The size that the content gives to the node. Undefined if the node keeps its own size. */
  abstract naturalSize(): Size | undefined;
}

/**
 * The part of an image that is visible along one axis, from `start` to `start + range`. Both are fractions of
 * the image's width or height; `range` may be negative.
 */
export interface Fill {
  readonly axis: 'x' | 'y';
  readonly start: number;
  readonly range: number;
}

export class Sprite extends Drawable {
  @drawn picture?: Picture;
  /** Shown if a remote image fails to load and `picture` is not set. */
  fallback?: Picture;
  /** If true, the image is stretched to the size of the node. If false, the node is as large as the image. */
  @drawn stretch = false;
  /** Nine-slice border in design units: left, top, right, bottom. Defaults to the image's border. */
  @drawn border?: readonly [number, number, number, number];
  @drawn fill?: Fill;
  /** Crops the image to an ellipse, for example for avatars. */
  @drawn round = false;

  /** For progress bars: the visible fraction of the image, measured from its left edge. */
  get filled(): number {
    return this.fill?.range ?? 1;
  }

  set filled(fraction: number) {
    this.fill = { axis: 'x', start: 0, range: fraction };
  }

  naturalSize(): Size | undefined {
    return this.stretch || !this.picture?.width ? undefined : this.picture;
  }
}

/** The text properties that `Label` and `RichText` share. */
export abstract class TextDrawable extends Drawable {
  @drawn text = '';
  @drawn fontSize = 34;
  /** If 0, the line height depends on the font size. */
  @drawn lineHeight = 0;
  /** Lines wrap at this width, which is also the width of the node. If 0, lines do not wrap. */
  @drawn wrap = 0;
  @drawn align: 'left' | 'center' | 'right' = 'center';
  @drawn font: Font['family'] = 'text';
  @drawn bold = false;

  private _cache?: { readonly fonts: number; readonly key: string; layout?: TextLayout };

  /** Identifies the appearance of the text. Drawables with equal keys share one image. */
  get cacheKey(): string {
    return this.cache.key;
  }

  get layout(): TextLayout {
    const { cache } = this;
    cache.layout ??= layoutText(this.runs(), this);
    return cache.layout;
  }

  naturalSize(): Size {
    return this.layout;
  }

  /** Called by `drawn` when a field has changed. */
  clearCache(): void {
    this._cache = undefined;
  }

  /** Rebuilt after a field or the fonts have changed. */
  private get cache() {
    if (this._cache?.fonts !== fonts.version) this._cache = { fonts: fonts.version, key: this.describe() };
    return this._cache;
  }

  protected describe(): string {
    const { r, g, b } = this.color;
    const { text, fontSize, lineHeight, wrap, align, font, bold } = this;
    return [fonts.version, fontSize, lineHeight, wrap, align, font, bold, r, g, b, text].join();
  }

  protected abstract runs(): Run[];

  protected run(text: string, size = this.fontSize, color?: string, link?: string): Run {
    const font = { family: this.font, size, bold: this.bold };
    // The alpha is left out because it already fades the whole node.
    return { text, font, color: color ?? css({ ...this.color, a: 255 }), link };
  }
}

export class Label extends TextDrawable {
  @drawn outline?: { readonly color: Color; readonly width: number };
  /** CSS colours of a vertical gradient, from top to bottom. Used instead of `color`. */
  @drawn gradient?: readonly string[];
  /** Text that is wider than this gets a smaller font. If 0, the width is not limited. */
  @drawn maxWidth = 0;

  protected override describe(): string {
    const { outline, gradient, maxWidth } = this;
    const rim = outline ? Object.values({ ...outline.color, width: outline.width }) : [];
    return [super.describe(), gradient, rim, maxWidth].join();
  }

  protected runs(): Run[] {
    const { text, fontSize, maxWidth } = this;
    const run = this.run(text);
    const width = maxWidth > 0 ? drawing.painter.textWidth(text, run.font) : 0;
    return [width > maxWidth ? this.run(text, (fontSize * maxWidth) / width) : run];
  }
}

/** Clips the node's subtree to a rectangle or an ellipse. For a single image, `Sprite.round` is cheaper. */
export class MaskShape extends Component {
  @drawn shape: 'rectangle' | 'ellipse' = 'rectangle';

  /** Whether a point in local coordinates is inside the shape. */
  contains(local: Point): boolean {
    const { width, height, anchor } = this.node;
    const x = local.x / width + anchor.x - 0.5;
    const y = local.y / height + anchor.y - 0.5;
    return this.shape === 'ellipse' ? x * x + y * y <= 0.25 : Math.abs(x) <= 0.5 && Math.abs(y) <= 0.5;
  }
}

/** While `on` is true, the node is drawn even if it is inactive, so that a closed window can fade out. */
export class KeepVisible extends Component {
  @drawn on = false;
}
