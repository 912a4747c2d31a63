// The settings of Vite for `npm run dev`: what changes is followed, be it code, messages, pictures, letters or
// the game server.
import { spawn } from 'node:child_process';
import { mergeConfig, normalizePath, runnerImport } from 'vite';
import config from '../vite.config.ts';

/** These scripts make only what is out of date, and say themselves what is wrong. */
async function make() {
  for (const script of ['tools/protocol.mjs', 'assets/build.mjs'])
    await new Promise(done => spawn(process.execPath, [script], { stdio: 'inherit' }).on('close', done));
}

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

const changed = new Set();
async function follow() {
  const now = [...changed];
  changed.clear();
  if (now.length === 0) return;
  await make();
  if (!files || now.some(file => files.includes(file))) await restart();
}

const server = {
  name: 'game server',
  configureServer({ watcher }) {
    let following = Promise.resolve();
    watcher.on('all', (_, file) => {
      changed.add(normalizePath(file));
      following = following.then(follow);
    });
  },
  closeBundle: () => running?.stop(),
};

export default async env => {
  await make();
  await restart();
  const paths = '/plexo /settings.json /user /?package_name /tovra_h5 /newest /update/ /log/ /head/'.split(
    ' ',
  );
  const proxy = Object.fromEntries(paths.map(path => [path, { target, ws: path === '/plexo' }]));
  return mergeConfig(config(env), { plugins: [server], server: { proxy } });
};
