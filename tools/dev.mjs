// Vite configuration for `npm run dev`. Besides updating the client code, it regenerates the message classes,
// images and fonts when their sources change, and restarts the game server when the server's code changes.
import { mergeConfig, normalizePath, runnerImport } from 'vite';
import config from '../vite.config.ts';
import generate from './generate.mjs';

const target = { host: '127.0.0.1', port: 0 };
let running;
/** The source files of the game server; undefined if the server failed to start. */
let serverFiles;
async function restart() {
  try {
    const { module, dependencies } = await runnerImport('./server/main.ts');
    await running?.stop();
    running = await module.start({ port: 0, drive: true, log: console.log });
    target.port = running.port;
    serverFiles = dependencies;
  } catch (error) {
    console.error(`The game server failed to start: ${error.message}`);
    serverFiles = undefined;
  }
}

const changed = new Set();
async function update() {
  const files = [...changed];
  changed.clear();
  if (files.length === 0) return;
  await generate();
  if (!serverFiles || files.some(file => serverFiles.includes(file))) await restart();
}

const server = {
  name: 'game server',
  configureServer({ watcher }) {
    let updating = Promise.resolve();
    watcher.on('all', (_, file) => {
      changed.add(normalizePath(file));
      updating = updating.then(update);
    });
  },
  closeBundle: () => running?.stop(),
};

export default async env => {
  await generate();
  await restart();
  const paths = '/plexo /settings.json /user /?package_name /tovra_h5 /newest /update/ /log/ /avatar/'.split(
    ' ',
  );
  const proxy = Object.fromEntries(paths.map(path => [path, { target, ws: path === '/plexo' }]));
  return mergeConfig(config(env), { plugins: [server], server: { proxy } });
};
