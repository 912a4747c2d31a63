// Makes the message classes from src/protocol/messages.proto: a module for each package named in it.
import { existsSync, mkdirSync, statSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import protobuf from 'protobufjs';

const source = 'src/protocol/messages.proto';
const out = 'src/protocol/generated';
const age = file => (existsSync(file) ? statSync(file).mtimeMs : 0);
if (age(`${out}/proto.ts`) > Math.max(age(source), age(fileURLToPath(import.meta.url)))) process.exit(0);

const isMessage = part => part instanceof protobuf.Type;
const packageOf = part => (isMessage(part) ? packageOf(part.parent) : part);

function moduleOf(pack) {
  const classes = new Map();
  const imports = new Set();

  // A class is made from its fields at once, so the classes that it uses stand above it.
  function add(type, exported) {
    if (classes.has(type)) return;
    const nested = type.nestedArray.filter(isMessage);
    for (const part of nested) add(part, '');
    const fields = type.fieldsArray
      .toSorted((a, b) => a.id - b.id)
      .map(field => {
        const used = field.resolvedType;
        if (used && packageOf(used) !== pack)
          imports.add(`import { ${used.name} } from './${packageOf(used).fullName.slice(1)}';`);
        else if (used) add(used, 'export ');
        const kind = used?.name ?? field.type;
        return `${field.name}: [${field.id}, ${field.repeated ? `[${kind}]` : kind}]`;
      });
    const members = nested.map(part => ` static readonly ${part.name} = ${part.name}; `).join('');
    classes.set(type, `${exported}class ${type.name} extends message({ ${fields.join(', ')} }) {${members}}`);
  }

  for (const part of pack.nestedArray) if (isMessage(part)) add(part, 'export ');
  const enums = pack.nestedArray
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

const root = new protobuf.Root().loadSync(source, { keepCase: true }).resolveAll();
mkdirSync(out, { recursive: true });
for (const name of ['google.protobuf', 'proto'])
  writeFileSync(`${out}/${name}.ts`, moduleOf(root.lookup(name)));
