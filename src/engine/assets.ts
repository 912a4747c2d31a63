/** An address, or a piece of a sheet: frame in its pixels; size and nine-slice border in design units. */
export type AssetSource =
  | string
  | {
      sheet: string;
      frame: readonly [x: number, y: number, width: number, height: number];
      size: readonly [width: number, height: number];
      border?: readonly [left: number, top: number, right: number, bottom: number];
    };

/** A picture by path. Scene data names it with `picture(path)`; it is loaded before the scene shows. */
export class Picture {
  constructor(readonly path: string) {}
  width = 0;
  height = 0;
}

export class Sound {
  constructor(readonly path: string) {}
  /** In seconds. */
  length = 0;
}

const pictures = new Map<string, Picture>();
const sounds = new Map<string, Sound>();

/** The picture of a path, for scene data. */
export function picture(path: string): Picture {
  let known = pictures.get(path);
  if (!known) pictures.set(path, (known = new Picture(path)));
  return known;
}

/** The sound of a path, for scene data. */
export function sound(path: string): Sound {
  let known = sounds.get(path);
  if (!known) sounds.set(path, (known = new Sound(path)));
  return known;
}
