import type { Picture } from './assets';
import { BatchRenderer, type Shape, type Surface, type Texture } from './batchRenderer';
import { clock, type Timer } from './clock';
import type { Component } from './component';
import { Button } from './controls';
import { type Color, Drawable, KeepVisible, MaskShape, Sprite, TextDrawable } from './drawables';
import { drawText, marginOf, textWidth } from './drawText';
import { type Matrix, multiply } from './matrix';
import { nineSlice, type Quad } from './nineSlice';
import type { Class, SceneNode } from './node';
import type { Font, Painter } from './painter';
import { TextAtlas } from './textAtlas';
import { fonts } from './textLayout';

/** Seconds until images that failed to load are requested again. */
const PICTURE_RETRY_DELAY = 3;

const white: Color = { r: 255, g: 255, b: 255, a: 255 };

/** Cached appearance of a node. */
class View {
  visible = false;
  /** Converts the node's coordinates to its parent's coordinates. */
  matrix!: Matrix;
  alpha = 1;
  color = white;
  surface?: Surface;
  /** The values that the surface was created from. The surface is reused until one of the values changes. */
  inputs: readonly unknown[] = [];
  mask?: Shape;
  nodes: readonly SceneNode[] = [];
  children: readonly View[] = [];
}

/** Draws the scene tree with WebGL. The appearance of a node is cached until the node changes. */
export class GlPainter implements Painter {
  readonly element: HTMLCanvasElement;

  private readonly renderer: BatchRenderer;

  private roots: readonly SceneNode[] = [];
  private readonly views = new Map<SceneNode, View>();
  private texts: TextAtlas;
  private readonly textures = new WeakMap<ImageBitmap, Texture>();
  private fontsVersion = 0;
  /** Pixels per design unit. */
  private density = 1;
  private needsDrawing = true;
  private retry?: Timer;

  /** Throws an error if WebGL is not available. When `onLost` is called, the painter has to be replaced. */
  constructor(onLost: () => void) {
    this.renderer = new BatchRenderer(onLost);
    this.element = this.renderer.element;
    this.texts = new TextAtlas(this.renderer);
  }

  /** Sets the size of the canvas in device pixels. Its width always corresponds to 1080 design units. */
  resize(width: number, height: number): void {
    this.renderer.resize(width, height);
    this.density = width / 1080;
    this.refreshTexts();
    this.needsDrawing = true;
  }

  /** Forces the next frame to be drawn, even if nothing changes. */
  redraw(): void {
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
    if (this.texts.isFull) this.compactTexts();
    this.roots = roots;
    for (const node of changed) {
      const view = this.views.get(node);
      if (view) this.refresh(node, view);
    }
    this.needsDrawing = false;
    this.renderer.clear();
    const world = { a: this.density, b: 0, c: 0, d: this.density, x: 0, y: 0 };
    for (const root of roots) this.paint(this.viewOf(root), world, 1);
    this.renderer.flush();
  }

  private paint(view: View, outer: Matrix, fade: number): void {
    if (!view.visible) return;
    const matrix = multiply(outer, view.matrix);
    const alpha = fade * view.alpha;
    if (view.mask) this.renderer.clip(view.mask, matrix, 1);
    if (view.surface) this.renderer.add(view.surface, matrix, tint(view.color, alpha));
    for (const child of view.children) this.paint(child, matrix, alpha);
    if (view.mask) this.renderer.clip(view.mask, matrix, -1);
  }

  private refreshTexts(): void {
    for (const node of this.views.keys()) if (node.get(TextDrawable)) node.invalidate();
  }

