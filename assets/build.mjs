// Draws the game's pictures, cuts its fonts and writes the update manifests into assets/made.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { cards } from './cards.mjs';
import { common, drawingFonts, pageFonts } from './fonts.mjs';
import { scenery } from './scenery.mjs';
import { sheet } from './sheets.mjs';
import { icons, wanted } from './wanted.mjs';
import { widgets } from './widgets.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const made = join(here, 'made');
const root = dirname(here);
mkdirSync(made, { recursive: true });

const sources = ['src', 'server']
  .flatMap(dir => readdirSync(join(root, dir), { recursive: true }).map(name => join(root, dir, name)))
  .filter(file => /\.(ts|proto)$/.test(file) && !/\.test\.ts$|generated/.test(file))
  .map(file => ({ file, text: readFileSync(file, 'utf8') }));

const named = new Set(sources.flatMap(({ text }) => text.match(/ui\/(?:icon|word)\/[^'"`]+/g) ?? []));
const scripts = readdirSync(here)
  .filter(name => name.endsWith('.mjs'))
  .map(name => readFileSync(join(here, name)));

/** Runs `make` unless its inputs, the scripts included, are those of the last time. */
async function step(name, inputs, make) {
  const hash = createHash('sha256');
  for (const part of [...scripts, JSON.stringify(inputs)]) hash.update(part);
  const key = hash.digest('hex');
  const note = join(made, `.${name}`);
  if (existsSync(note) && readFileSync(note, 'utf8') === key) return;
  const files = await make();
  for (const [file, content] of Object.entries(files)) writeFileSync(join(made, file), content);
  writeFileSync(note, key);
}

const letters = text => [...new Set(text.match(/[^\x00-\x1f]/gu))].sort().join('');
const spoken = letters(sources.map(s => s.text).join('') + '0123456789');

let drawing;
const icon = name => (drawing ??= icons())(name);
const drawFonts = async () => {
  const fonts = await drawingFonts(letters([...named].join('') + '青禾斗地主'));
  return Object.entries(fonts).map(([name, data]) => {
    const file = join(made, `.${name}.ttf`);
    writeFileSync(file, data);
    return file;
  });
};
let fonts;

const write = async (name, pictures, quality) => {
  fonts ??= drawFonts();
  const { webp, frames } = await sheet(pictures, await fonts, quality);
  return { [`${name}.webp`]: webp, [`${name}.json`]: JSON.stringify({ frames }) };
};

await Promise.all([
  step('fonts', spoken, async () => {
    const { title, text } = await pageFonts(spoken, common());
    return { 'title.woff2': title, 'text.woff2': text };
  }),
  step('start', [], () => write('start', widgets, { quality: 90, smartSubsample: true })),
  step('table', [], () => write('table', cards(icon), { quality: 92, smartSubsample: true })),
  named.size > 0 &&
    step('hall', [...named], () =>
      write('hall', Object.fromEntries([...named].map(name => [name, wanted(name, icon)])), { quality: 90 }),
    ),
  ...Object.entries(scenery).map(([name, one]) =>
    step(`${name.slice(3)}Scene`, [], () => write(`${name.slice(3)}Scene`, { [name]: one }, { quality: 80 })),
  ),
]);
