import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';

const gap = 2;
const most = 2048;

/** Draws pictures and packs them into one sheet: the highest first, in rows. */
export async function sheet(pictures, fonts, quality) {
  const drawn = await Promise.all(
    Object.entries(pictures).map(async ([name, { width, height, border, scale, svg }]) => {
      const image = await renderAsync(svg, {
        font: { loadSystemFonts: false, fontFiles: fonts },
        fitTo: { mode: 'zoom', value: scale },
      });
      return { name, image, width: image.width, height: image.height, size: [width, height], border };
    }),
  );
  const { width, height } = arrange(drawn);
  const frames = Object.fromEntries(
    drawn
      .sort((a, b) => (a.name < b.name ? -1 : 1))
      .map(d => [d.name, { frame: [d.left, d.top, d.width, d.height], size: d.size, border: d.border }]),
  );
  const webp = await sharp({ create: { width, height, channels: 4, background: '#0000' } })
    .composite(
      drawn.map(d => ({
        input: d.image.pixels,
        raw: { width: d.width, height: d.height, channels: 4 },
        premultiplied: true,
        left: d.left,
        top: d.top,
      })),
    )
    .webp(quality)
    .toBuffer();
  return { webp, frames };
}

/** Sets `left` and `top` of each item; gives the size of the whole. */
function arrange(items) {
  const area = items.reduce((sum, i) => sum + (i.width + gap) * (i.height + gap), 0);
  const width = Math.min(most, Math.max(...items.map(i => i.width), Math.ceil(Math.sqrt(area * 1.1))));
  let [x, y, row] = [0, 0, 0];
  for (const item of items.sort((a, b) => b.height - a.height || b.width - a.width)) {
    if (x + item.width > width) [x, y, row] = [0, y + row + gap, 0];
    [item.left, item.top] = [x, y];
    x += item.width + gap;
    row = Math.max(row, item.height);
  }
  if (y + row > most)
    throw new Error(`a sheet of ${items.length} pictures is ${y + row} high; ${most} at most`);
  return { width, height: y + row };
}
