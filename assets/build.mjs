// Draws the game's pictures, cuts its fonts and writes its update manifests into assets/made.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { cards } from './cards.mjs';
import { common, cut } from './fonts.mjs';
import { first, later } from './game.mjs';
import { heads } from './heads.mjs';
import { manifests } from './manifests.mjs';
import { prizes } from './prizes.mjs';
import { felt, sunrise } from './scenery.mjs';
import { sheet } from './sheets.mjs';
import { icons, wanted } from './wanted.mjs';
import { widgets } from './widgets.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const made = join(here, 'made');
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
  for (const [file, content] of Object.entries(await make())) {
    mkdirSync(dirname(join(made, file)), { recursive: true });
    writeFileSync(join(made, file), content);
  }
  writeFileSync(note, key);
}

const icon = icons();
const letters = [...first.names, ...later.names].join();
const named = names => Object.fromEntries(names.map(name => [name, wanted(name, icon)]));
const draw = async (name, pictures, quality = 90) => {
  const fonts = ['.title.ttf', '.heavy.ttf'].map(file => join(made, file));
  const { webp, frames } = await sheet(pictures, fonts, { quality, smartSubsample: true });
  return { [`${name}.webp`]: webp, [`${name}.json`]: JSON.stringify({ frames }) };
};

mkdirSync(made, { recursive: true });
await step('letters', letters, async () => ({
  '.title.ttf': await cut('title', scripts + letters, 'sfnt'),
  '.heavy.ttf': await cut('heavy', '0123456789JQKAOER+-.%', 'sfnt'),
}));
await Promise.all([
  step('manifests', '', manifests),
  step('heads', '', () => heads(icon)),
  step('fonts', [first.characters, later.characters()], async () => {
    const start = first.characters.join('');
    const files = {
      'start/title': cut('title', start),
      'start/latin/title': cut('heavy', start),
      'start/text': cut('text', start),
      'more/title': cut('title', later.characters().join('')),
      'more/text': cut('text', later.characters(common(4)).join('')),
    };
    const cuts = Object.entries(files).map(async ([name, font]) => [`fonts/${name}.woff2`, await font]);
    return Object.fromEntries(await Promise.all(cuts));
  }),
  step('start', first.names, () => draw('start', { ...widgets, ...named(first.names) })),
  step('sunrise', '', () => draw('sunrise', { 'ui/start': sunrise(icon) }, 80)),
  step('felt', '', () => draw('felt', { 'ui/table': felt() })),
  step('cards', '', () => draw('cards', cards(icon))),
  step('prizes', '', () => draw('prizes', prizes(icon))),
  step('objects', later.names, () => draw('objects', named(later.names))),
]);
