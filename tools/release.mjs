// Signs the built game, so that phones accept it as an update. Usage: `npm run release -- <key file>`
import { existsSync } from 'node:fs';
import { runnerImport } from 'vite';

try {
  const [keyFile] = process.argv.slice(2);
  if (!keyFile)
    throw new Error('no key file given. `npm run release -- ~/release.pem` creates one if needed');
  const { module } = await runnerImport('./server/release.ts');
  const isKnown = existsSync(keyFile);
  const updateKey = module.release(keyFile);
  if (!isKnown)
    console.log(`Created the key ${keyFile}. Keep it: phones only accept updates signed with this key.`);
  console.log(`dist/client is ready. Its settings.json needs "updateKey": "${updateKey}"`);
} catch (error) {
  console.error(`Release failed: ${error.message}`);
  process.exitCode = 1;
}
