// Finds out which images the game uses, and which characters the fonts have to contain.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, resolve, sep } from 'node:path';
import { fileURLToPath } from 'node:url';
import { commonCharacters } from './fonts.mjs';

const root = dirname(dirname(fileURLToPath(import.meta.url)));
const sources = new Map(
  ['src', 'server']
    .flatMap(dir => readdirSync(join(root, dir), { recursive: true }).map(name => join(root, dir, name)))
    .filter(file => file.endsWith('.ts') && !/\.test\.ts$|generated/.test(file))
    .map(file => [file, readFileSync(file, 'utf8')]),
);
const textOf = files =>
  [...files]
    .map(file => {
      if (!sources.has(file)) throw new Error(`${file} does not exist; adapt assets/usage.mjs`);
      return sources.get(file);
    })
    .join('\n');

/** Returns the given files, and all files in the same folders that they import. */
function withImports(files) {
  const found = new Set(files);
  for (const file of found) {
    for (const [, name] of textOf([file]).matchAll(/from '(\.\/[^']+)'/g)) {
      found.add(resolve(dirname(file), `${name}.ts`));
    }
  }
  return found;
}
const sceneFiles = (...scenes) => withImports(scenes.map(name => join(root, 'src', 'scenes', `${name}.ts`)));

/** The files of each screen, in the order in which players see the screens. */
const screens = {
  start: sceneFiles('hotupdate', 'loadingScene'),
  home: sceneFiles('home', 'topBar'),
  table: sceneFiles('gameCanvas'),
  hall: new Set(sources.keys()),
};

const without = (all, known) => [...all].filter(one => !known.has(one)).sort();

const known = new Set();
/** For each screen, the names of its images. Images that an earlier screen already uses are left out. */
export const imageNames = Object.fromEntries(
  Object.entries(screens).map(([screen, files]) => {
    const names = new Set(textOf(files).match(/(?<=')ui\/[^'$]+(?=')/g));
    const added = without(names, known);
    for (const name of added) known.add(name);
    return [screen, added];
  }),
);

const printable = Array.from({ length: 94 }, (_, i) => String.fromCharCode(33 + i));
const charactersIn = text => new Set([...printable, ...text].filter(c => c > ' '));

const classes = new Map(
  [...sources].flatMap(([file, text]) =>
    [...text.matchAll(/export class (\w+)/g)].map(([, name]) => [name, file]),
  ),
);
/**
 * Returns the source code of scenes, their components and what these import, because label text can appear in
 * any of them. Leaves out calls that write to the console.
 */
const withComponents = scenes => {
  const components = [...textOf(scenes).matchAll(/part\((\w+)/g)].map(([, name]) => classes.get(name));
  const files = withImports([...scenes, ...components.filter(file => file)]);
  return textOf(files).replace(/\b(log|console\.\w+)\(.*/g, '');
};
const folder = name => [...sources.keys()].filter(file => file.startsWith(join(root, 'src', name) + sep));

/**
 * Splits the characters of a font into three files, so that the first screen only needs a small file. `extra`
 * contains characters that the server may send.
 */
function splitFont(startText, loginText, extra = '') {
  const start = charactersIn(startText);
  const early = new Set([...start, ...charactersIn(loginText)]);
  return {
    start: [...start].sort().join(''),
    login: without(early, start).join(''),
    more: without(charactersIn(textOf(sources.keys()) + extra), early).join(''),
  };
}

const start = [...sceneFiles('hotupdate'), ...screens.home];
const login = [...screens.start, ...folder('account'), ...folder('connection')];
/** The server's files with texts for the home panel. */
const served = ['account', 'strangers', 'marquees', 'withdrawal'].map(name =>
  join(root, 'server', `${name}.ts`),
);

/**
 * The characters that each font must contain. The title font only needs the characters in scene files. The
 * text font also needs common characters, because it displays players' names.
 */
export const characters = {
  text: splitFont(withComponents(start) + textOf(served), withComponents(login), commonCharacters(4)),
  title: splitFont(textOf(start), textOf(screens.start)),
};
