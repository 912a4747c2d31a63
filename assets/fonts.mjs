import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { Worker } from 'node:worker_threads';

const files = {
  title: 'zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff2',
  text: 'noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2',
  heavy: 'noto-sans-sc/files/noto-sans-sc-latin-900-normal.woff2',
};

/** Returns a font that contains only the given characters. */
export function subset(face, characters, targetFormat = 'woff2') {
  const workerData = {
    file: `@fontsource/${files[face]}`,
    // The Latin letters and digits of the title font are too thin, so titles use the heavy font for them.
    characters: face === 'title' ? characters.replace(/[!-~]/g, '') : characters,
    targetFormat,
  };
  return new Promise((resolve, reject) => {
    new Worker(new URL('fontWorker.mjs', import.meta.url), { workerData })
      .once('message', resolve)
      .once('error', reject);
  });
}

const require = createRequire(import.meta.url);

/**
 * Returns the most common Chinese characters, for players' names. The font package divides the characters
 * into 120 groups, and the last groups contain the most common ones. `groups` is the number of groups to use.
 */
export function commonCharacters(groups) {
  const css = readFileSync(require.resolve('@fontsource/noto-sans-sc/400.css'), 'utf8');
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
