/**
 * Gradients and blurs are written as references such as `url(#down_ffb52e_f57a1f)`. The id contains all the
 * parameters, so `image` can generate the definition from the reference alone. A stop of a gradient is a
 * colour, optionally followed by the position in percent: `#ffb52e@40`.
 */
const reference = (kind, parts) => `url(#${kind}_${parts.join('_').replaceAll('#', '')})`;

/** A vertical gradient. */
export const down = (...stops) => reference('down', stops);
/** A diagonal gradient. */
export const slant = (...stops) => reference('slant', stops);
/** A radial gradient. */
export const round = (...stops) => reference('round', stops);
export const blur = size => `filter="${reference('blur', [size])}"`;

const linear = (ends, id, stops) => `<linearGradient id="${id}" ${ends}>${stops}</linearGradient>`;
const definitions = {
  down: (id, stops) => linear('x2="0" y2="1"', id, stops),
  slant: (id, stops) => linear('y2="1"', id, stops),
  round: (id, stops) => `<radialGradient id="${id}">${stops}</radialGradient>`,
  blur: (id, _, size) =>
    `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${size}"/></filter>`,
};

function define(id) {
  const [kind, ...parts] = id.split('_');
  const stops = parts.map((part, i) => {
    const [colour, at = (100 * i) / (parts.length - 1)] = part.split('@');
    return `<stop offset="${at}%" stop-color="#${colour}"/>`;
  });
  return definitions[kind](id, stops.join(''), parts[0]);
}

export const rect = (x, y, width, height, radius, fill, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${more}/>`;
export const circle = (x, y, radius, fill, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" ${more}/>`;
export const path = (d, fill, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`;
export const place = (x, y, scale, body, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${body}</g>`;

/** The path of a five-pointed star around the origin. */
export const star = (r, inner) =>
  `M${Array.from({ length: 10 }, (_, i) => {
    const [reach, turn] = [i % 2 ? r * inner : r, (i * Math.PI) / 5 - Math.PI / 2];
    return `${(reach * Math.cos(turn)).toFixed(2)} ${(reach * Math.sin(turn)).toFixed(2)}`;
  }).join('L')}Z`;

/** Calls `draw` with each number from 0 to `count - 1`, and joins the results. */
export const repeat = (count, draw) => Array.from({ length: count }, (_, i) => draw(i)).join('');

/** A soft shadow. It consists of stacked rectangles, because a blur filter is slow on large shapes. */
export const shadow = (x, y, width, height, radius, depth) =>
  repeat(depth, i => {
    const grow = i - depth / 2;
    const [w, h] = [width + 2 * grow, height + 2 * grow];
    return rect(x - grow, y - grow, w, h, radius + grow, '#000', `fill-opacity="${0.5 / depth}"`);
  });

/**
 * Creates an SVG image. All sizes are in design units. A nine-slice image has a `border` (left, top, right,
 * bottom). If `scale` is below 1, the image is stored at a lower resolution.
 */
export function image(width, height, body, { border, scale = 1 } = {}) {
  const ids = new Set([...body.matchAll(/url\(#((?:down|slant|round|blur)_[^)]+)\)/g)].map(m => m[1]));
  const defs = [...ids].map(define).join('');
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${width}" height="${height}"><defs>${defs}</defs>${body}</svg>`;
  return { width, height, border, scale, svg };
}
