import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import subset from 'subset-font';

const require = createRequire(import.meta.url);
const read = file => readFileSync(require.resolve(`@fontsource/${file}`));

const title = () => read('zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff2');
const text = () => read('noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2');
const heavy = () => read('noto-sans-sc/files/noto-sans-sc-latin-900-normal.woff2');

/** The font package lists its characters in groups, the most common ones last: what names are written with. */
export function common(groups = 4) {
  const css = read('noto-sans-sc/400.css').toString();
  const ranges = [...css.matchAll(/sc-\[(\d+)\]-400-normal \*\/[^}]*unicode-range: ([^;]+);/g)]
    .filter(([, group]) => group >= 120 - groups)
    .flatMap(([, , list]) => list.split(','));
  return ranges
    .flatMap(range => {
      const [first, last = first] = range
        .replace('U+', '')
        .split('-')
        .map(hex => Number.parseInt(hex, 16));
      return Array.from({ length: last - first + 1 }, (_, i) => String.fromCodePoint(first + i));
    })
    .join('');
}

/** For the page. */
export const pageFonts = async (characters, names) => ({
  title: await subset(title(), characters, { targetFormat: 'woff2' }),
  text: await subset(text(), characters + names, { targetFormat: 'woff2' }),
});

/** For drawing pictures. */
export const drawingFonts = async characters => ({
  title: await subset(title(), characters, { targetFormat: 'sfnt' }),
  heavy: await subset(heavy(), '0123456789JQKAOER', { targetFormat: 'sfnt' }),
});
