// Draws the game's pictures, cuts its fonts and writes its update manifests into assets/made.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';
import { fileURLToPath } from 'node:url';
import { cards } from './cards.mjs';
import { common, cut } from './fonts.mjs';
import { manifests } from './manifests.mjs';
import { prizes } from './prizes.mjs';
import { felt, sunrise } from './scenery.mjs';
import { sheet } from './sheets.mjs';
import { icons, wanted, wantedName } from './wanted.mjs';
import { widgets } from './widgets.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const root = dirname(here);
const made = join(here, 'made');
for (const folder of ['hotupdate', 'fonts/start', 'fonts/more']) {
  mkdirSync(join(made, folder), { recursive: true });
}

const icon = icons();
/** Every screen has a sheet of its own, and finds those of the screens before it already loaded. */
const screens = [
  {
    name: 'start',
    files: /^src\/(account|scenes\/(shared|canvasTips|launch|loading|login))/,
    pictures: () => widgets,
  },
  { name: 'table', files: /^src\/(table|scenes\/(table|card|seat|hand))/, pictures: () => cards(icon) },
  { name: 'hall', files: /./, pictures: () => prizes(icon) },
];

const sources = ['src', 'server']
  .flatMap(dir => readdirSync(join(root, dir), { recursive: true }).map(name => join(dir, name)))
  .map(file => file.replaceAll(sep, '/'))
  .filter(file => file.endsWith('.ts') && !/\.test\.ts$|generated/.test(file))
  .map(file => ({
    screen: screens.find(({ files }) => files.test(file)),
    text: readFileSync(join(root, file), 'utf8'),
  }));
const textOf = screen =>
  sources
    .filter(source => source.screen === screen)
    .map(source => source.text)
    .join('\n');

const known = new Set();
for (const screen of screens) {
  screen.text = textOf(screen);
  const names = screen.text.match(wantedName) ?? [];
  screen.names = [...new Set(names)].filter(name => !known.has(name)).sort();
  for (const name of screen.names) known.add(name);
}

const scripts = readdirSync(here)
  .filter(name => name.endsWith('.mjs'))
  .map(name => readFileSync(join(here, name), 'utf8'))
  .join('\n');

/** Writes the files that `make` returns, unless its input and these scripts are those of the last time. */
async function step(name, input, make) {
  const key = createHash('sha256')
    .update(scripts + input)
    .digest('hex');
  const note = join(made, `.${name}`);
  if (existsSync(note) && readFileSync(note, 'utf8') === key) return;
  for (const [file, content] of Object.entries(await make())) writeFileSync(join(made, file), content);
  writeFileSync(note, key);
}

const characters = text => [...new Set(text)].filter(c => c > ' ').join('');
const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => 32 + i));
const first = characters(ascii + screens[0].text);
const without = text => characters(text).replace(/./gu, c => (first.includes(c) ? '' : c));
const later = without(screens.map(screen => screen.text).join(''));

await step('letters', [...known].join(), async () => ({
  '.title.ttf': await cut('title', characters(scripts + [...known].join()), 'sfnt'),
  '.heavy.ttf': await cut('heavy', ascii, 'sfnt'),
}));
const letters = ['.title.ttf', '.heavy.ttf'].map(file => join(made, file));

const draw = (name, pictures, quality) => async () => {
  const { webp, frames } = await sheet(pictures(), letters, quality);
  return { [`${name}.webp`]: webp, [`${name}.json`]: JSON.stringify({ frames }) };
};

await Promise.all([
  step('manifests', '', manifests),
  step('fonts', first + later, async () => ({
    'fonts/start/title.woff2': await cut('title', first),
    'fonts/start/text.woff2': await cut('text', first),
    'fonts/more/title.woff2': await cut('title', later),
    'fonts/more/text.woff2': await cut('text', later + without(common(4))),
  })),
  ...screens.map(({ name, pictures, names }) =>
    step(
      name,
      names.join(),
      draw(name, () => ({ ...pictures(), ...Object.fromEntries(names.map(n => [n, wanted(n, icon)])) }), {
        quality: 90,
        smartSubsample: true,
      }),
    ),
  ),
  step(
    'felt',
    '',
    draw('felt', () => ({ 'ui/table': felt() }), { quality: 90 }),
  ),
  step(
    'sunrise',
    '',
    draw('sunrise', () => ({ 'ui/start': sunrise(icon) }), { quality: 80 }),
  ),
]);
