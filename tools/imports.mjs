// Keeps the rooms below src apart. Imports point up this list; rooms of one line are neighbours, and meet
// only through interfaces.ts, which itself imports no implementation. The server runs two rooms as well.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve, sep } from 'node:path';

const rooms = [
  ['engine'],
  ['framework'],
  ['rules'],
  ['protocol'],
  ['toolkit'],
  ['connection'],
  ['host'],
  ['account', 'table', 'hall', 'guide'],
  ['registration', 'binders'],
  ['scenes'],
  ['main'],
];
const shared = ['rules', 'protocol'];

/** Imports that may break the rules, each with its reason. */
const exceptions = {
  'src/account/loadingScene.ts -> src/account/spare/loginSteps.ts': 'binds them at each start',
  'src/rules/cardFactory.ts -> src/rules/spare/dealing.ts': 'one name for all that makes cards',
  'src/rules/ddzRule.ts -> src/rules/spare/handCheck.ts': 'one name for all rules',
  'src/rules/ddzRule.ts -> src/rules/spare/selectionPrompt.ts': 'has its prompts forgotten',
};

const files = dir =>
  readdirSync(dir, { withFileTypes: true }).flatMap(entry => {
    const path = join(dir, entry.name);
    if (entry.isDirectory()) return files(path);
    return path.endsWith('.ts') && !path.endsWith('.test.ts') ? [path.replaceAll(sep, '/')] : [];
  });
const roomOf = file => file.split('/')[1].replace(/\.ts$/, '');
const rankOf = file => rooms.findIndex(names => names.includes(roomOf(file)));
const isContract = file => file.endsWith('/interfaces.ts');
const isSpare = file => file.includes('/spare/');
const isList = file => file.endsWith('/index.ts');

/** The project files that a file imports. `runs` is false for type imports, which load nothing at run time. */
function importsOf(file) {
  const text = readFileSync(file, 'utf8');
  if (isList(file) && text.includes('import.meta.glob('))
    return files(dirname(file)).map(to => ({ to, runs: true }));
  return [...text.matchAll(/^(?:import|export)\b([^'";]*?)'(\.[^']+)'|import\('(\.[^']+)'\)/gm)].flatMap(
    ([, names = '', path, later]) => {
      const base = resolve(dirname(file), path ?? later);
      const to = [`${base}.ts`, join(base, 'index.ts')].find(existsSync);
      return to
        ? [{ to: relative('.', to).replaceAll(sep, '/'), runs: path && !/^\s*type\b/.test(names) }]
        : [];
    },
  );
}

function faultOf(file, to) {
  const isServer = file.startsWith('server/');
  if (!to.startsWith('src/'))
    return isServer ? undefined : 'the game runs without its server and tests: move what it needs into src';
  if ((isServer || shared.includes(roomOf(file))) && !shared.includes(roomOf(to)))
    return `the server runs only ${shared.join(' and ')}: move there what it needs`;
  if (isServer) return undefined;
  if (rankOf(to) > rankOf(file))
    return `imports point up: move what ${roomOf(file)} needs there, or the importing code to ${roomOf(to)}`;
  if (isSpare(to) && !isSpare(file) && !isList(file))
    return 'what is in use does not belong in spare: move it out';
  if (isContract(to)) return undefined;
  if (rankOf(to) === rankOf(file) && roomOf(to) !== roomOf(file))
    return `neighbours meet through interfaces.ts: import the contract, and ask objectMgr for it`;
  if (isContract(file) && rankOf(to) === rankOf(file))
    return 'a contract imports no implementation: move the type into interfaces.ts';
  return undefined;
}

const faults = new Set();
const sources = [...files('src'), ...files('server')];
for (const room of new Set(files('src').map(roomOf)))
  if (!rooms.flat().includes(room))
    faults.add(`src/${room}: give the new room its place in tools/imports.mjs`);
for (const file of sources)
  for (const { to } of importsOf(file)) {
    const fault = faultOf(file, to);
    if (fault && !exceptions[`${file} -> ${to}`]) faults.add(`${file} -> ${to}: ${fault}`);
  }

const registered = new Set();
const register = file => {
  if (registered.has(file)) return;
  registered.add(file);
  for (const { to, runs } of importsOf(file)) if (runs) register(to);
};
register('src/registration.ts');
/** A class marker, or the short form of a codec. */
const registers =
  /^(@|export const \w+ =\s+)?(AutoBind|autoJoin|bindProto|protoType|protoRef|encodes\w*|decodes)\(/m;
for (const file of files('src')) {
  if (registered.has(file) || !registers.test(readFileSync(file, 'utf8'))) continue;
  const list = `src/${roomOf(file)}/index.ts`;
  const [forgotten, place] = registered.has(list) ? [file, list] : [list, 'src/registration.ts'];
  faults.add(`${forgotten}: nothing loads what it registers; import it in ${place}`);
}

/** Contracts and messages are known by their names, whatever room they stand in. */
const named = new Map();
const names = /^(?:export abstract|@proto(?:Type|Ref)\(.*\)\nexport(?: abstract)?) class (\w+)/gm;
for (const file of files('src'))
  for (const [, name] of readFileSync(file, 'utf8').matchAll(names)) {
    const first = named.get(name);
    if (first) faults.add(`${file}: ${name} is taken by ${first}; one would take the other's place`);
    named.set(name, file);
  }

for (const fault of faults) console.error(fault);
console.log(`imports: ${sources.length} files, ${faults.size} faults`);
process.exit(faults.size ? 1 : 0);
