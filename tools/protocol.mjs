// Generates the message classes from src/protocol/messages.proto, one file for each package.
import { existsSync, mkdirSync, statSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import protobuf from 'protobufjs';

const source = 'src/protocol/messages.proto';
const out = 'src/protocol/generated';
/**
 * A missing file counts as infinitely old, so the first run always generates the classes.
 */
const age = file => (existsSync(file) ? statSync(file).mtimeMs : 0);
// Changes to this script also count, since they can alter the output.
if (age(`${out}/proto.ts`) > Math.max(age(source), age(fileURLToPath(import.meta.url)))) process.exit(0);

const isMessage = part => part instanceof protobuf.Type;
/**
 * Climbs from a nested message through its parents to the package.
 */
const packageOf = part => (isMessage(part) ? packageOf(part.parent) : part);

function moduleOf(pack, parts = pack.nestedArray) {
  const classes = new Map();
  const imports = new Set();

  // A class definition refers to the classes of its fields, so those classes have to be defined first.
  function add(type, exported) {
    // The map keeps its insertion order, and a class is inserted only after the classes it refers
    // to.
    if (classes.has(type)) return;
    const nested = type.nestedArray.filter(isMessage);
    for (const part of nested) add(part, '');
    const fields = type.fieldsArray
      .toSorted((a, b) => a.id - b.id)
      .map(field => {
        const used = field.resolvedType;
        // `fullName` starts with a dot, so `.google.protobuf` leads to the import path
        // `./google.protobuf`.
        if (used && packageOf(used) !== pack)
          imports.add(`import { ${used.name} } from './${packageOf(used).fullName.slice(1)}';`);
        else if (used) add(used, 'export ');
        const kind = used?.name ?? field.type;
        // For example, `repeated int32 cards = 3` becomes `cards: [3, [int32]]`.
        return `${field.name}: [${field.id}, ${field.repeated ? `[${kind}]` : kind}]`;
      });
    // Nested classes become static members, so other code can reach them as `Outer.Inner` although
    // they are not exported.
    const members = nested.map(part => [part.name, part.name]);
    const code = type.getOption('(code)');
    // Pads the code to six hexadecimal digits: 4660 becomes `0x001234`.
    if (code) members.push(['code', `0x${code.toString(16).padStart(6, '0')}`]);
    const body = members.map(([name, value]) => ` static readonly ${name} = ${value}; `).join('');
    classes.set(type, `${exported}class ${type.name} extends message({ ${fields.join(', ')} }) {${body}}`);
  }

  for (const part of parts) if (isMessage(part)) add(part, 'export ');
  const enums = parts
    .filter(part => part instanceof protobuf.Enum)
    .map(
      ({ name, values }) =>
        `export enum ${name} { ${Object.entries(values)
          .map(v => v.join(' = '))
          .join(', ')} }`,
    );
  return [
    "import { bool, bytes, double, int32, int64, message, string } from '../message';",
    ...imports,
    ...enums,
    ...classes.values(),
    '',
  ].join('\n');
}

const root = new protobuf.Root();
// Imports of Google's definitions are read from the protobufjs package, other paths relative to
// the working directory.
root.resolvePath = (_, path) =>
  path.startsWith('google/') ? fileURLToPath(import.meta.resolve(`protobufjs/${path}`)) : path;
// `keepCase` preserves field names with underscores, and `resolveAll` sets the `resolvedType` that
// `moduleOf` reads.
root.loadSync(source, { keepCase: true }).resolveAll();
const google = root.lookup('google.protobuf');
mkdirSync(out, { recursive: true });
writeFileSync(`${out}/google.protobuf.ts`, moduleOf(google, [google.lookup('Any')]));
// Written last, because the check at the top looks at this file: a run that fails earlier is
// repeated next time.
writeFileSync(`${out}/proto.ts`, moduleOf(root.lookup('proto')));
