import type { Picture } from './assets';
import { clock, type Timer } from './clock';
import type { Component } from './component';
import { Button } from './controls';
import { Afterglow, type Color, Drawable, MaskShape, Sprite, TextDrawable } from './drawables';
import { drawText, marginOf, textWidth } from './drawText';
import { type Matrix, multiply } from './matrix';
import { nineSlice, type Quad } from './nineSlice';
import type { Class, SceneNode } from './node';
import type { Font, Painter } from './painter';
import { fonts } from './textLayout';
import { TextSheet } from './textSheet';
import { Canvas, type Shape, type Surface, type Texture } from './webgl';

/** Seconds until pictures that did not come are asked for again. */
const PICTURE_RETRY_DELAY = 3;

const white: Color = { r: 255, g: 255, b: 255, a: 255 };

/** What a node looks like. */
class View {
  visible = false;
  /** To the units of the parent. */
  matrix!: Matrix;
  alpha = 1;
  color = white;
  surface?: Surface;
  /** What the surface was made from; an equal list needs no new one. */
  content: readonly unknown[] = [];
  mask?: Shape;
  nodes: readonly SceneNode[] = [];
  children: readonly View[] = [];
}

/** Draws the tree with WebGL. What a node looks like is worked out when it has changed, not for each frame. */
export class GlPainter implements Painter {
  private readonly canvas = new Canvas(() => this.forget());
  readonly element = this.canvas.element;

  private roots: readonly SceneNode[] = [];
  private readonly views = new Map<SceneNode, View>();
  private texts = new TextSheet(this.canvas);
  private textures = new WeakMap<ImageBitmap, Texture>();
  private fontsVersion = 0;
  /** Pixels for each unit. */
  private density = 1;
  private needsDrawing = true;
  private retry?: Timer;

  /** In pixels of the display; the width stands for 1080 units. */
  resize(width: number, height: number): void {
    this.canvas.resize(width, height);
    this.density = width / 1080;
    this.refreshTexts();
    this.needsDrawing = true;
  }

  release(node: SceneNode): void {
    if (this.views.delete(node)) this.needsDrawing = true;
  }

  prepare({ image }: Picture): void {
    if (image) this.textureOf(image);
  }

  textWidth(text: string, font: Font): number {
    return textWidth(text, font);
  }

  draw(roots: readonly SceneNode[], changed: ReadonlySet<SceneNode>): void {
    if (this.fontsVersion !== fonts.version) this.refreshTexts();
    this.fontsVersion = fonts.version;
    if (changed.size === 0 && !this.needsDrawing && roots === this.roots) return;
    if (this.texts.isFull) this.tidyTexts();
    this.roots = roots;
    for (const node of changed) {
      const view = this.views.get(node);
      if (view) this.refresh(node, view);
    }
    this.needsDrawing = false;
    this.canvas.clear();
    const world = { a: this.density, b: 0, c: 0, d: this.density, x: 0, y: 0 };
    for (const root of roots) this.paint(this.viewOf(root), world, 1);
    this.canvas.flush();
  }

  private paint(view: View, outer: Matrix, fade: number): void {
    if (!view.visible) return;
    const matrix = multiply(outer, view.matrix);
    const alpha = fade * view.alpha;
    if (view.mask) this.canvas.clip(view.mask, matrix, 1);
    if (view.surface) this.canvas.add(view.surface, matrix, tint(view.color, alpha));
    for (const child of view.children) this.paint(child, matrix, alpha);
    if (view.mask) this.canvas.clip(view.mask, matrix, -1);
  }

  private refreshTexts(): void {
    for (const node of this.views.keys()) if (node.get(TextDrawable)) node.invalidate();
  }

  /** Begins a new sheet if few of the texts on the old one still show. */
  private tidyTexts(): void {
    this.texts.isFull = false;
    const showing = [...this.views.values()].filter(view => view.surface?.snaps);
    if (showing.length > this.texts.count / 2) return;
    this.texts = new TextSheet(this.canvas, this.texts);
    this.refreshTexts();
  }

  /** All pictures are gone. */
  private forget(): void {
    this.views.clear();
    this.texts = new TextSheet(this.canvas);
    this.textures = new WeakMap();
    this.needsDrawing = true;
  }

  private viewOf(node: SceneNode): View {
    let view = this.views.get(node);
    if (!view) {
      view = new View();
      this.views.set(node, view);
      this.refresh(node, view);
    }
    return view;
  }

  private refresh(node: SceneNode, view: View): void {
    const drawable = partOf(node, Drawable);
    view.alpha = (node.opacity * (drawable?.color.a ?? 255)) / 255 ** 2;
    view.visible = (node.active || node.get(Afterglow)?.glows === true) && view.alpha > 0;
    if (!view.visible) return;
    view.matrix = node.get(Button)?.drawnMatrix ?? node.matrix;
    if (drawable instanceof Sprite) this.showSprite(node, view, drawable);
    else if (drawable instanceof TextDrawable) this.showText(node, view, drawable);
    else {
      view.content = [];
      view.surface = undefined;
    }
    const mask = partOf(node, MaskShape)?.shape;
    view.mask = mask && maskOf(node, mask);
    if (view.nodes === node.children) return;
    view.nodes = node.children;
    view.children = node.children.map(child => this.viewOf(child));
  }

