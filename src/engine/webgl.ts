import type { Matrix } from './matrix';

/** Quads, each as four corners round it: place in the node, place in the picture (0 to 1), both as x and y. */
export type Shape = Float32Array;

/** A picture as the graphics card holds it; it goes with the last reference to it. */
export type Texture = WebGLTexture;

export interface Surface {
  readonly shape: Shape;
  readonly texture: Texture;
  readonly grey?: boolean;
  /** Its corners lie on whole pixels, which keeps texts sharp. */
  readonly snaps?: boolean;
}

const MOST_QUADS = 1024;
/** Simple graphics cards look at all slots for each pixel. */
const ENOUGH_SLOTS = 8;
/** For each corner: place, place in the picture, tint, slot. */
const NUMBERS = 6;

const vertexCode = `
  attribute vec2 place, spot;
  attribute vec4 tint;
  attribute float slot;
  uniform vec2 size;
  varying vec2 at;
  varying vec4 color;
  varying float source;
  void main() {
    gl_Position = vec4(2.0 * place / size - 1.0, 0.0, 1.0);
    at = spot;
    color = tint;
    source = slot;
  }`;

/** Draws from that many pictures at once. Grey ones have the same slots, counted from there on. */
const fragmentCode = (slots: number) => `
  #ifdef GL_FRAGMENT_PRECISION_HIGH
  precision highp float;
  #else
  precision mediump float;
  #endif
  uniform sampler2D pictures[${slots}];
  varying vec2 at;
  varying vec4 color;
  varying float source;
  vec4 pixel(float slot) {
    ${Array.from({ length: slots }, (_, i) => `if (slot < ${i}.5) return texture2D(pictures[${i}], at);`).join(' ')}
    return vec4(0.0);
  }
  void main() {
    bool grey = source > ${slots - 1}.5;
    vec4 found = pixel(grey ? source - ${slots}.0 : source);
    if (grey) found.rgb = vec3(dot(found.rgb, vec3(0.3, 0.59, 0.11)));
    gl_FragColor = found * color;
  }`;

/** Draws shapes with WebGL, as many at once as it can. */
export class Canvas {
  readonly element = document.createElement('canvas');

  private readonly gl: WebGLRenderingContext | WebGL2RenderingContext;
  private readonly corners = new Float32Array(4 * MOST_QUADS * NUMBERS);
  private readonly tints = new Uint32Array(this.corners.buffer);
  private filled = 0;
  /** Pictures that the shader finds. */
  private slots: Texture[] = [];
  private readonly mostSlots: number;
  private size: WebGLUniformLocation | null = null;
  private blank!: Texture;
  /** How many shapes clip what is drawn now. */
  private clips = 0;

  /** `onRestored`: the browser had dropped all pictures, and can draw again. */
  constructor(onRestored: () => void) {
    const options: WebGLContextAttributes = { alpha: false, antialias: true, stencil: true };
    const gl = this.element.getContext('webgl2', options) ?? this.element.getContext('webgl', options);
    if (!gl) throw new Error('WebGL is missing');
    this.gl = gl;
    this.mostSlots = Math.min(gl.getParameter(gl.MAX_TEXTURE_IMAGE_UNITS), ENOUGH_SLOTS);
    this.setUp();
    this.element.addEventListener('webglcontextlost', event => event.preventDefault());
    this.element.addEventListener('webglcontextrestored', () => {
      this.setUp();
      onRestored();
    });
  }

  resize(width: number, height: number): void {
    Object.assign(this.element, { width, height });
    this.gl.viewport(0, 0, width, height);
    this.gl.uniform2f(this.size, width, height);
  }

