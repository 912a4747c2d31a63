import { Resvg, renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';

/** Pictures lie so far apart, and begin at multiples of it: drawn at an eighth, they still do not mix. */
const gap = 8;
const most = 2048;
/** Pictures are drawn this much larger and averaged: filters leave hard edges. */
const fine = 2;

/**
 * Draws pictures and packs them into one sheet, the highest first, in rows. It comes in two formats: AVIF is half as
 * large, but Chrome reads it on Android only from version 89 on.
 */
export async function sheet(pictures, fontFiles, quality = 55) {
  const pieces = await Promise.all(
    Object.entries(pictures).map(async ([name, { width, height, border, scale, svg }]) => {
      const fitTo = { mode: 'zoom', value: scale * fine };
      const image = await renderAsync(svg, { font: { loadSystemFonts: false, fontFiles }, fitTo });
      const frame = [0, 0, Math.round(width * scale), Math.round(height * scale)];
      return { name, image, frame, size: [width, height], border };
    }),
  );
  const [width, height] = arrange(pieces.map(piece => piece.frame));
  if (height > most)
    throw new Error(`a sheet of ${pieces.length} pictures is ${height} high; ${most} at most`);
  const pixels = Buffer.alloc(width * height * 4);
  for (const { image, frame } of pieces) shrink(image, pixels, width, frame);
  const frames = Object.fromEntries(
    pieces.map(({ name, frame, size, border }) => [name, { frame, size, border }]),
  );
  const drawn = sharp(pixels, { raw: { width, height, channels: 4 } });
  const avif = await drawn.clone().avif({ quality }).toBuffer();
  const webp = await drawn.webp({ quality: quality + 25, alphaQuality: 80, smartSubsample: true }).toBuffer();
  return { avif, webp, frames };
}

/** A drawing whose letters are shapes: it needs no font. */
export function outlined(svg, fontFiles) {
  // Its gradients come without names, each once and in the order of their use.
  const next = { id: 0, use: 0 };
  return new Resvg(svg, { font: { loadSystemFonts: false, fontFiles } })
    .toString()
    .replace(/id=""/g, () => `id="name${next.id++}"`)
    .replace(/url\(#\)/g, () => `url(#name${next.use++})`)
    .replace(/>\s+</g, '><');
}

/** Gives each frame its place, in the width that wastes least; returns the size of the whole. */
function arrange(frames) {
  const widest = Math.max(...frames.map(frame => frame[2]));
  const widths = Array.from({ length: 32 }, (_, i) => Math.max(widest, ((i + 1) * most) / 32));
  const waste = width => {
    const height = fill(frames, width);
    return height > most ? Number.POSITIVE_INFINITY : width * height;
  };
  const best = widths.reduce((a, b) => (waste(b) < waste(a) ? b : a));
  return [best, fill(frames, best)];
}

/** What a frame takes of the sheet, with the gap after it. */
const room = length => gap * Math.ceil(length / gap + 1);

/** Each frame goes into the first row that has room for it. */
function fill(frames, width) {
  const rows = [];
  let height = 0;
  for (const frame of frames.toSorted((a, b) => b[3] - a[3] || b[2] - a[2])) {
    let row = rows.find(({ x }) => x + frame[2] <= width);
    if (!row) {
      row = { x: 0, y: height };
      rows.push(row);
      height += room(frame[3]);
    }
    [frame[0], frame[1]] = [row.x, row.y];
    row.x += room(frame[2]);
  }
  return height - gap;
}

/** Averages the image into its frame. Its colours come multiplied by their alpha, which the sheet's are not. */
function shrink(image, sheet, sheetWidth, [left, top, width, height]) {
  const { pixels } = image;
  const across = image.width * 4;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const from = y * fine * across + x * fine * 4;
      const to = ((top + y) * sheetWidth + left + x) * 4;
      const sum = [0, 0, 0, 0];
      for (let i = 0; i < 4; i++) {
        sum[i] =
          pixels[from + i] + pixels[from + i + 4] + pixels[from + i + across] + pixels[from + i + across + 4];
      }
      const alpha = sum[3];
      if (alpha === 0) continue;
      for (let i = 0; i < 3; i++) sheet[to + i] = Math.round((255 * sum[i]) / alpha);
      sheet[to + 3] = Math.round(alpha / 4);
    }
  }
}