  /** Called when the text atlas is full. Empties it, unless more than half of its labels are in use. */
  private compactTexts(): void {
    this.texts.isFull = false;
    const showing = [...this.views.values()].filter(view => view.surface?.snaps);
    if (showing.length > this.texts.labelCount / 2) return;
    this.texts = new TextAtlas(this.renderer, this.texts);
    this.refreshTexts();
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
    const drawable = enabledComponent(node, Drawable);
    view.alpha = (node.opacity * (drawable?.color.a ?? 255)) / 255 ** 2;
    view.visible = (node.active || node.get(KeepVisible)?.on === true) && view.alpha > 0;
    if (!view.visible) return;
    view.matrix = node.get(Button)?.drawnMatrix ?? node.matrix;
    if (drawable instanceof Sprite) this.showSprite(node, view, drawable);
    else if (drawable instanceof TextDrawable) this.showText(node, view, drawable);
    else {
      view.inputs = [];
      view.surface = undefined;
    }
    const mask = enabledComponent(node, MaskShape)?.shape;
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
    const inputs = [picture, image, grey, fill, round, border, width, height, anchor.x, anchor.y];
    if (same(inputs, view.inputs)) return;
    const isRequested = picture === view.inputs[0];
    view.inputs = inputs;
    view.surface = undefined;
    if (!image) {
      if (!isRequested) picture?.load().then(() => node.invalidate(), this.retryLater);
      return;
    }
    // Without the inset, the edges of a stretched image would blend with neighbouring images in the atlas.
    const inset = stretch && !border ? 0.5 : 0;
    const quads = nineSlice(node, picture, border, fill).map(quad => inAtlas(quad, picture, image, inset));
    const shape = shapeOf(node, quads);
    view.surface = { shape: round ? ellipse(shape) : shape, texture: this.textureOf(image), grey };
  }

  /** Called when an image fails to load. Requests all missing images again after a delay. */
  private readonly retryLater = () => {
    this.retry ??= clock.after(PICTURE_RETRY_DELAY, () => {
      this.retry = undefined;
      for (const [node, view] of this.views) {
        if (view.surface) continue;
        view.inputs = [];
        node.invalidate();
      }
    });
  };

  private showText(node: SceneNode, view: View, text: TextDrawable): void {
    view.color = white;
    const { density, texts } = this;
    const { anchor } = node;
    const { cacheKey, grey } = text;
    const inputs = [cacheKey, grey, density, texts, anchor.x, anchor.y];
    if (same(inputs, view.inputs)) return;
    view.inputs = inputs;
    view.surface = undefined;
    if (!text.text) return;
    const { texture, uv, width, height } = texts.get(`${cacheKey},${density}`, () => drawText(text, density));
    const margin = marginOf(text);
    const [right, bottom] = [width / density - margin, height / density - margin];
    const shape = shapeOf(node, [{ left: -margin, top: -margin, right, bottom, uv }]);
    view.surface = { shape, texture, grey, snaps: true };
  }

  private textureOf(image: ImageBitmap): Texture {
    const texture = this.textures.get(image) ?? this.renderer.upload(image);
    this.textures.set(image, texture);
    return texture;
  }
}

/** The node's first component of the given class, or undefined if that component is disabled. */
function enabledComponent<T extends Component>(node: SceneNode, kind: Class<T>): T | undefined {
  const part = node.get(kind);
  return part?.enabled ? part : undefined;
}

function same(a: readonly unknown[], b: readonly unknown[]): boolean {
  return a.length === b.length && a.every((value, i) => value === b[i]);
}

/** Converts a colour to the format that `BatchRenderer.add` expects. */
function tint({ r, g, b }: Color, alpha: number): number {
  const part = (value: number, shift: number) => Math.round(value * alpha) << shift;
  return part(255, 24) | part(b, 16) | part(g, 8) | part(r, 0);
}

/** Converts texture coordinates within an image to texture coordinates within its atlas. */
function inAtlas(quad: Quad, picture: Picture, image: ImageBitmap, inset: number): Quad {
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

/** Converts quads, which are relative to the node's upper left corner, to the node's local coordinates. */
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

/** Returns the largest ellipse that fits into `quad`. The ellipse consists of narrow quads. */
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
