/*
 * Keeps a tree of PixiJS containers in step with the node tree and renders it only if something
 * has changed. `invalidate` and `refreshTexts` collect dirty nodes; `draw` reads those that have a
 * view and then renders once. Views are made from the roots down, while a parent puts its children
 * in order, and last until `release`. Image textures are shared through a weak map, text textures
 * through a map that counts users. `init` must finish before `resize` or `draw`.
 */
import 'pixi.js/unsafe-eval'; // makes no code from text, which strict pages forbid
import { Container, ImageSource, Mesh, MeshGeometry, Texture, Ticker, WebGLRenderer } from 'pixi.js';
import type { Frame, Picture } from './assets';
import type { Component } from './component';
import { Button } from './controls';
import { Drawable, MaskShape, Sprite, TextDrawable } from './drawables';
import { drawText, textWidth } from './drawText';
import { radians } from './matrix';
import { nineSlice, type Quad } from './nineSlice';
import type { Class, SceneNode } from './node';
import type { Font, Painter } from './painter';
import { fonts } from './textLayout';

/** What PixiJS has for a node. */
class View {
  readonly container = new Container();
  mask?: Mesh;
  mesh?: Mesh;
  /** What the mesh shows; an equal list needs no new one. */
  content: readonly unknown[] = [];
  text?: TextTexture;
  children: readonly SceneNode[] = [];
}

/** A drawn text; equal texts share it. */
interface TextTexture {
  readonly key: string;
  readonly texture: Texture;
  readonly margin: number;
  users: number;
}

/** Draws the tree with PixiJS: one container for each node, and a mesh in it for what the node shows. */
export class PixiPainter implements Painter {
  readonly renderer = new WebGLRenderer<HTMLCanvasElement>();

  private readonly world = new Container();
  private roots: readonly SceneNode[] = [];
  private readonly views = new Map<SceneNode, View>();
  private readonly dirty = new Set<SceneNode>();
  private readonly texts = new Map<string, TextTexture>();
  /** By image, or by picture for those without colours. */
  private readonly textures = new WeakMap<object, Texture>();
  private fontsVersion = 0;
  private density = 1;
  /**
   * Asks for a frame even if no node is dirty, such as after a resize or a release.
   */
  private needsRender = true;

  async init(): Promise<void> {
    // PixiJS cleans up after drawings, not in frames of its own.
    Ticker.system.autoStart = false;
    await this.renderer.init({
      antialias: true,
      background: '#0a3d33',
      skipExtensionImports: true,
      // The table's pictures stay ready while the player looks round the hall.
      gcMaxUnusedTime: 600_000,
    });
    this.renderer.canvas.addEventListener('webglcontextrestored', () => {
      this.needsRender = true;
    });
  }

  /** In pixels of the display; the width stands for 1080 units. */
  resize(width: number, height: number): void {
    this.renderer.resize(width, height);
    // Display pixels for each design unit: a width of 540 gives 0.5.
    this.density = width / 1080;
    this.world.scale.set(this.density);
    // Puts the origin in the lower left corner. PixiJS counts y downwards, so `refresh` negates y
    // and the angle; flipping the world instead would turn the pictures upside down.
    this.world.position.set(0, height);
    this.refreshTexts();
    this.needsRender = true;
  }

  invalidate(node: SceneNode): void {
    this.dirty.add(node);
  }

  release(node: SceneNode): void {
    const view = this.views.get(node);
    if (!view) return;
    this.views.delete(node);
    this.clear(view);
    view.mask?.destroy();
    // Leaves the children's containers alive, so each descendant needs its own release.
    view.container.destroy();
    this.needsRender = true;
  }

  prepare({ image }: Picture): void {
    // Uses the same key as a coloured sprite, so `showSprite` finds this texture later. A grey
    // version is not made in advance.
    if (image) this.renderer.texture.initSource(this.textureOf(image, () => image).source);
  }

  textWidth(text: string, font: Font): number {
    return textWidth(text, font);
  }

