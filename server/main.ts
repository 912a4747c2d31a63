import { existsSync, realpathSync } from 'node:fs';
import { createServer } from 'node:http';
import { networkInterfaces } from 'node:os';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import { WebSocketServer } from 'ws';
import { createCore } from './core';
import { MAX_MESSAGE } from './frames';
import { createSite, originOf } from './site';

interface Options {
  host?: string;
  /** 0 means any free port. */
  port?: number;
  /** Whether tests can control the game in the browser, through `engineDrive`. */
  drive?: boolean;
  /** The folder that contains the built game. */
  folder?: string;
  log?: (line: string) => void;
}

/** Maximum size of a connection's send buffer, in bytes. */
const MAX_BUFFERED = 1024 * 1024;

/** Finds the built game: next to the built server, or in `dist` if the server runs from source. */
const defaultFolder = () =>
  ['../client', '../dist/client'].map(path => fileURLToPath(new URL(path, import.meta.url))).find(existsSync);

export async function start({
  host = '127.0.0.1',
  port = 8086,
  drive = false,
  folder = defaultFolder(),
  log,
}: Options = {}) {
  const core = createCore(log);
  const site = createSite(core, folder, drive);
  const server = createServer((request, response) => {
    // An unexpected error must not stop the server.
    site(request, response).catch(error => {
      log?.(`a request failed: ${error}`);
      response.destroy();
    });
  });
  const sockets = new WebSocketServer({
    server,
    path: '/plexo',
    maxPayload: MAX_MESSAGE,
    verifyClient: () => core.online,
  });
  sockets.on('connection', (socket, request) => {
    const connection = core.open({
      origin: originOf(request),
      send(bytes) {
        socket.send(bytes);
        if (socket.bufferedAmount <= MAX_BUFFERED || socket.readyState !== socket.OPEN) return;
        log?.('closed a connection because the client does not read its messages');
        socket.terminate();
      },
      drop: () => socket.terminate(),
    });
    socket.on('message', (data, isBinary) =>
      connection.receive(isBinary && data instanceof Uint8Array ? data : String(data)),
    );
    socket.on('close', connection.closed);
    // The WebSocket library reports malformed and oversized messages here, and closes the connection.
    socket.on('error', error => log?.(`a connection failed: ${error.message}`));
  });

  await new Promise<void>((listening, failed) => {
    sockets.once('error', failed);
    server.listen(port, host, listening);
  });
  const address = server.address();
  return {
    core,
    port: typeof address === 'object' && address ? address.port : port,
    async stop() {
      core.dropTable();
      core.cut();
      sockets.close();
      server.closeAllConnections();
      await new Promise(closed => server.close(closed));
    },
  };
}

/** Prints the address of the game, and the address for phones if the server accepts other devices. */
function printAddresses(host: string, port: number) {
  const isOpen = ['0.0.0.0', '::'].includes(host);
  const name = isOpen ? 'localhost' : host.includes(':') ? `[${host}]` : host;
  console.log(`The game is running at http://${name}:${port}`);
  if (!isOpen) return;
  for (const { family, internal, address } of Object.values(networkInterfaces()).flatMap(each => each ?? []))
    if (family === 'IPv4' && !internal)
      console.log(`On a phone on the same network, open http://${address}:${port}`);
}

/** Starts the server with arguments from the command line. */
export async function run(args: string[]) {
  try {
    const { values } = parseArgs({
      args,
      options: {
        host: { type: 'string', default: '127.0.0.1' },
        port: { type: 'string', default: '8086' },
        drive: { type: 'boolean' },
        set: { type: 'string', default: '{}' },
      },
    });
    const { host, drive } = values;
    const setup = JSON.parse(values.set);
    const { core, port } = await start({ host, port: Number(values.port), drive, log: console.log });
    core.set(setup);
    printAddresses(host, port);
  } catch (error) {
    const isPortTaken =
      error instanceof Error && 'port' in error && 'code' in error && error.code === 'EADDRINUSE';
    if (isPortTaken)
      console.error(`Port ${error.port} is in use. Choose another one: npm start -- --port 9000`);
    else console.error(`Cannot start the server: ${error instanceof Error ? error.message : error}`);
    process.exitCode = 1;
  }
}

const [, script] = process.argv;
if (script && realpathSync(script) === fileURLToPath(import.meta.url)) run(process.argv.slice(2));
