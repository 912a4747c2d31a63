// Reads from the game's source what it asks for by name and which characters it writes.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, resolve, sep } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = dirname(dirname(fileURLToPath(import.meta.url)));
const sources = new Map(
  ['src', 'server']
    .flatMap(dir => readdirSync(join(root, dir), { recursive: true }).map(name => join(root, dir, name)))
    .filter(file => file.endsWith('.ts') && !/\.test\.ts$|generated/.test(file))
    .map(file => [file, readFileSync(file, 'utf8')]),
);

/** The files that one imports, from its own folder or from others too. */
const importsOf = (file, own = true) =>
  [...sources.get(file).matchAll(own ? /from '(\.\/[^']+)'/g : /from '(\.[^']+)'/g)]
    .map(([, name]) => resolve(dirname(file), `${name}.ts`))
    .filter(part => sources.has(part));

/** What scenes are made of: their files and all that these import from their own folder. */
function files(...scenes) {
  const found = new Set(scenes.map(name => join(root, 'src', 'scenes', `${name}.ts`)));
  for (const file of found) for (const part of importsOf(file)) found.add(part);
  return found;
}

/** What players see one after the other. */
const screens = {
  start: files('hotupdate', 'loadingScene'),
  home: files('home', 'upperBar'),
  table: files('gameCanvas'),
  hall: new Set(sources.keys()),
};

const textOf = files => [...files].map(file => sources.get(file)).join('\n');
const without = (all, known) => [...all].filter(one => !known.has(one)).sort();

const named = new Set();
/** The pictures that each screen is the first to name. */
export const pictures = Object.fromEntries(
  Object.entries(screens).map(([screen, files]) => {
    const names = new Set(textOf(files).match(/(?<=')ui\/[^'$]+(?=')/g));
    const fresh = without(names, named);
    for (const name of fresh) named.add(name);
    return [screen, fresh];
  }),
);

const printable = Array.from({ length: 94 }, (_, i) => String.fromCharCode(33 + i));
const charactersIn = text => new Set([...printable, ...text].filter(c => c > ' '));

const account = join(root, 'src', 'account') + sep;
const early = new Set([...screens.start, ...screens.home]);
for (const file of [...early]) for (const part of importsOf(file, false)) early.add(part);
for (const file of sources.keys()) if (file.startsWith(account)) early.add(file);
const first = charactersIn(textOf(early));

/** What the game writes until the home panel shows, and all else; `more` may come from the server. */
export const characters = {
  first: [...first].sort().join(''),
  later: (more = '') => without(charactersIn(textOf(screens.hall) + more), first).join(''),
};
