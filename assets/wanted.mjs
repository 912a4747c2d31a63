import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { settle } from './objects.mjs';
import { picture, place } from './svg.mjs';
import { word } from './words.mjs';

const require = createRequire(import.meta.url);

/** Gives drawings of the icon family, each in a field of 32 x 32. Its file is large: read when first needed. */
export function icons() {
  let set;
  return name => {
    set ??= JSON.parse(readFileSync(require.resolve('@iconify-json/fluent-emoji/icons.json'), 'utf8'));
    const { parent, hFlip } = set.aliases[name] ?? {};
    const icon = set.icons[parent ?? name];
    if (!icon) throw new Error(`there is no icon "${name}"`);
    const drawing = settle(name, icon.body);
    return hFlip ? `<g transform="matrix(-1 0 0 1 32 0)">${drawing}</g>` : drawing;
  };
}

/** The picture of such a name: `ui/icon/NAME`, `ui/word/TEXT` or `ui/word/quiet/TEXT`, and `@SIZE` behind it. */
export function wanted(name, icon) {
  const [, kind, style, what, size] = /^ui\/(icon|word)\/(?:(quiet)\/)?(.+?)(?:@(\d+))?$/.exec(name);
  if (kind === 'word') return word(what, Number(size ?? 72), style);
  const side = Number(size ?? 160);
  return picture(side, side, place(0, 0, side / 32, icon(what)));
}
