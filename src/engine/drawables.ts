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

/** Parses "#rrggbb"; opaque by default. */
export function hex(code: string, a = 255): Color {
  const value = Number.parseInt(code.slice(1), 16);
  return { r: value >> 16, g: (value >> 8) & 255, b: value & 255, a };
}

/** Formats a colour for CSS. */
export function css({ r, g, b, a }: Color): string {
  return `rgba(${r},${g},${b},${a / 255})`;
}

/** Decorator for a field that affects the appearance: the node is redrawn when the value changes. */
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
  /** Tint; its alpha also fades the subtree. */
  @drawn color: Color = { r: 255, g: 255, b: 255, a: 255 };
  @drawn grey = false;

  /** The size that the content gives to the node; undefined if the node keeps its own. */
  abstract naturalSize(): Size | undefined;
}

/** The part of an image to draw: `start` to `start + range`, clipped to 0..1. `range` can be negative. */
export interface Fill {
  readonly axis: 'x' | 'y';
  readonly start: number;
  readonly range: number;
}

export class Sprite extends Drawable {
  @drawn picture?: Picture;
  /** Shown if a remote image cannot be loaded and there is no other. */
  fallback?: Picture;
  /** Stretches the image to the node's size; otherwise the node takes the size of the image. */
  @drawn stretch = false;
  /** Nine-slice border in design units: left, top, right, bottom. By default that of the image. */
  @drawn border?: readonly [number, number, number, number];
  @drawn fill?: Fill;
  /** Draws only the ellipse inside the node, as for avatars. */
  @drawn round = false;

  /** The visible share of the image from its left edge, as in a progress bar. */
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

/** The text properties that `Label` and `RichText` share. */
export abstract class TextDrawable extends Drawable {
  @drawn text = '';
  @drawn fontSize = 34;
  /** 0 = derived from the font size. */
  @drawn lineHeight = 0;
  /** Width at which lines wrap, and then the width of the node; 0 = never. */
  @drawn wrap = 0;
  @drawn align: 'left' | 'center' | 'right' = 'center';
  @drawn font: Font['family'] = 'text';
  @drawn bold = false;

  private _cache?: { readonly fonts: number; readonly key: string; layout?: TextLayout };

  /** Identifies the drawn text: drawables with equal keys share one image. */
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

  /** Valid until a field or the fonts change. */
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
  /** CSS colours from the top of the letters to the bottom, instead of `color`. */
  @drawn gradient?: readonly string[];

  protected override describe(): string {
    const { outline, gradient } = this;
    const rim = outline ? Object.values({ ...outline.color, width: outline.width }) : [];
    return [super.describe(), gradient, rim].join();
  }

  protected runs(): Run[] {
    return [this.run(this.text)];
  }
}

/** Clips the subtree to the node's rectangle or an ellipse. For a single image, `Sprite.round` is cheaper. */
export class MaskShape extends Component {
  @drawn shape: 'rectangle' | 'ellipse' = 'rectangle';

  /** Whether a point in local coordinates lies inside. */
  contains(local: Point): boolean {
    const { width, height, anchor } = this.node;
    const x = local.x / width + anchor.x - 0.5;
    const y = local.y / height + anchor.y - 0.5;
    return this.shape === 'ellipse' ? x * x + y * y <= 0.25 : Math.abs(x) <= 0.5 && Math.abs(y) <= 0.5;
  }
}

/** While `on`, draws its node even if that is inactive, so that it can fade out. It takes no touches then. */
export class KeepVisible extends Component {
  @drawn on = false;
}
