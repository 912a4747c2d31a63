// Keeps the rooms apart: a file imports from its own room and from those above it in this list.
// Contracts (interfaces.ts) may be imported from anywhere but the engine; they import nothing but
// other contracts, the framework and the message classes.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve, sep } from 'node:path';

const rooms = ['engine', 'framework', 'rules', 'protocol', 'toolkit', 'connection', 'host'];
const features = ['account', 'table', 'hall', 'guide'];
const last = ['scenes', 'registration', 'main'];
const rank = new Map([
  ...rooms.map((room, i) => [room, i]),
  ...features.map(room => [room, rooms.length]),
  ...last.map((room, i) => [room, rooms.length + 1 + i]),
]);
const serverMayUse = ['protocol', 'rules'];

const files = dir =>
  existsSync(dir)
    ? readdirSync(dir, { withFileTypes: true }).flatMap(e =>
        e.isDirectory() ? files(join(dir, e.name)) : e.name.endsWith('.ts') ? [join(dir, e.name)] : [],
      )
    : [];
const roomOf = file => relative('src', file).split(sep)[0].replace(/\.ts$/, '');
const isContract = file => /(^|[\\/])interfaces\.ts$/.test(file);

function target(file, path) {
  const base = resolve(dirname(file), path);
  for (const end of ['.ts', '/index.ts', '', '.js']) {
    if (existsSync(base + end) && /\.[a-z]+$/.test(base + end)) return relative('.', base + end);
  }
  return undefined;
}

const faults = [];
for (const file of [...files('src'), ...files('server')]) {
  if (file.endsWith('.test.ts')) continue;
  const text = readFileSync(file, 'utf8');
  for (const [, path] of text.matchAll(
    /^(?:import|export)\b[^'";]*?['"](\.[^'"]+)['"]|import\(['"](\.[^'"]+)['"]\)/gm,
  )) {
    if (!path) continue;
    const to = target(file, path.replace(/\?.*$/, ''));
    if (!to) continue;
    if (file.startsWith('server')) {
      if (to.startsWith('src') && !serverMayUse.includes(roomOf(to)))
        faults.push(`${file} -> ${to}: the server`);
      continue;
    }
    if (!to.startsWith('src')) continue;
    const [from, into] = [roomOf(file), roomOf(to)];
    if (from === into && !isContract(file)) continue;
    if (isContract(file)) {
      if (!isContract(to) && !['engine', 'framework', 'protocol'].includes(into) && from !== into) {
        faults.push(`${file} -> ${to}: a contract imports an implementation`);
      }
    } else if (isContract(to) && from !== 'engine') {
    } else if (features.includes(from) && features.includes(into)) {
      faults.push(`${file} -> ${to}: features meet through interfaces.ts`);
    } else if (rank.get(into) > rank.get(from)) {
      faults.push(`${file} -> ${to}: points down`);
    }
  }
}
for (const fault of faults) console.error(fault);
console.log(`import directions: ${faults.length} faults`);
process.exit(faults.length ? 1 : 0);
