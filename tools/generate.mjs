// Generates the message classes, images and fonts, unless they are up to date.
import { spawn } from 'node:child_process';

/** Never rejects, because an error in a source file must not stop the dev server. */
export default async function generate() {
  for (const script of ['tools/protocol.mjs', 'assets/build.mjs'])
    await new Promise(done => spawn(process.execPath, [script], { stdio: 'inherit' }).on('close', done));
}
