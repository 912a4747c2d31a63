import type { Matrix } from './matrix';

/** Quads. Each corner has four numbers: x and y in node coordinates, and x and y in the texture (0 to 1). */
export type Shape = Float32Array;

/** An image in graphics memory. Garbage collection frees the memory. */
export type Texture = WebGLTexture;

export interface Surface {
  readonly shape: Shape;
  readonly texture: Texture;
  readonly grey?: boolean;
  /** Moves the corners of the shape to whole pixels, which keeps text sharp. */
  readonly snaps?: boolean;
}

const MAX_QUADS = 1024;
/** Textures per draw call. The limit is low, because some devices read every texture for each pixel. */
const MAX_SLOTS = 8;
/** Position (2), texture coordinates (2), tint (1), texture slot (1). */
const FLOATS_PER_CORNER = 6;

const vertexCode = `
  attribute vec2 position, uv;
  attribute vec4 tint;
  attribute float slot;
  uniform vec2 size;
  varying vec2 fragmentUv;
  varying vec4 fragmentTint;
  varying float fragmentSlot;
  void main() {
    gl_Position = vec4(2.0 * position / size - 1.0, 0.0, 1.0);
    fragmentUv = uv;
    fragmentTint = tint;
    fragmentSlot = slot;
  }`;

/**
 * Textures are numbered from 0 to `slots` - 1. A texture is drawn in grey if `slots` is added to its number.
 */
const fragmentCode = (slots: number) => `
  #ifdef GL_FRAGMENT_PRECISION_HIGH
  precision highp float;
  #else
  precision mediump float;
  #endif
  uniform sampler2D textures[${slots}];
  varying vec2 fragmentUv;
  varying vec4 fragmentTint;
  varying float fragmentSlot;
  vec4 pixel(float slot) {
    ${Array.from({ length: slots }, (_, i) => `if (slot < ${i}.5) return texture2D(textures[${i}], fragmentUv);`).join(' ')}
    return vec4(0.0);
  }
  void main() {
    bool grey = fragmentSlot > ${slots - 1}.5;
    vec4 color = pixel(grey ? fragmentSlot - ${slots}.0 : fragmentSlot);
    if (grey) color.rgb = vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11)));
    gl_FragColor = color * fragmentTint;
  }`;

/** Draws shapes with WebGL, as many as possible in each draw call. */
export class BatchRenderer {
  readonly element = document.createElement('canvas');

  private readonly gl: WebGLRenderingContext | WebGL2RenderingContext;
  private readonly corners = new Float32Array(4 * MAX_QUADS * FLOATS_PER_CORNER);
  private readonly tints = new Uint32Array(this.corners.buffer);
  private filled = 0;
  /** The bound textures, by slot. */
  private slots: Texture[] = [];
  private readonly slotCount: number;
  private size: WebGLUniformLocation | null = null;
  private blank!: Texture;
  /** Number of nested shapes that currently clip the drawing. */
  private clips = 0;

  /**
   * Throws an error if WebGL is not available. `onLost` is called when the browser has discarded the graphics
   * context. The renderer then has to be replaced.
   */
  constructor(onLost: () => void) {
    const options: WebGLContextAttributes = { alpha: false, antialias: true, stencil: true };
    const gl = this.element.getContext('webgl2', options) ?? this.element.getContext('webgl', options);
    if (!gl) throw new Error('WebGL is not available');
    this.gl = gl;
    this.slotCount = Math.min(gl.getParameter(gl.MAX_TEXTURE_IMAGE_UNITS), MAX_SLOTS);
    this.setUp();
    this.element.addEventListener('webglcontextlost', onLost);
  }

  resize(width: number, height: number): void {
    Object.assign(this.element, { width, height });
    this.gl.viewport(0, 0, width, height);
    this.gl.uniform2f(this.size, width, height);
  }