  private showSprite(node: SceneNode, view: View, sprite: Sprite): void {
    view.color = sprite.color;
    const { picture, stretch, grey, fill, round, border = stretch ? picture?.border : undefined } = sprite;
    const { width, height, anchor } = node;
    const image = picture?.image;
    const content = [picture, image, grey, fill, round, border, width, height, anchor.x, anchor.y];
    if (same(content, view.content)) return;
    const isAsked = picture === view.content[0];
    view.content = content;
    view.surface = undefined;
    if (!image) {
      if (!isAsked) picture?.load().then(() => node.invalidate(), this.askLater);
      return;
    }
    // A stretched picture without border must not mix with what lies beside it in the sheet.
    const inset = stretch && !border ? 0.5 : 0;
    const quads = nineSlice(node, picture, border, fill).map(quad => onSheet(quad, picture, image, inset));
    const shape = shapeOf(node, quads);
    view.surface = { shape: round ? ellipse(shape) : shape, texture: this.textureOf(image), grey };
  }

  /** A picture did not come. In a while all nodes without theirs ask again, if they are still there. */
  private readonly askLater = () => {
    this.retry ??= clock.after(PICTURE_RETRY_DELAY, () => {
      this.retry = undefined;
      for (const [node, view] of this.views) {
        if (view.surface) continue;
        view.content = [];
        node.invalidate();
      }
    });
  };

  private showText(node: SceneNode, view: View, text: TextDrawable): void {
    view.color = white;
    const { density, texts } = this;
    const { anchor } = node;
    const { cacheKey, grey } = text;
    const content = [cacheKey, grey, density, texts, anchor.x, anchor.y];
    if (same(content, view.content)) return;
    view.content = content;
    view.surface = undefined;
    if (!text.text) return;
    const { texture, uv, width, height } = texts.get(`${cacheKey},${density}`, () => drawText(text, density));
    const margin = marginOf(text);
    const [right, bottom] = [width / density - margin, height / density - margin];
    const shape = shapeOf(node, [{ left: -margin, top: -margin, right, bottom, uv }]);
    view.surface = { shape, texture, grey, snaps: true };
  }

  private textureOf(image: ImageBitmap): Texture {
    const texture = this.textures.get(image) ?? this.canvas.upload(image);
    this.textures.set(image, texture);
    return texture;
  }
}

/** The first part of a kind, if it is not switched off. */
function partOf<T extends Component>(node: SceneNode, kind: Class<T>): T | undefined {
  const part = node.get(kind);
  return part?.enabled ? part : undefined;
}

function same(a: readonly unknown[], b: readonly unknown[]): boolean {
  return a.length === b.length && a.every((value, i) => value === b[i]);
}

/** As the canvas wants it: the colours multiplied by the alpha. */
function tint({ r, g, b }: Color, alpha: number): number {
  const part = (value: number, shift: number) => Math.round(value * alpha) << shift;
  return part(255, 24) | part(b, 16) | part(g, 8) | part(r, 0);
}

/** From shares of a picture to shares of the image that it lies in. */
function onSheet(quad: Quad, picture: Picture, image: ImageBitmap, inset: number): Quad {
  const [x, y, width, height] = picture.frame;
  const inside = (share: number, length: number) => Math.min(Math.max(share * length, inset), length - inset);
  const [left, top, right, bottom] = quad.uv;
  return {
    ...quad,
    uv: [
      (x + inside(left, width)) / image.width,
      (y + inside(top, height)) / image.height,
      (x + inside(right, width)) / image.width,
      (y + inside(bottom, height)) / image.height,
    ],
  };
}

/** Puts quads, which count from the upper left corner of the node, into its units. */
function shapeOf({ width, height, anchor }: SceneNode, quads: readonly Quad[]): Shape {
  const x = -anchor.x * width;
  const y = (1 - anchor.y) * height;
  return Float32Array.from(
    quads.flatMap(({ left, top, right, bottom, uv }) => [
      ...[x + left, y - top, uv[0], uv[1]],
      ...[x + right, y - top, uv[2], uv[1]],
      ...[x + right, y - bottom, uv[2], uv[3]],
      ...[x + left, y - bottom, uv[0], uv[3]],
    ]),
  );
}

/** The ellipse in a shape of one quad, in quads that share a corner. */
function ellipse(quad: Shape): Shape {
  const corners = 64;
  const [first, second, , last] = [0, 4, 8, 12].map(at => quad.subarray(at, at + 4));
  const corner = (n: number) => {
    const turn = (2 * Math.PI * n) / corners;
    const [across, down] = [(1 + Math.cos(turn)) / 2, (1 + Math.sin(turn)) / 2];
    return Array.from(first!, (from, i) => from + across * (second![i]! - from) + down * (last![i]! - from));
  };
  const quads = Array.from({ length: corners / 2 - 1 }, (_, i) => [0, 2 * i + 1, 2 * i + 2, 2 * i + 3]);
  return Float32Array.from(quads.flat().flatMap(corner));
}

function maskOf(node: SceneNode, kind: MaskShape['shape']): Shape {
  const { width: right, height: bottom } = node;
  const rectangle = shapeOf(node, [{ left: 0, top: 0, right, bottom, uv: [0, 0, 1, 1] }]);
  return kind === 'ellipse' ? ellipse(rectangle) : rectangle;
}