  draw(roots: readonly SceneNode[]): void {
    if (this.fontsVersion !== fonts.version) this.refreshTexts();
    this.fontsVersion = fonts.version;
    if (this.dirty.size === 0 && !this.needsRender && roots === this.roots) return;
    if (roots !== this.roots) this.orderChildren(this.world, [], roots);
    this.roots = roots;
    for (const node of this.dirty) {
      // A node below a hidden one may have no view yet, and a released one has lost its view.
      // `viewOf` reads such a node in full once its parent puts it in order.
      const view = this.views.get(node);
      if (view) this.refresh(node, view);
    }
    this.dirty.clear();
    this.needsRender = false;
    this.renderer.render(this.world);
    Ticker.system.update();
  }

  private refreshTexts(): void {
    for (const node of this.views.keys()) if (node.get(TextDrawable)) this.dirty.add(node);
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
    const { container } = view;
    const drawable = partOf(node, Drawable);
    // Both factors run from 0 to 255, so 128 and 255 give about 0.5. The container passes the
    // result on to its children.
    const alpha = (node.opacity * (drawable?.color.a ?? 255)) / 255 ** 2;
    container.visible = node.active && alpha > 0;
    // A hidden node keeps its old mesh and transform, and new children get no views until it is
    // read again while visible.
    if (!container.visible) return;
    const { position, scale } = node;
    const pressed = node.get(Button)?.pressed;
    const size = pressed ? 0.96 : 1;
    container.position.set(position.x, (pressed ? 8 : 0) - position.y);
    container.rotation = -radians(node.angle);
    // The cosine narrows the node: 60 degrees halve its width, and just beyond 90 degrees it
    // appears mirrored.
    container.scale.set(size * scale.x * Math.cos(radians(node.angleY)), size * scale.y);
    container.alpha = alpha;

    if (drawable instanceof Sprite) this.showSprite(node, view, drawable);
    else if (drawable instanceof TextDrawable) this.showText(node, view, drawable);
    else this.clear(view);
    // Must run before the list below is made, as it may create or destroy the mask.
    this.applyMask(node, view);
    const own = [view.mask, view.mesh].filter(mesh => mesh !== undefined);
    // Nodes replace their list of children on each change, so comparing identity is enough. A new
    // mesh is not in the container yet and fails the test by position.
    if (view.children !== node.children || own.some((mesh, i) => container.children[i] !== mesh)) {
      view.children = node.children;
      this.orderChildren(container, own, node.children);
    }
  }

  /** Puts the containers of the children, in their order, after the node's own meshes. */
  private orderChildren(parent: Container, own: readonly Container[], nodes: readonly SceneNode[]): void {
    const all = [...own, ...nodes.map(node => this.viewOf(node).container)];
    // After step i the first i + 1 places are right, so whatever no longer belongs ends up behind
    // them. It is then removed but not destroyed, since its node may have moved to another parent.
    for (const [i, each] of all.entries()) if (parent.children[i] !== each) parent.addChildAt(each, i);
    while (parent.children.length > all.length) parent.removeChildAt(all.length);
  }

  private showSprite(node: SceneNode, view: View, sprite: Sprite): void {
    const { picture, stretch, grey, fill, round, border = stretch ? picture?.border : undefined } = sprite;
    const { width, height, anchor } = node;
    // Compared by identity, so a new `fill` or `border` object rebuilds the mesh even with equal
    // numbers. The image is listed too, because it appears when loading ends.
    const content = [picture, picture?.image, grey, fill, round, border, width, height, anchor.x, anchor.y];
    if (!same(content, view.content)) {
      this.clear(view);
      // Has to follow `clear`, which empties the list. It is kept even without an image, so that
      // unchanged content does not call `load` again.
      view.content = content;
      const image = picture?.image;
      if (image) {
        // The grey canvas holds just this picture's frame, so it is kept by picture. The coloured
        // texture covers the whole image, which several pictures can share.
        const texture = grey
          ? this.textureOf(picture, () => greyed(image, picture.frame))
          : this.textureOf(image, () => image);
        const frame: Frame = grey ? [0, 0, texture.width, texture.height] : picture.frame;
        // A stretched picture without border must not mix with what lies beside it in the sheet.
        const inset = stretch && !border ? 0.5 : 0;
        const quads = nineSlice(node, picture, border, fill).map(quad =>
          onSheet(quad, frame, inset, texture),
        );
        // The offsets place the upper left corner relative to the anchor: a node of 200 by 100
        // with anchor (0.5, 0.5) starts at (-100, -50).
        view.mesh = (round ? ellipseMesh : quadMesh)(
          texture,
          quads,
          -anchor.x * width,
          (anchor.y - 1) * height,
        );
      } else picture?.load().then(() => node.invalidate(), console.error);
    }
    // Stands outside the comparison, so a new colour needs no new mesh. (255, 128, 0) becomes
    // 0xff8000; alpha is already in the container.
    const { r, g, b } = sprite.color;
    if (view.mesh) view.mesh.tint = (r << 16) | (g << 8) | b;
  }

