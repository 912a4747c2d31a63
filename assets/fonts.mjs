import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import subset from 'subset-font';

const require = createRequire(import.meta.url);
const read = file => readFileSync(require.resolve(`@fontsource/${file}`));

const latin = /[!-~]/g;
const faces = {
  title: () => read('zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff2'),
  text: () => read('noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2'),
  heavy: () => read('noto-sans-sc/files/noto-sans-sc-latin-900-normal.woff2'),
};

/** Letters and digits of the title face are too thin for amounts: heavy ones take their place. */
export const cut = (face, characters, targetFormat = 'woff2') =>
  subset(faces[face](), face === 'title' ? characters.replace(latin, '') : characters, { targetFormat });

/** What names are written with: the font's package lists its characters in groups, the most common ones last. */
export function common(groups) {
  const css = read('noto-sans-sc/400.css').toString();
  return [...css.matchAll(/sc-\[(\d+)\]-400-normal \*\/[^}]*unicode-range: ([^;]+);/g)]
    .filter(([, group]) => group >= 120 - groups)
    .flatMap(([, , ranges]) => ranges.split(','))
    .flatMap(range => {
      const [first, last = first] = range
        .replace('U+', '')
        .split('-')
        .map(hex => Number.parseInt(hex, 16));
      return Array.from({ length: last - first + 1 }, (_, i) => String.fromCodePoint(first + i));
    })
    .join('');
}
