// Serves the game from its source: the page with hot reloading, the game server started anew when it changes.
import { createServer, isRunnableDevEnvironment } from 'vite';

const vite = await createServer();
const { ssr } = vite.environments;
if (!isRunnableDevEnvironment(ssr)) throw new Error('this Vite cannot run the game server');

let running;
async function restart() {
  await running?.stop();
  const { start } = await ssr.runner.import('/server/main.ts');
  running = await start({ drive: true, log: console.log });
}

let restarted = restart();
await restarted;
await vite.listen();
vite.printUrls();
vite.watcher.on('change', file => {
  if (/[\\/](server|rules|protocol)[\\/]/.test(file))
    restarted = restarted.then(restart).catch(console.error);
});
