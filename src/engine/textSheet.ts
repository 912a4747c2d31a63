import type { Canvas, Texture } from './webgl';

const SIZE = 2048;

/** A text on a texture, in pixels. */
export interface DrawnText {
  readonly texture: Texture;
  /** Its place there: left, top, right, bottom, 0 to 1. */
  readonly uv: readonly [number, number, number, number];
  readonly width: number;
  readonly height: number;
}

/** One texture for all texts, so that one call draws them. They lie in rows, each as high as its first text. */
export class TextSheet {
  /** Some texts found no room. */
  isFull = false;

  readonly sheet: Texture;
  private readonly texts = new Map<string, DrawnText>();
  private readonly rows: { x: number; y: number; height: number }[] = [];
  private end = 0;

  /** Takes the place of the old one. */
  constructor(
    private readonly canvas: Canvas,
    old?: TextSheet,
  ) {
    this.sheet = canvas.empty(SIZE, old?.sheet);
  }

  /** How many texts were drawn since it is there. */
  get count(): number {
    return this.texts.size;
  }

  /** The text of that key; drawn once. */
  get(key: string, draw: () => HTMLCanvasElement): DrawnText {
    const text = this.texts.get(key) ?? this.add(draw());
    this.texts.set(key, text);
    return text;
  }

  private add(picture: HTMLCanvasElement): DrawnText {
    const { width, height } = picture;
    const place = this.findRoom(width + 1, height + 1);
    if (!place) {
      this.isFull = true;
      return { texture: this.canvas.upload(picture), uv: [0, 0, 1, 1], width, height };
    }
    const { x, y } = place;
    this.canvas.put(picture, this.sheet, x, y);
    const uv = [x / SIZE, y / SIZE, (x + width) / SIZE, (y + height) / SIZE] as const;
    return { texture: this.sheet, uv, width, height };
  }

  private findRoom(width: number, height: number): { x: number; y: number } | undefined {
    const fits = (row: { x: number; height: number }) =>
      row.x + width <= SIZE && row.height >= height && row.height <= 1.5 * height;
    let row = this.rows.find(fits);
    if (!row) {
      row = { x: 0, y: this.end, height };
      if (width > SIZE || this.end + height > SIZE) return undefined;
      this.end += height;
      this.rows.push(row);
    }
    const { x, y } = row;
    row.x += width;
    return { x, y };
  }
}
