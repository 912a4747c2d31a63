// Offers the built game to phones that have an older one: `npm run release -- <file of the key>`.
import { existsSync } from 'node:fs';
import { runnerImport } from 'vite';

try {
  const [keyFile] = process.argv.slice(2);
  if (!keyFile) throw new Error('where is the key? npm run release -- ~/release.pem makes one at first');
  const { module } = await runnerImport('./server/release.ts');
  const isKnown = existsSync(keyFile);
  const updateKey = module.release(keyFile);
  if (!isKnown) console.log(`${keyFile} is a new key. Keep it: phones take updates signed with no other.`);
  console.log(`dist/client is ready. Its settings.json needs "updateKey": "${updateKey}"`);
} catch (error) {
  console.error(`Cannot release: ${error.message}`);
  process.exitCode = 1;
}
