import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { blur, circle, down, image, path, place, rect, round } from './svg.mjs';
import { wordArt } from './wordArt.mjs';

const require = createRequire(import.meta.url);

// Icons from the Fluent Emoji set, 32 x 32. Some icons are redrawn to suit the game.

/** The strokes of a ¥, centred at the origin. */
const yuan = 'M-2.9 -4.1L0 0L2.9 -4.1M0 0V4.2M-2.6 .2H2.6M-2.6 2.3H2.6';
const stroke = (colour, width) =>
  `stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;

const coin = [
  circle(16, 16, 14.4, down('#ffdf70', '#e8912b')),
  circle(16, 15.6, 13.7, down('#fff0a6', '#ffc53d@45', '#f6a62a')),
  circle(16, 15.8, 10.6, '#d97a1e'),
  circle(16, 16.2, 10.3, down('#f2a233', '#ffc043')),
  place(16, 17, 1.5, path(yuan, 'none', stroke('#c2661a', 1.7))),
  place(16, 16.4, 1.5, path(yuan, 'none', stroke('#fff3b8', 1.5))),
].join('');

const packet = [
  rect(4.6, 0.8, 22.8, 30.6, 2.8, down('#ffe9a8', '#dd9330')),
  rect(5.4, 1.6, 21.2, 29, 2.1, down('#f04a39', '#dc2f24@50', '#b81c16')),
  path('M5.4 3.7Q5.4 1.6 7.5 1.6H24.5Q26.6 1.6 26.6 3.7V10.6C21 15.6 11 15.6 5.4 10.6Z', '#8f140f66'),
  path(
    'M5.4 3.7Q5.4 1.6 7.5 1.6H24.5Q26.6 1.6 26.6 3.7V9.8C21 14.8 11 14.8 5.4 9.8Z',
    down('#ff7458', '#e23a2b'),
  ),
  path('M5.4 9.8C11 14.8 21 14.8 26.6 9.8', 'none', stroke('#ffd47a', 0.9)),
  circle(16, 14.2, 5.2, '#00000040', blur(0.4)),
  circle(16, 13.8, 5.1, down('#ffeeb0', '#eba22f')),
  circle(16, 13.8, 4.4, 'none', 'stroke="#c9781a" stroke-width=".35"'),
  '<text x="16" y="16.1" text-anchor="middle" font-family="ZCOOL KuaiLe" font-size="6.4" fill="#b3260f">福</text>',
].join('');

/** Turns the cold pinks of the icon set into red, to match the card table. */
const warm = drawing =>
  drawing.replace(/#[\da-f]{6}/gi, colour => {
    const [r, g, b] = [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16));
    if (r < b || b < g) return colour;
    return `#${[r, g, Math.round(g + (b - g) * 0.25)].map(part => part.toString(16).padStart(2, '0')).join('')}`;
  });

/** Changes to individual icons. Each function receives the original drawing and returns the new one. */
const overrides = {
  coin: () => coin,
  'red-envelope': () => packet,
  'cherry-blossom': drawing => drawing,
  bomb: drawing =>
    warm(drawing) +
    `<ellipse cx="11" cy="14" rx="5" ry="3.4" fill="${round('#ffffffb3', '#ffffff00')}" transform="rotate(-38 11 14)"/>`,
  // The farmer is mirrored, so that the landlord does not cover the farmer's pitchfork.
  'woman-farmer': drawing => `<g transform="matrix(-1 0 0 1 32 0)">${drawing}</g>`,
  // The outline makes the pointing hand visible in front of buttons of a similar colour.
  'backhand-index-pointing-up': drawing =>
    `<g stroke="#7a2f10" stroke-width="2.2" stroke-linejoin="round">${drawing}</g>${drawing}`,
  // The dollar sign is replaced with a ¥, because the game pays in yuan.
  'money-bag': drawing =>
    warm(drawing).replace(
      /<path fill="url[^"]+" d="M(?:16\.8 14\.258|17 14\.156)[^"]*"\/>/g,
      place(16.2, 19.6, 1.15, path(yuan, 'none', stroke('#8a4a2a', 1.5))),
    ),
};

/** Returns a function that finds the SVG of an icon by its name. */
export function iconLoader() {
  let set;
  return name => {
    set ??= JSON.parse(readFileSync(require.resolve('@iconify-json/fluent-emoji/icons.json'), 'utf8'));
    const { parent, hFlip } = set.aliases[name] ?? {};
    // Icons of people exist in several skin tones. The light skin tone matches the avatars.
    const icon = set.icons[`${name}-light`] ?? set.icons[parent ?? name];
    if (!icon) throw new Error(`there is no icon "${name}"`);
    const drawing = (overrides[name] ?? warm)(icon.body);
    return hFlip ? `<g transform="matrix(-1 0 0 1 32 0)">${drawing}</g>` : drawing;
  };
}

/** Draws `ui/icon/NAME`, `ui/word/TEXT` or `ui/word/quiet/TEXT`. Any of these names may end in `@SIZE`. */
export function iconOrWordArt(name, icon) {
  const [, kind, style, what, size] = /^ui\/(icon|word)\/(?:(quiet)\/)?(.+?)(?:@(\d+))?$/.exec(name);
  if (kind === 'word') return wordArt(what, Number(size ?? 72), style);
  const side = Number(size ?? 160);
  return image(side, side, place(0, 0, side / 32, icon(what)));
}
