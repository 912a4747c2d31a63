import type { BatchRenderer, Texture } from './batchRenderer';

const SIZE = 2048;

/** A label that was drawn to a texture. The sizes are in pixels. */
export interface DrawnText {
  readonly texture: Texture;
  /** Texture coordinates: left, top, right, bottom. */
  readonly uv: readonly [number, number, number, number];
  readonly width: number;
  readonly height: number;
}

/** Combines many labels in one texture, to save draw calls. */
export class TextAtlas {
  /** Whether the atlas has run out of space. Labels that do not fit get their own textures. */
  isFull = false;

  readonly texture: Texture;
  private readonly texts = new Map<string, DrawnText>();
  private readonly rows: { x: number; y: number; height: number }[] = [];
  private end = 0;

  /** Clears and reuses the texture of an old atlas, if there is one. */
  constructor(
    private readonly renderer: BatchRenderer,
    old?: TextAtlas,
  ) {
    this.texture = renderer.createBlank(SIZE, old?.texture);
  }

  get labelCount(): number {
    return this.texts.size;
  }

  /** Returns the text with the given key. Calls `draw` if the atlas does not contain the text yet. */
  get(key: string, draw: () => HTMLCanvasElement): DrawnText {
    const text = this.texts.get(key) ?? this.add(draw());
    this.texts.set(key, text);
    return text;
  }

  private add(image: HTMLCanvasElement): DrawnText {
    const { width, height } = image;
    const place = this.findRoom(width + 1, height + 1);
    if (!place) {
      this.isFull = true;
      return { texture: this.renderer.upload(image), uv: [0, 0, 1, 1], width, height };
    }
    const { x, y } = place;
    this.renderer.put(image, this.texture, x, y);
    const uv = [x / SIZE, y / SIZE, (x + width) / SIZE, (y + height) / SIZE] as const;
    return { texture: this.texture, uv, width, height };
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
