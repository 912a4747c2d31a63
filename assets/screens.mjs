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

/** What scenes are made of: their files and all that these import from their own folder. */
function files(...scenes) {
  const found = new Set(scenes.map(name => join(root, 'src', 'scenes', `${name}.ts`)));
  for (const file of found) {
    for (const [, name] of sources.get(file).matchAll(/from '(\.\/[^']+)'/g)) {
      found.add(resolve(dirname(file), `${name}.ts`));
    }
  }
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

const classes = new Map(
  [...sources].flatMap(([file, text]) =>
    [...text.matchAll(/export class (\w+)/g)].map(([, name]) => [name, file]),
  ),
);
/** The texts of scenes and of the components on their nodes. */
const writtenBy = scenes => {
  const parts = [...textOf(scenes).matchAll(/part\((\w+)/g)].map(([, name]) => classes.get(name));
  return textOf(new Set([...scenes, ...parts.filter(file => file)]));
};
const folder = name => [...sources.keys()].filter(file => file.startsWith(join(root, 'src', name) + sep));

/** A face in parts: what it writes first, at the login, and else; `more` may come from the server. */
function parts(first, login) {
  const start = charactersIn(first);
  const known = new Set([...start, ...charactersIn(login)]);
  return {
    start: [...start].sort().join(''),
    login: without(known, start).join(''),
    more: (more = '') => without(charactersIn(textOf(sources.keys()) + more), known).join(''),
  };
}

const first = [...files('hotupdate'), ...screens.home];
const login = [...screens.start, ...folder('account'), ...folder('connection')];
const players = ['account', 'strangers'].map(name => sources.get(join(root, 'server', `${name}.ts`)));

/** What the game writes on the way into the hall, where players have names, and later. Titles stand in the scenes. */
export const characters = {
  text: parts(writtenBy(first) + players, writtenBy(login)),
  title: parts(textOf(first), textOf(screens.start)),
};
