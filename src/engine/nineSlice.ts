import type { Fill } from './drawables';
import type { Size } from './painter';

/** A rectangle on a node, measured in design units from the node's upper left corner. */
export interface Quad {
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** Texture coordinates from 0 to 1: left, top, right, bottom. */
  uv: readonly [number, number, number, number];
}

interface Span {
  from: number;
  to: number;
  uvFrom: number;
  uvTo: number;
}

/**
 * Divides one axis of an image into two borders and a stretched middle. Only the part between `low` and
 * `high` is drawn. Both are fractions of `length`.
 */
function spans(
  length: number,
  picture: number,
  before: number,
  after: number,
  low: number,
  high: number,
): Span[] {
  const shrink = Math.min(1, length / (before + after || 1));
  const cuts = [
    [0, 0],
    [before * shrink, before / picture],
    [length - after * shrink, 1 - after / picture],
    [length, 1],
  ] as const;
  return cuts.slice(1).flatMap(([b, uvB], i) => {
    const [a, uvA] = cuts[i]!;
    const from = Math.max(a, low * length);
    const to = Math.min(b, high * length);
    const uvAt = (at: number) => uvA + ((at - a) / (b - a)) * (uvB - uvA);
    return to > from ? [{ from, to, uvFrom: uvAt(from), uvTo: uvAt(to) }] : [];
  });
}

/** Returns the rectangles that show an image on a node. An image with borders needs up to nine rectangles. */
export function nineSlice(
  node: Size,
  picture: Size,
  border: readonly number[] = [0, 0, 0, 0],
  fill?: Fill,
): Quad[] {
  const [left = 0, top = 0, right = 0, bottom = 0] = border;
  const clip = (share: number) => Math.min(Math.max(share, 0), 1);
  const ends = fill ? [clip(fill.start), clip(fill.start + fill.range)] : [0, 1];
  const [low, high] = [Math.min(...ends), Math.max(...ends)];
  const columns = fill?.axis === 'y' ? [0, 1] : [low, high];
  // A vertical fill grows upwards.
  const rows = fill?.axis === 'y' ? [1 - high, 1 - low] : [0, 1];
  return spans(node.height, picture.height, top, bottom, rows[0]!, rows[1]!).flatMap(y =>
    spans(node.width, picture.width, left, right, columns[0]!, columns[1]!).map(x => ({
      left: x.from,
      top: y.from,
      right: x.to,
      bottom: y.to,
      uv: [x.uvFrom, y.uvFrom, x.uvTo, y.uvTo] as const,
    })),
  );
}