  private showText(node: SceneNode, view: View, text: TextDrawable): void {
    const { width, height, anchor } = node;
    // The density is part of the key because the text is drawn in display pixels. The anchor is
    // not, so texts that differ only in it share a texture.
    const content = [`${text.cacheKey},${text.grey},${this.density}`, anchor.x, anchor.y];
    if (same(content, view.content)) return;
    this.clear(view);
    view.content = content;
    if (!text.text) return;
    view.text = this.textOf(content[0] as string, text);
    const { texture, margin } = view.text;
    // Converts pixels back to design units: 300 pixels at density 1.5 with a margin of 10 reach
    // from -10 to 190.
    const quad: Quad = {
      left: -margin,
      top: -margin,
      right: texture.width / this.density - margin,
      bottom: texture.height / this.density - margin,
      uv: [0, 0, 1, 1],
    };
    view.mesh = quadMesh(texture, [quad], -anchor.x * width, (anchor.y - 1) * height);
    view.mesh.roundPixels = true;
  }

  private clear(view: View): void {
    view.content = [];
    // The last user frees the texture and its source. Image textures stay, because other views may
    // use them.
    if (view.text && --view.text.users === 0) {
      this.texts.delete(view.text.key);
      view.text.texture.destroy(true);
    }
    view.text = undefined;
    // Destroying a mesh does not free its geometry, so this comes first, while the mesh still
    // refers to it.
    view.mesh?.geometry.destroy();
    view.mesh?.destroy();
    view.mesh = undefined;
  }

  /** Shows the subtree only inside the mask. */
  private applyMask(node: SceneNode, view: View): void {
    const shape = partOf(node, MaskShape)?.shape;
    if (!shape) {
      if (view.mask) view.container.mask = null;
      view.mask?.destroy();
      view.mask = undefined;
      return;
    }
    const { width, height, anchor } = node;
    view.mask ??= new Mesh({ geometry: shapes[shape], texture: Texture.WHITE });
    view.mask.geometry = shapes[shape];
    view.mask.scale.set(width, height);
    view.mask.position.set(-anchor.x * width, (anchor.y - 1) * height);
    view.container.mask = view.mask;
  }

  private textOf(key: string, text: TextDrawable): TextTexture {
    let picture = this.texts.get(key);
    if (!picture) {
      const { canvas, margin } = drawText(text, this.density);
      picture = { key, texture: textureFrom(text.grey ? greyed(canvas) : canvas), margin, users: 0 };
      this.texts.set(key, picture);
    }
    // Each call must be matched by one `clear` of the view that holds the result.
    picture.users++;
    return picture;
  }

  private textureOf(owner: object, make: () => ImageBitmap | HTMLCanvasElement): Texture {
    const texture = this.textures.get(owner) ?? textureFrom(make(), true);
    this.textures.set(owner, texture);
    return texture;
  }
}

/** The first part of a kind, if it is not switched off. */
function partOf<T extends Component>(node: SceneNode, kind: Class<T>): T | undefined {
  // Only the first one counts: if it is disabled, a second, enabled one is not looked for.
  const part = node.get(kind);
  return part?.enabled ? part : undefined;
}

function same(a: readonly unknown[], b: readonly unknown[]): boolean {
  return a.length === b.length && a.every((value, i) => value === b[i]);
}

