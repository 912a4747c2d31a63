// Checks the imports of all source files.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve, sep } from 'node:path';

/**
 * A module may only import from modules above it in this list. Modules in the same row may also import from
 * each other, but only from files named interfaces.ts. Those files must not import any implementation.
 */
const modules = [
  ['engine'],
  ['framework'],
  ['rules'],
  ['protocol'],
  ['toolkit'],
  ['connection'],
  ['host'],
  ['account', 'table', 'hall', 'guide'],
  ['spare'],
  ['registration', 'binders'],
  ['scenes'],
  ['main'],
];
/** The modules that the server may import. */
const shared = ['rules', 'protocol'];

const files = dir =>
  readdirSync(dir, { withFileTypes: true }).flatMap(entry => {
    const path = join(dir, entry.name);
    if (entry.isDirectory()) return files(path);
    return path.endsWith('.ts') && !path.endsWith('.test.ts') ? [path.replaceAll(sep, '/')] : [];
  });
const moduleOf = file => file.split('/')[1].replace(/\.ts$/, '');
const rankOf = file => modules.findIndex(names => names.includes(moduleOf(file)));
const isContract = file => file.endsWith('/interfaces.ts');
/** Folders named spare contain features that the game does not need. Only src/spare.ts loads them. */
const isSpare = file => file.includes('/spare/');
const loadsSpare = file => file === 'src/spare.ts';

/** Lists the project files that a file imports. */
function importsOf(file) {
  const text = readFileSync(file, 'utf8');
  if (text.includes('import.meta.glob('))
    return files(dirname(file))
      .filter(to => isSpare(to) === loadsSpare(file) && rankOf(to) <= rankOf(file))
      .map(to => ({ to, isEager: true }));
  return [...text.matchAll(/^(?:import|export)\b([^'";]*?)'(\.[^']+)'|import\('(\.[^']+)'\)/gm)].flatMap(
    ([, names = '', path, later]) => {
      const base = resolve(dirname(file), path ?? later);
      const to = [`${base}.ts`, join(base, 'index.ts')].find(existsSync);
      return to
        ? [{ to: relative('.', to).replaceAll(sep, '/'), isEager: path && !/^\s*type\b/.test(names) }]
        : [];
    },
  );
}

function errorIn(file, to) {
  const isServer = file.startsWith('server/');
  if (!to.startsWith('src/'))
    return isServer ? undefined : 'the client must not import the server or tests: move the code into src';
  if ((isServer || shared.includes(moduleOf(file))) && !shared.includes(moduleOf(to)))
    return `the server may only import ${shared.join(' and ')}: move the code there`;
  if (isServer) return undefined;
  if (rankOf(to) > rankOf(file))
    return `wrong import direction: move the imported code to ${moduleOf(file)}, or the importing code to ${moduleOf(to)}`;
  if (isSpare(to) && !isSpare(file) && !loadsSpare(file))
    return 'the folder spare is for unused code: move the imported code to another folder';
  if (isContract(to)) return undefined;
  if (rankOf(to) === rankOf(file) && moduleOf(to) !== moduleOf(file))
    return 'import the contract from interfaces.ts instead, and get the implementation from objectMgr';
  if (isContract(file) && rankOf(to) === rankOf(file))
    return 'interfaces.ts must not import an implementation: move the type into interfaces.ts';
  return undefined;
}

const errors = new Set();
const sources = [...files('src'), ...files('server')];
for (const name of new Set(files('src').map(moduleOf)))
  if (!modules.flat().includes(name))
    errors.add(`src/${name}: add the new module to the list in tools/imports.mjs`);
for (const file of sources)
  for (const { to } of importsOf(file)) {
    const error = errorIn(file, to);
    if (error) errors.add(`${file} -> ${to}: ${error}`);
  }

/** The files that are loaded at start-up, directly or indirectly. */
const registered = new Set();
const register = file => {
  if (registered.has(file)) return;
  registered.add(file);
  for (const { to, isEager } of importsOf(file)) if (isEager) register(to);
};
register('src/registration.ts');
/** Matches a class decorator or a function call that registers something. */
const registers =
  /^(@|export const \w+ =\s+)?(AutoBind|autoJoin|bindProto|protoType|protoRef|encodes\w*|decodes)\(/m;
for (const file of files('src')) {
  if (registered.has(file) || !registers.test(readFileSync(file, 'utf8'))) continue;
  const list = `src/${moduleOf(file)}/index.ts`;
  const [unloaded, importer] = registered.has(list) ? [file, list] : [list, 'src/registration.ts'];
  errors.add(`${unloaded}: never loaded, so its registrations are missing; import it in ${importer}`);
}

/** Contracts and messages by class name. The game looks them up by name, so each name has to be unique. */
const named = new Map();
const names = /^(?:export abstract|@proto(?:Type|Ref)\(.*\)\nexport(?: abstract)?) class (\w+)/gm;
for (const file of files('src'))
  for (const [, name] of readFileSync(file, 'utf8').matchAll(names)) {
    const first = named.get(name);
    if (first)
      errors.add(`${file}: the name ${name} is already used in ${first}; one class would replace the other`);
    named.set(name, file);
  }

/** Contracts that only folders named spare implement, each with the implementing file. */
const implementedInSpare = new Map();
for (const file of files('src').sort((a, b) => isSpare(b) - isSpare(a)))
  for (const [, name] of readFileSync(file, 'utf8').matchAll(
    /\b(?:AutoBind|BindInterfaceImpl|encodes\w*)\((\w+)/g,
  ))
    if (isSpare(file)) implementedInSpare.set(name, file);
    else implementedInSpare.delete(name);
for (const file of files('src').filter(file => !isSpare(file) && !isContract(file))) {
  const code = readFileSync(file, 'utf8').replace(/^import[^;]*;|^ *(\/\*)?\*.*|\/\/.*/gm, '');
  for (const name of new Set(code.match(/\w+/g)))
    if (implementedInSpare.has(name))
      errors.add(
        `${file}: uses ${name}, which only ${implementedInSpare.get(name)} implements: move that code`,
      );
}

for (const error of errors) console.error(error);
console.log(`imports: ${sources.length} files, ${errors.size} errors`);
process.exit(errors.size ? 1 : 0);