  /** It looks good also when it is drawn much smaller. */
  upload(image: ImageBitmap | HTMLCanvasElement): Texture {
    const { gl } = this;
    const texture = this.create();
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, image);
    // The oldest phones can do it only with pictures of certain sizes.
    if (gl instanceof WebGL2RenderingContext) {
      gl.generateMipmap(gl.TEXTURE_2D);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    }
    return texture;
  }

  /** A clear square, to put pictures in; in place of an old one, if there is any. */
  empty(size: number, texture = this.create()): Texture {
    const { gl } = this;
    gl.activeTexture(gl.TEXTURE0 + this.slotOf(texture));
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, size, size, 0, gl.RGBA, gl.UNSIGNED_BYTE, null);
    return texture;
  }

  put(image: HTMLCanvasElement, texture: Texture, x: number, y: number): void {
    const { gl } = this;
    gl.activeTexture(gl.TEXTURE0 + this.slotOf(texture));
    gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, gl.RGBA, gl.UNSIGNED_BYTE, image);
  }

  clear(): void {
    this.gl.clear(this.gl.COLOR_BUFFER_BIT | this.gl.STENCIL_BUFFER_BIT);
  }

  /** Draws at the latest with `flush`. The tint is 0xaabbggrr, its colours multiplied by its alpha. */
  add({ shape, texture, grey, snaps }: Surface, { a, b, c, d, x, y }: Matrix, tint: number): void {
    const { corners, tints } = this;
    if (this.filled + (shape.length / 4) * NUMBERS > corners.length) this.flush();
    const slot = this.slotOf(texture) + (grey ? this.mostSlots : 0);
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
      at += NUMBERS;
    }
    this.filled = at;
  }

  flush(): void {
    const { gl, filled } = this;
    if (filled === 0) return;
    gl.bufferData(gl.ARRAY_BUFFER, this.corners.subarray(0, filled), gl.DYNAMIC_DRAW);
    gl.drawElements(gl.TRIANGLES, (filled / NUMBERS / 4) * 6, gl.UNSIGNED_SHORT, 0);
    this.filled = 0;
  }

  /** From now on also clips what is drawn to the shape (1), or no longer does (-1). */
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

  private create(): Texture {
    const { gl } = this;
    const texture = gl.createTexture()!;
    this.slotOf(texture);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    return texture;
  }

  /** Where the shader finds a picture. They stay there from frame to frame, until there is no room for another. */
  private slotOf(texture: Texture): number {
    const known = this.slots.indexOf(texture);
    if (known >= 0) return known;
    if (this.slots.length === this.mostSlots) {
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
    compile(gl.FRAGMENT_SHADER, fragmentCode(this.mostSlots));
    gl.linkProgram(program);
    // A context that is lost meanwhile links nothing, and is set up again when it comes back.
    if (!gl.getProgramParameter(program, gl.LINK_STATUS) && !gl.isContextLost())
      throw new Error(`WebGL: ${gl.getProgramInfoLog(program)}`);
    gl.useProgram(program);
    this.size = gl.getUniformLocation(program, 'size');
    this.resize(this.element.width, this.element.height);

    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    const attribute = (name: string, size: number, type: number, first: number) => {
      const place = gl.getAttribLocation(program, name);
      gl.enableVertexAttribArray(place);
      gl.vertexAttribPointer(place, size, type, true, 4 * NUMBERS, 4 * first);
    };
    attribute('place', 2, gl.FLOAT, 0);
    attribute('spot', 2, gl.FLOAT, 2);
    attribute('tint', 4, gl.UNSIGNED_BYTE, 4);
    attribute('slot', 1, gl.FLOAT, 5);
    const triangles = Array.from({ length: MOST_QUADS }, (_, i) => [0, 1, 2, 0, 2, 3].map(n => 4 * i + n));
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, Uint16Array.from(triangles.flat()), gl.STATIC_DRAW);

    gl.clearColor(10 / 255, 61 / 255, 51 / 255, 1);
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
    gl.enable(gl.STENCIL_TEST);
    gl.stencilFunc(gl.EQUAL, 0, 255);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    // Browsers complain about slots without a picture.
    this.slots = [];
    for (let slot = 0; slot < this.mostSlots; slot++) this.blank = this.empty(1);
    const places = Int32Array.from(this.slots.keys());
    gl.uniform1iv(gl.getUniformLocation(program, 'pictures'), places);
  }
}