function textureFrom(resource: ImageBitmap | HTMLCanvasElement, mipmaps = false): Texture {
  return new Texture({ source: new ImageSource({ resource, autoGenerateMipmaps: mipmaps }) });
}

/** A piece of a picture without its colours. */
function greyed(
  image: ImageBitmap | HTMLCanvasElement,
  [x, y, width, height]: Frame = [0, 0, image.width, image.height],
): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d')!;
  const draw = () => context.drawImage(image, x, y, width, height, 0, 0, width, height);
  draw();
  // Takes the saturation of the fill, which is zero for a grey, and keeps the brightness of the
  // picture.
  context.globalCompositeOperation = 'saturation';
  context.fillStyle = '#888';
  context.fillRect(0, 0, width, height);
  // The colouring also covers what was empty.
  context.globalCompositeOperation = 'destination-in';
  draw();
  return canvas;
}

/** From shares of the picture to shares of the sheet that it lies in. */
function onSheet(quad: Quad, [x, y, width, height]: Frame, inset: number, sheet: Texture): Quad {
  // For a frame at x = 200 that is 100 wide, in a sheet 1000 wide, an inset of 0.5 turns the
  // shares 0 and 1 into 0.2005 and 0.2995.
  const inside = (share: number, length: number) => Math.min(Math.max(share * length, inset), length - inset);
  const [left, top, right, bottom] = quad.uv;
  return {
    ...quad,
    uv: [
      (x + inside(left, width)) / sheet.width,
      (y + inside(top, height)) / sheet.height,
      (x + inside(right, width)) / sheet.width,
      (y + inside(bottom, height)) / sheet.height,
    ],
  };
}

/** A mesh of rectangles, moved by x and y. */
function quadMesh(texture: Texture, quads: readonly Quad[], x: number, y: number): Mesh<MeshGeometry> {
  const corners = (left: number, top: number, right: number, bottom: number) =>
    [left, right, right, left].flatMap((x, i) => [x, i < 2 ? top : bottom]);
  const geometry = new MeshGeometry({
    positions: new Float32Array(
      quads.flatMap(q => corners(x + q.left, y + q.top, x + q.right, y + q.bottom)),
    ),
    uvs: new Float32Array(quads.flatMap(q => corners(...q.uv))),
    indices: new Uint32Array(quads.flatMap((_, i) => [0, 1, 2, 0, 2, 3].map(corner => 4 * i + corner))),
  });
  return new Mesh({ geometry, texture });
}

/** The ellipse in one rectangle, moved by x and y. */
function ellipseMesh(texture: Texture, [quad]: readonly Quad[], x: number, y: number): Mesh<MeshGeometry> {
  const { left, top, right, bottom, uv } = quad!;
  const rim = Array.from({ length: 64 }, (_, i) => (2 * Math.PI * i) / 64);
  // Serves both positions and texture coordinates, so each rim point shows the matching point of
  // the picture. From 0 to 200, angle 0 gives 200 and half a turn gives 0.
  const inside = (left: number, top: number, right: number, bottom: number) =>
    rim.flatMap(turn => [
      (left + right + (right - left) * Math.cos(turn)) / 2,
      (top + bottom + (bottom - top) * Math.sin(turn)) / 2,
    ]);
  // A fan from the first rim point: 64 points give 62 triangles, the last of them 0, 62, 63.
  const geometry = new MeshGeometry({
    positions: new Float32Array(inside(x + left, y + top, x + right, y + bottom)),
    uvs: new Float32Array(inside(...uv)),
    indices: new Uint32Array(rim.slice(2).flatMap((_, i) => [0, i + 1, i + 2])),
  });
  return new Mesh({ geometry, texture });
}

/**
 * Measures one unit each way, so that `applyMask` can use a node's width and height as the scale.
 * All masks of a shape share one geometry, which must outlive each of them.
 */
const unit: Quad = { left: 0, top: 0, right: 1, bottom: 1, uv: [0, 0, 1, 1] };
/** What masks are made of, stretched over their nodes. */
const shapes = {
  rectangle: new MeshGeometry({}),
  ellipse: ellipseMesh(Texture.WHITE, [unit], 0, 0).geometry,
};
