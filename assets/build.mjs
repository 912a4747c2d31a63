// Draws the images, creates fonts that contain only the required characters, and creates the update
// manifests. All files are written to `assets/made`.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { renderAtlas, textToPaths } from './atlas.mjs';
import { avatars } from './avatars.mjs';
import { felt, logo, sunrise, welcome } from './backgrounds.mjs';
import { blasts } from './blasts.mjs';
import { buttons } from './buttons.mjs';
import { cards } from './cards.mjs';
import { subset } from './fonts.mjs';
import { iconLoader, iconOrWordArt } from './icons.mjs';
import { manifests } from './manifests.mjs';
import { prizes } from './prizes.mjs';
import { characters, imageNames } from './usage.mjs';
import { windows } from './windows.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const outDir = join(here, 'made');
const readScript = name => readFileSync(join(here, name), 'utf8');
const scripts = readdirSync(here)
  .filter(name => name.endsWith('.mjs'))
  .map(readScript)
  .join('\n');

/** Writes only files whose content has changed, so that a running dev server does not reload all files. */
function writeFiles(files) {
  for (const [name, content] of Object.entries(files)) {
    const path = join(outDir, name);
    if (existsSync(path) && readFileSync(path).equals(Buffer.from(content))) continue;
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
  }
}

let announced = false;
/** Explains why the first start of the game takes longer. */
function announce() {
  if (!announced) console.log('Drawing the images. The next start will reuse them.');
  announced = true;
}

/** Runs a build step only if its inputs have changed since the last build. `inputs` can be any JSON value. */
async function ifChanged(name, inputs, run) {
  const hash = createHash('sha256').update(JSON.stringify(inputs)).digest('hex');
  const hashFile = join(outDir, `.${name}`);
  if (existsSync(hashFile) && readFileSync(hashFile, 'utf8') === hash) return;
  await run();
  writeFileSync(hashFile, hash);
}

/**
 * Generates files if `inputs` or the scripts in this folder have changed. `generate` returns an object that
 * maps file names to contents.
 */
const buildFiles = (name, inputs, generate) =>
  ifChanged(name, [scripts, inputs], async () => writeFiles(await generate()));

const drawingFonts = ['.title.ttf', '.heavy.ttf'].map(file => join(outDir, file));

/**
 * Builds an atlas from the images that `draw` returns. Rendering is slow, so the atlas is only rendered again
 * if its images have changed.
 */
const buildAtlas = (name, inputs, draw, quality) =>
  ifChanged(name, [scripts, inputs], () => {
    const images = draw();
    return ifChanged(`${name}.atlas`, [readScript('atlas.mjs'), images, quality], async () => {
      announce();
      const { avif, webp, frames } = await renderAtlas(images, drawingFonts, quality);
      writeFiles({
        [`${name}.avif`]: avif,
        [`${name}.webp`]: webp,
        [`${name}.json`]: JSON.stringify({ frames }),
      });
    });
  });

const icon = iconLoader();

/** Images that have a fixed atlas. Any other image is in the atlas of the first screen that shows it. */
const placed = new Set(['ui/start', 'ui/table', ...Object.keys(buttons), ...Object.keys(windows)]);
const { start, home, table, hall } = Object.fromEntries(
  Object.entries(imageNames).map(([screen, names]) => [screen, names.filter(name => !placed.has(name))]),
);
const drawAll = names => {
  const drawings = { ...welcome(icon), ...prizes(icon), ...blasts };
  return Object.fromEntries(names.map(name => [name, drawings[name] ?? iconOrWordArt(name, icon)]));
};

const { text, title } = characters;
/** For each font file in the folder `fonts`: the original font, and the characters that the file contains. */
const gameFonts = {
  'start/title': ['title', title.start],
  'start/latin/title': ['heavy', title.start],
  'start/text': ['text', text.start],
  'login/title': ['title', title.login],
  'login/text': ['text', text.login],
  'more/title': ['title', title.more],
  'more/text': ['text', text.more],
};

mkdirSync(outDir, { recursive: true });
// Some images show their own name, so the title font needs the characters of all image names.
const allNames = Object.values(imageNames).join();
await buildFiles('drawingFonts', allNames, async () => ({
  '.title.ttf': await subset('title', scripts + allNames, 'sfnt'),
  '.heavy.ttf': await subset('heavy', '0123456789JQKAOER+-.%', 'sfnt'),
}));
await Promise.all([
  buildFiles('manifests', manifests, () => manifests),
  buildFiles('avatars', [], () => avatars(icon)),
  buildFiles('fonts', gameFonts, async () => {
    const files = Object.entries(gameFonts).map(async ([path, [font, used]]) => [
      `fonts/${path}.woff2`,
      await subset(font, used),
    ]);
    return Object.fromEntries(await Promise.all(files));
  }),
  buildFiles('logo', [], () => ({ 'name.svg': textToPaths(logo.svg, drawingFonts) })),
  buildAtlas('start', start, () => ({ ...buttons, ...windows, ...drawAll(start) })),
  buildAtlas('sunrise', [], () => ({ 'ui/start': sunrise(icon) }), 47),
  // The fibres of the felt need a higher quality than the default.
  buildAtlas('felt', [], () => ({ 'ui/table': felt() }), 62),
  buildAtlas('home', home, () => drawAll(home)),
  buildAtlas('cards', [], () => cards(icon)),
  buildAtlas('objects', table, () => drawAll(table)),
  buildAtlas('hall', hall, () => drawAll(hall.filter(name => /^ui\/(icon|word)\//.test(name)))),
  buildAtlas('prizes', [home, table], () =>
    drawAll(Object.keys(prizes(icon)).filter(name => !home.includes(name) && !table.includes(name))),
  ),
]);