  /** Creates a mipmapped texture, which stays smooth when it is drawn much smaller than the image. */
  upload(image: ImageBitmap | HTMLCanvasElement): Texture {
    const { gl } = this;
    const texture = this.createTexture();
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, image);
    // WebGL 1 supports mipmaps only if width and height are powers of two.
    if (gl instanceof WebGL2RenderingContext) {
      gl.generateMipmap(gl.TEXTURE_2D);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    }
    return texture;
  }

  /** Creates a transparent square texture, or clears an existing one. */
  createBlank(size: number, texture = this.createTexture()): Texture {
    const { gl } = this;
    gl.activeTexture(gl.TEXTURE0 + this.slotOf(texture));
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, size, size, 0, gl.RGBA, gl.UNSIGNED_BYTE, null);
    return texture;
  }

  /** Copies an image into a texture, at the given position. */
  put(image: HTMLCanvasElement, texture: Texture, x: number, y: number): void {
    const { gl } = this;
    gl.activeTexture(gl.TEXTURE0 + this.slotOf(texture));
    gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, gl.RGBA, gl.UNSIGNED_BYTE, image);
  }

  clear(): void {
    this.gl.clear(this.gl.COLOR_BUFFER_BIT | this.gl.STENCIL_BUFFER_BIT);
  }

  /** Queues a surface for the next `flush`. The tint is 0xaabbggrr with premultiplied alpha. */
  add({ shape, texture, grey, snaps }: Surface, { a, b, c, d, x, y }: Matrix, tint: number): void {
    const { corners, tints } = this;
    if (this.filled + (shape.length / 4) * FLOATS_PER_CORNER > corners.length) this.flush();
    const slot = this.slotOf(texture) + (grey ? this.slotCount : 0);
    let at = this.filled;
    for (let i = 0; i < shape.length; i += 4) {
      const across = a * shape[i]! + c * shape[i + 1]! + x;
      const up = b * shape[i]! + d * shape[i + 1]! + y;
      corners[at] = snaps ? Math.round(across) : across;
      corners[at + 1] = snaps ? Math.round(up) : up;
      corners[at + 2] = shape[i + 2]!;
      corners[at + 3] = shape[i + 3]!;
      tints[at + 4] = tint;
      corners[at + 5] = slot;
      at += FLOATS_PER_CORNER;
    }
    this.filled = at;
  }

  flush(): void {
    const { gl, filled } = this;
    if (filled === 0) return;
    gl.bufferData(gl.ARRAY_BUFFER, this.corners.subarray(0, filled), gl.DYNAMIC_DRAW);
    gl.drawElements(gl.TRIANGLES, (filled / FLOATS_PER_CORNER / 4) * 6, gl.UNSIGNED_SHORT, 0);
    this.filled = 0;
  }

  /** Starts clipping to a shape if `change` is 1, and stops if `change` is -1. */
  clip(shape: Shape, matrix: Matrix, change: 1 | -1): void {
    const { gl } = this;
    this.flush();
    gl.colorMask(false, false, false, false);
    gl.stencilOp(gl.KEEP, gl.KEEP, change > 0 ? gl.INCR : gl.DECR);
    this.add({ shape, texture: this.blank }, matrix, 0);
    this.flush();
    this.clips += change;
    gl.stencilFunc(gl.EQUAL, this.clips, 255);
    gl.stencilOp(gl.KEEP, gl.KEEP, gl.KEEP);
    gl.colorMask(true, true, true, true);
  }

  private createTexture(): Texture {
    const { gl } = this;
    const texture = gl.createTexture()!;
    this.slotOf(texture);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    return texture;
  }

  /**
   * Returns the slot of a texture. A texture without a slot gets the next free one. If no slot is free, all
   * slots are cleared first.
   */
  private slotOf(texture: Texture): number {
    const known = this.slots.indexOf(texture);
    if (known >= 0) return known;
    if (this.slots.length === this.slotCount) {
      this.flush();
      this.slots = [];
    }
    this.gl.activeTexture(this.gl.TEXTURE0 + this.slots.length);
    this.gl.bindTexture(this.gl.TEXTURE_2D, texture);
    return this.slots.push(texture) - 1;
  }

  private setUp(): void {
    const { gl } = this;
    const program = gl.createProgram()!;
    const compile = (kind: number, code: string) => {
      const shader = gl.createShader(kind)!;
      gl.shaderSource(shader, code);
      gl.compileShader(shader);
      gl.attachShader(program, shader);
    };
    compile(gl.VERTEX_SHADER, vertexCode);
    compile(gl.FRAGMENT_SHADER, fragmentCode(this.slotCount));
    gl.linkProgram(program);
    // If the graphics context was lost during the setup, linking fails. The viewport then tries a new canvas.
    if (!gl.getProgramParameter(program, gl.LINK_STATUS))
      throw new Error(`WebGL: ${gl.getProgramInfoLog(program)}`);
    gl.useProgram(program);
    this.size = gl.getUniformLocation(program, 'size');
    this.resize(this.element.width, this.element.height);

    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    const attribute = (name: string, size: number, type: number, first: number) => {
      const location = gl.getAttribLocation(program, name);
      gl.enableVertexAttribArray(location);
      gl.vertexAttribPointer(location, size, type, true, 4 * FLOATS_PER_CORNER, 4 * first);
    };
    attribute('position', 2, gl.FLOAT, 0);
    attribute('uv', 2, gl.FLOAT, 2);
    attribute('tint', 4, gl.UNSIGNED_BYTE, 4);
    attribute('slot', 1, gl.FLOAT, 5);
    const triangles = Array.from({ length: MAX_QUADS }, (_, i) => [0, 1, 2, 0, 2, 3].map(n => 4 * i + n));
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, Uint16Array.from(triangles.flat()), gl.STATIC_DRAW);

    gl.clearColor(10 / 255, 61 / 255, 51 / 255, 1);
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
    gl.enable(gl.STENCIL_TEST);
    gl.stencilFunc(gl.EQUAL, 0, 255);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    // Fills all slots with blank textures, because browsers warn about empty slots.
    this.slots = [];
    for (let slot = 0; slot < this.slotCount; slot++) this.blank = this.createBlank(1);
    const slots = Int32Array.from(this.slots.keys());
    gl.uniform1iv(gl.getUniformLocation(program, 'textures'), slots);
  }
}
