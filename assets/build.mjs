// Draws the game's pictures, cuts its fonts and writes its update manifests into assets/made.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { felt, name, sunrise, welcome } from './backgrounds.mjs';
import { blasts } from './blasts.mjs';
import { buttons } from './buttons.mjs';
import { cards } from './cards.mjs';
import { common, cut } from './fonts.mjs';
import { heads } from './heads.mjs';
import { icons, wanted } from './icons.mjs';
import { manifests } from './manifests.mjs';
import { prizes } from './prizes.mjs';
import { characters, pictures } from './screens.mjs';
import { outlined, sheet } from './sheets.mjs';
import { windows } from './windows.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const made = join(here, 'made');
const script = name => readFileSync(join(here, name), 'utf8');
const scripts = readdirSync(here)
  .filter(name => name.endsWith('.mjs'))
  .map(script)
  .join('\n');

let drawing = false;
/** Whoever starts the game for the first time waits for this, and should know what for. */
function tell() {
  if (!drawing) console.log('Drawing the pictures. Next time they are there.');
  drawing = true;
}

/** Whoever follows the files hears only of those that are new. */
function write(file, content) {
  const path = join(made, file);
  if (existsSync(path) && readFileSync(path).equals(Buffer.from(content))) return;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, content);
}

/** Writes the files that `make` returns, unless its input and the scripts that count are those of the last time. */
async function step(name, input, make, code = scripts) {
  const key = createHash('sha256')
    .update(code + input)
    .digest('hex');
  const note = join(made, `.${name}`);
  if (existsSync(note) && readFileSync(note, 'utf8') === key) return;
  tell();
  for (const [file, content] of Object.entries((await make()) ?? {})) write(file, content);
  writeFileSync(note, key);
}

const icon = icons();
/** Most changes of the scripts leave most sheets as they are. */
const draw = (name, pictures, quality) => {
  const make = async () => {
    const fonts = ['.title.ttf', '.heavy.ttf'].map(file => join(made, file));
    const { avif, webp, frames } = await sheet(pictures, fonts, quality);
    return { [`${name}.avif`]: avif, [`${name}.webp`]: webp, [`${name}.json`]: JSON.stringify({ frames }) };
  };
  return step(`${name}.sheet`, JSON.stringify([pictures, quality]), make, script('sheets.mjs'));
};

const apart = ['ui/start', 'ui/table', ...Object.keys(buttons), ...Object.keys(windows)];
const { start, home, table, hall } = Object.fromEntries(
  Object.entries(pictures).map(([screen, names]) => [screen, names.filter(name => !apart.includes(name))]),
);
const drawn = names => {
  const own = { ...welcome(icon), ...prizes(icon), ...blasts };
  return Object.fromEntries(names.map(name => [name, own[name] ?? wanted(name, icon)]));
};

const { text, title } = characters;

mkdirSync(made, { recursive: true });
const letters = Object.values(pictures).join();
await step('letters', letters, async () => ({
  '.title.ttf': await cut('title', scripts + letters, 'sfnt'),
  '.heavy.ttf': await cut('heavy', '0123456789JQKAOER+-.%', 'sfnt'),
}));
await Promise.all([
  step('manifests', JSON.stringify(manifests), () => manifests),
  step('heads', '', () => heads(icon)),
  step('fonts', JSON.stringify(characters) + text.more() + title.more(), async () => {
    const files = {
      'start/title': cut('title', title.start),
      'start/latin/title': cut('heavy', title.start),
      'start/text': cut('text', text.start),
      'login/title': cut('title', title.login),
      'login/text': cut('text', text.login),
      'more/title': cut('title', title.more()),
      'more/text': cut('text', text.more(common(4))),
    };
    const cuts = Object.entries(files).map(async ([name, font]) => [`fonts/${name}.woff2`, await font]);
    return Object.fromEntries(await Promise.all(cuts));
  }),
  step('name', '', () => ({ 'name.svg': outlined(name.svg, [join(made, '.title.ttf')]) })),
  step('start', start, () => draw('start', { ...buttons, ...windows, ...drawn(start) })),
  step('sunrise', '', () => draw('sunrise', { 'ui/start': sunrise(icon) }, 47)),
  // The threads of the felt are finer than other pictures.
  step('felt', '', () => draw('felt', { 'ui/table': felt() }, 62)),
  step('home', home, () => draw('home', drawn(home))),
  step('cards', '', () => draw('cards', cards(icon))),
  step('objects', table, () => draw('objects', drawn(table))),
  step('hall', hall, () => draw('hall', drawn(hall.filter(name => /^ui\/(icon|word)\//.test(name))))),
  step('prizes', [home, table], () => {
    const rest = Object.keys(prizes(icon)).filter(name => !home.includes(name) && !table.includes(name));
    return draw('prizes', drawn(rest));
  }),
]);
