// Serves the game from its source and follows every change: code, messages, pictures, letters, the game server.
import { spawn } from 'node:child_process';
import { parseArgs } from 'node:util';
import { createServer, runnerImport } from 'vite';

const { values } = parseArgs({
  options: { host: { type: 'string' }, port: { type: 'string' } },
  strict: false, // "--host" alone opens the page to the whole network
});

/** Each of these scripts only makes what is out of date; what it complains about is on the screen. */
const make = script =>
  new Promise(done => spawn(process.execPath, [script], { stdio: 'inherit' }).on('close', done));

const target = { host: '127.0.0.1', port: 0 };
let running;
/** The files of the game server; unknown while it does not start. */
let files;
async function restart() {
  try {
    const { module, dependencies } = await runnerImport('./server/main.ts');
    await running?.stop();
    running = await module.start({ port: 0, drive: true, log: console.log });
    target.port = running.port;
    files = dependencies;
  } catch (error) {
    console.error(`The game server does not start: ${error.message}`);
    files = undefined;
  }
}

await make('tools/protocol.mjs');
await make('assets/build.mjs');
await restart();
const paths = '/plexo /settings.json /user /?package_name /tovra_h5 /newest /update/ /log/ /head/';
const vite = await createServer({
  server: {
    host: values.host,
    port: values.port && Number(values.port),
    proxy: Object.fromEntries(paths.split(' ').map(path => [path, { target, ws: path === '/plexo' }])),
  },
});
await vite.listen();
vite.printUrls();

const changed = new Set();
let following = Promise.resolve();
async function follow() {
  const now = [...changed];
  changed.clear();
  if (now.length === 0) return;
  await make('tools/protocol.mjs');
  await make('assets/build.mjs');
  if (!files || now.some(file => files.includes(file))) await restart();
}
vite.watcher.on('all', (_, file) => {
  changed.add(file);
  following = following.then(follow);
});
