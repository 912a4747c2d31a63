// Makes the message classes from src/protocol/messages.proto, unless they are newer than it.
import { existsSync, mkdirSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const source = 'src/protocol/messages.proto';
const out = 'src/protocol/generated';
const made = `${out}/messages.js`;
if (!existsSync(source)) process.exit(0);
if (existsSync(made) && statSync(made).mtimeMs > statSync(source).mtimeMs) process.exit(0);

const require = createRequire(import.meta.url);
const run = (tool, args) =>
  new Promise((done, fail) => tool.main(args, (error, text) => (error ? fail(error) : done(text))));

mkdirSync(out, { recursive: true });
const options = [
  '--keep-case',
  '--no-service',
  '--no-create',
  '--no-verify',
  '--no-convert',
  '--no-delimited',
];
const code = await run(require('protobufjs-cli/pbjs'), [
  '-t',
  'static-module',
  '-w',
  'es6',
  ...options,
  source,
]);
writeFileSync(made, code);
writeFileSync(`${out}/messages.d.ts`, await run(require('protobufjs-cli/pbts'), [made]));
