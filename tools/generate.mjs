// Generates the message classes, images and fonts. Skips what is up to date.
import { spawn } from 'node:child_process';

/** Failures are printed but don't reject, so that a running dev server survives them. */
export default async function generate() {
  for (const script of ['tools/protocol.mjs', 'assets/build.mjs'])
    await new Promise(done => spawn(process.execPath, [script], { stdio: 'inherit' }).on('close', done));
}
