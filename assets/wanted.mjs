import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { picture, place } from './svg.mjs';

const require = createRequire(import.meta.url);

/** Drawings of the icon family, each in a field of 32 x 32; read only when something must be drawn anew. */
export function icons() {
  const set = JSON.parse(readFileSync(require.resolve('@iconify-json/fluent-emoji/icons.json'), 'utf8'));
  return name => {
    const { parent, hFlip } = set.aliases[name] ?? {};
    const icon = set.icons[parent ?? name];
    if (!icon) throw new Error(`there is no icon "${name}"`);
    return hFlip ? `<g transform="matrix(-1 0 0 1 32 0)">${icon.body}</g>` : icon.body;
  };
}

/** The picture of a name that the game's source asks for: `ui/icon/NAME` or `ui/word/TEXT`, both with `@SIZE`. */
export function wanted(name, icon) {
  const [, kind, what, size] = /^ui\/(icon|word)\/(.+?)(?:@(\d+))?$/.exec(name);
  if (kind === 'word') return word(what, Number(size ?? 72));
  return picture(Number(size ?? 160), Number(size ?? 160), place(0, 0, (size ?? 160) / 32, icon(what)));
}

function word(text, size) {
  const width = Math.ceil([...text].reduce((sum, c) => sum + (c > '\u2e00' ? 1 : 0.6), 0.35) * size);
  return picture(
    width,
    Math.ceil(size * 1.3),
    `<text x="${width / 2}" y="${size * 1.02}" text-anchor="middle" font-family="ZCOOL KuaiLe" font-size="${size}" fill="#fff">${text}</text>`,
  );
}
