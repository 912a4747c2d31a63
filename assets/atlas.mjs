import { Resvg, renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';

/**
 * The space between images. The position of every image is a multiple of this number, so that neighbouring
 * images do not bleed into each other even when the atlas is scaled down to an eighth.
 */
const GAP = 8;
const MAX_SIZE = 2048;
/** Images are rendered at twice their size and then scaled down, because SVG filters leave hard edges. */
const OVERSAMPLING = 2;

/**
 * Renders SVG images into one atlas, and encodes the atlas as AVIF and as WebP. AVIF is half as large, but
 * Chrome on Android only supports it from version 89 on.
 */
export async function renderAtlas(images, fontFiles, quality = 55) {
  const sprites = await Promise.all(
    Object.entries(images).map(async ([name, { width, height, border, scale, svg }]) => {
      const fitTo = { mode: 'zoom', value: scale * OVERSAMPLING };
      const rendered = await renderAsync(svg, { font: { loadSystemFonts: false, fontFiles }, fitTo });
      const frame = [0, 0, Math.round(width * scale), Math.round(height * scale)];
      return { name, rendered, frame, size: [width, height], border };
    }),
  );
  const [width, height] = pack(sprites.map(sprite => sprite.frame));
  if (height > MAX_SIZE)
    throw new Error(`an atlas of ${sprites.length} images is ${height} high, the limit is ${MAX_SIZE}`);
  const pixels = Buffer.alloc(width * height * 4);
  for (const { rendered, frame } of sprites) downsample(rendered, pixels, width, frame);
  const frames = Object.fromEntries(
    sprites.map(({ name, frame, size, border }) => [name, { frame, size, border }]),
  );
  const atlas = sharp(pixels, { raw: { width, height, channels: 4 } });
  const avif = await atlas.clone().avif({ quality }).toBuffer();
  const webp = await atlas.webp({ quality: quality + 25, alphaQuality: 80, smartSubsample: true }).toBuffer();
  return { avif, webp, frames };
}

/** Converts the text in an SVG to paths, so that browsers need no font to show the SVG. */
export function textToPaths(svg, fontFiles) {
  // The renderer leaves the ids of all gradients empty. It defines the gradients in the order in which shapes
  // use them. Numbering the definitions and the references in order therefore reconnects them.
  let definitions = 0;
  let uses = 0;
  return new Resvg(svg, { font: { loadSystemFonts: false, fontFiles } })
    .toString()
    .replace(/id=""/g, () => `id="name${definitions++}"`)
    .replace(/url\(#\)/g, () => `url(#name${uses++})`)
    .replace(/>\s+</g, '><');
}

/** Positions the frames so that the atlas is as small as possible, and returns the size of the atlas. */
function pack(frames) {
  const widest = Math.max(...frames.map(frame => frame[2]));
  const widths = Array.from({ length: 32 }, (_, i) => Math.max(widest, ((i + 1) * MAX_SIZE) / 32));
  const area = width => {
    const height = packRows(frames, width);
    return height > MAX_SIZE ? Number.POSITIVE_INFINITY : width * height;
  };
  const best = widths.reduce((a, b) => (area(b) < area(a) ? b : a));
  return [best, packRows(frames, best)];
}

const withGap = length => GAP * Math.ceil(length / GAP + 1);

/** Arranges the frames in rows, starting with the tallest frame. Returns the height of the atlas. */
function packRows(frames, width) {
  const rows = [];
  let height = 0;
  for (const frame of frames.toSorted((a, b) => b[3] - a[3] || b[2] - a[2])) {
    let row = rows.find(({ x }) => x + frame[2] <= width);
    if (!row) {
      row = { x: 0, y: height };
      rows.push(row);
      height += withGap(frame[3]);
    }
    [frame[0], frame[1]] = [row.x, row.y];
    row.x += withGap(frame[2]);
  }
  return height - GAP;
}

/** Scales a rendered image down into its frame, and converts premultiplied colours to straight alpha. */
function downsample(rendered, atlas, atlasWidth, [left, top, width, height]) {
  const { pixels } = rendered;
  const stride = rendered.width * 4;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const from = y * OVERSAMPLING * stride + x * OVERSAMPLING * 4;
      const to = ((top + y) * atlasWidth + left + x) * 4;
      const sum = [0, 0, 0, 0];
      for (let i = 0; i < 4; i++) {
        sum[i] =
          pixels[from + i] + pixels[from + i + 4] + pixels[from + i + stride] + pixels[from + i + stride + 4];
      }
      const alpha = sum[3];
      if (alpha === 0) continue;
      for (let i = 0; i < 3; i++) atlas[to + i] = Math.round((255 * sum[i]) / alpha);
      atlas[to + 3] = Math.round(alpha / 4);
    }
  }
}
