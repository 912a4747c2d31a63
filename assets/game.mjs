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

/** What a scene is made of: its file and those that it imports from its own folder. */
function partsOf(file, found = new Set()) {
  found.add(file);
  for (const [, name] of sources.get(file).matchAll(/from '(\.\/[^']+)'/g)) {
    const part = resolve(dirname(file), `${name}.ts`);
    if (sources.has(part) && !found.has(part)) partsOf(part, found);
  }
  return found;
}

const scene = name => partsOf(join(root, 'src', 'scenes', `${name}.ts`));
const firstScenes = new Set([...scene('hotupdate'), ...scene('loadingScene')]);
const account = join(root, 'src', 'account') + sep;
const textOf = wanted => [...sources].map(([file, text]) => (wanted(file) ? text : '')).join('\n');

const namesIn = text => new Set(text.match(/ui\/(?:icon|word)\/[^'"`$]+(?=['"`])/g));
const printable = Array.from({ length: 94 }, (_, i) => String.fromCharCode(33 + i));
const charactersIn = text => new Set([...printable, ...text].filter(c => c > ' '));
const without = (all, known) => [...all].filter(one => !known.has(one)).sort();

const firstNames = namesIn(textOf(file => firstScenes.has(file)));
const firstCharacters = charactersIn(textOf(file => firstScenes.has(file) || file.startsWith(account)));
const whole = textOf(() => true);

/** For the screens up to the login. */
export const first = { names: [...firstNames].sort(), characters: [...firstCharacters].sort() };
/** For all others; `more` adds characters that may come from the server. */
export const later = {
  names: without(namesIn(whole), firstNames),
  characters: (more = '') => without(charactersIn(whole + more), firstCharacters),
};
