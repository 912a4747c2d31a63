/*
 * Tests the real server over HTTP and WebSocket, on a free local port and with a small imitation
 * of the built game in a temporary folder. One server is shared by all tests, so its core, its
 * reports and the loaded settings carry over from one test to the next. The tests of the command
 * line call `run` instead, which does not return its server.
 */
import { webcrypto } from 'node:crypto';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { connect, Server } from 'node:net';
import { networkInterfaces, tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliCompressSync, gzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { loadSettings, settings } from '../src/connection';
import { proto } from '../src/protocol';
import { frame } from './frames';
import { run, start } from './main';

let server: Awaited<ReturnType<typeof start>>;
let address: string;
/**
 * The served folder is `client` inside this one, which leaves room for a file that lies outside
 * the served folder.
 */
const home = mkdtempSync(join(tmpdir(), 'server-'));

beforeAll(async () => {
  const folder = join(home, 'client');
  for (const name of ['assets', 'update/other']) mkdirSync(join(folder, name), { recursive: true });
  writeFileSync(join(home, 'secret.txt'), 'secret');
  writeFileSync(join(folder, 'index.html'), '<title>game</title>');
  // These files are empty on purpose. Whatever the tests receive under these names has to come
  // from the server itself or from the compressed copies.
  for (const name of ['settings.json', 'update/other/project.json', 'assets/main-12345678.js'])
    writeFileSync(join(folder, name), '');
  writeFileSync(join(folder, 'assets', 'main-12345678.js.gz'), gzipSync('play();'));
  writeFileSync(join(folder, 'assets', 'main-12345678.js.br'), brotliCompressSync('play();'));
  // Port 0 lets the system choose a free port, so the address is known only after the start.
  server = await start({ port: 0, folder, drive: true });
  address = `http://127.0.0.1:${server.port}`;
});
afterAll(async () => {
  // Stopping comes first, so that the server no longer runs when its folder is deleted.
  await server.stop();
  rmSync(home, { recursive: true });
});

test("the server sends the settings, and the game's files in compressed form", async () => {
  // Fills the shared `settings` object, whose `updateKey` is needed again by the test of the
  // updates.
  await loadSettings(`${address}/settings.json`);
  expect(settings).toMatchObject({ servers: [{ ip: 'ws://127.0.0.1', port: server.port }], drive: true });

  const game = await fetch(`${address}/`);
  expect(await game.text()).toBe('<title>game</title>');
  expect(game.headers.get('content-security-policy')).toBe("frame-ancestors 'self'");
  expect(game.headers.get('cache-control')).toBe('no-cache');
  const script = await fetch(`${address}/assets/main-12345678.js`);
  // The uncompressed script is empty, so this text proves that a compressed copy was sent and that
  // `fetch` unpacked it.
  expect(await script.text()).toBe('play();');
  expect(script.headers.get('cache-control')).toContain('immutable');
  expect((await fetch(`${address}/settings.json`, { method: 'HEAD' })).status).toBe(200);
});

// Uses a raw socket because `fetch` normalises paths and sets the `Host` header.
const get = (path: string, protocol = 'http') =>
  new Promise<string>((done, fail) => {
    // HTTP/1.0 makes the server close the connection after its response, so `end` marks the
    // complete response. It also keeps the body free of chunk sizes, so that it can be parsed as
    // JSON.
    const socket = connect(server.port, '127.0.0.1', () =>
      socket.end(`GET ${path} HTTP/1.0\r\nHost: test\r\nX-Forwarded-Proto: ${protocol}\r\n\r\n`),
    );
    let response = '';
    socket.on('data', data => {
      response += data;
    });
    socket.on('end', () => done(response)).on('error', fail);
  });

test.each([
  ['http', { ip: 'ws://test', port: 80 }],
  ['https', { ip: 'wss://test', port: 443 }],
])('behind a proxy for %s, the settings contain the addresses of the proxy', async (protocol, gameServer) => {
  // The first blank line separates the headers from the body. The host `test` has no port, so the
  // settings contain the default port of the protocol, 80 or 443.
  const [headers = '', body = ''] = (await get('/settings.json', protocol)).split('\r\n\r\n');
  expect(headers).toMatch(/^cache-control: no-cache$/im);
  expect(JSON.parse(body)).toMatchObject({ servers: [gameServer], logUrl: `${protocol}://test/log/record` });
});

// The file `secret.txt` exists directly above the served folder, so a path that left the folder
// would find it. The encoded variants check that decoding happens before the path is judged.
test.each(['/../secret.txt', '/assets/..%2f..%2fsecret.txt', '/%2e%2e/secret.txt', '/none'])(
  'the server responds to a request for %s with status 404',
  async path => {
    expect(await get(path)).toMatch(/^HTTP\/1.1 404 /);
  },
);

test('an invalid range request does not crash the server', async () => {
  // The range ends before it starts. This request may fail or succeed; what matters is that the
  // next one is answered.
  await fetch(address, { headers: { Range: 'bytes=5-2' } }).catch(() => {});
  expect((await fetch(address)).status).toBe(200);
});

test('the download page escapes the URL parameters that it displays', async () => {
  const link = `${address}/newest?package_name=${encodeURIComponent('<script>')}&channel_name=${encodeURIComponent('"&')}`;
  const page = await (await fetch(link)).text();
  expect(page).toContain('&lt;script&gt;');
  expect(page).toContain('&quot;&amp;');
});

test('other machines can reach the server only if the option `--host` allows it', async () => {
  // Addresses under which other machines see this one. The list can be empty, in which case the
  // loop below checks nothing.
  const outside = Object.values(networkInterfaces())
    .flatMap(each => each ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(each => each.address);
  for (const host of outside) await expect(fetch(`http://${host}:${server.port}`)).rejects.toThrow();

  const log = vi.spyOn(console, 'log').mockReturnValue();
  // Since `run` keeps its server to itself, the spy records the object on which `listen` was
  // called. An HTTP server inherits this method from `Server`, so the spy sees it.
  const listen = vi.spyOn(Server.prototype, 'listen');
  await run(['--host', '0.0.0.0', '--port', '0']);
  const printed = log.mock.calls.map(([line]) => new URL(line.match(/http\S+/)[0]));
  // An open server prints `localhost` first and then one line for each outside address.
  expect(printed.map(({ hostname }) => hostname)).toEqual(['localhost', ...outside]);
  const opened = listen.mock.contexts[0] as Server;
  expect(opened.address()).toMatchObject({ address: '0.0.0.0', port: Number(printed[0]!.port) });
  // Nothing else would close this second server.
  opened.close();
  vi.restoreAllMocks();
});

test('updates contain only the files of the game, and their signature matches the key in the settings', async () => {
  server.core.set({ version: '9.9.9.9' });
  // Kept as raw bytes, because the signature covers exactly these bytes and not the parsed JSON.
  const manifest = await (await fetch(`${address}/update/other/project.json`)).arrayBuffer();
  const signature = await (await fetch(`${address}/update/other/project.json.sig`)).text();
  const curve = { name: 'ECDSA', namedCurve: 'P-256' };
  const { subtle } = webcrypto;
  const key = await subtle.importKey('spki', Buffer.from(settings.updateKey, 'base64'), curve, false, [
    'verify',
  ]);
  const isValid = await subtle.verify(
    { name: 'ECDSA', hash: 'SHA-256' },
    key,
    Buffer.from(signature, 'base64'),
    manifest,
  );
  expect(isValid).toBe(true);
  const { version, files } = JSON.parse(Buffer.from(manifest).toString());
  // The settings, the `update` folder and the compressed copies are left out. The version is the
  // one set on the core, which shows that the manifest is generated and not read from the empty
  // file.
  expect([version, Object.keys(files)]).toEqual(['9.9.9.9', ['assets/main-12345678.js', 'index.html']]);
  // The page `<title>game</title>` has 7 + 4 + 8 = 19 bytes.
  expect(files['index.html'].size).toBe(19);
});

test('a copy of the game on another origin can send error reports and load updates', async () => {
  // The text has 5 * 3000 = 15000 characters, which is still accepted, whereas the next test sends
  // 16384 and is rejected.
  const body = JSON.stringify({ uid: '1', deviceId: 'phone', content: 'lost '.repeat(3000) });
  const preflight = await fetch(`${address}/log/record`, { method: 'OPTIONS' });
  expect(preflight.headers.get('access-control-allow-headers')).toBe('content-type');
  const report = await fetch(`${address}/log/record`, { method: 'POST', body });
  const manifest = await fetch(`${address}/update/other/project.json`);
  const script = await fetch(`${address}/assets/main-12345678.js`);
  for (const response of [preflight, report, manifest, script]) {
    expect(response.ok).toBe(true);
    expect(response.headers.get('access-control-allow-origin')).toBe('*');
  }
  expect(server.core.reports.at(-1)).toEqual(JSON.parse(body));
});

test.each([
  ['without a text', JSON.stringify({ uid: '1', deviceId: 'phone', content: 5 })],
  ['that is too long', JSON.stringify({ uid: '1', deviceId: 'phone', content: 'x'.repeat(16 * 1024) })],
  ['that is not JSON', 'lost'],
])('the server rejects an error report %s', async (_, body) => {
  // Earlier tests may have left reports, so the test compares with the number before the request.
  const { length } = server.core.reports;
  expect((await fetch(`${address}/log/record`, { method: 'POST', body })).status).toBe(400);
  expect(server.core.reports).toHaveLength(length);
});

async function open() {
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}/plexo`);
  await new Promise(opened => socket.on('open', opened));
  return socket;
}

test('a client that never reads its messages is disconnected', async () => {
  const socket = await open();
  socket.on('error', () => {}); // sending fails once the server has closed the connection
  // Logs in first, so that there is a session whose end can be observed below.
  socket.send(frame(proto.ReqAutoLogin.code, new Uint8Array()));
  await new Promise(received => socket.once('message', received));
  // From here on, replies pile up on the side of the server until its send buffer exceeds the
  // limit and it terminates the connection.
  socket.pause();
  const request = frame(proto.ReqScrollMsg.code, new Uint8Array());
  for (let i = 0; i < 100 && socket.readyState === WebSocket.OPEN; i++) {
    for (let j = 0; j < 1000; j++) socket.send(request);
    // Server and client share one process, so the loop has to yield; otherwise the server could
    // not handle the requests and the client would not notice the end of the connection.
    await new Promise(setImmediate);
  }
  expect(socket.readyState).not.toBe(WebSocket.OPEN);
  // The server learns of the closed socket a little later, hence the polling.
  await expect.poll(() => server.core.accounts.some(({ session }) => session)).toBe(false);
  expect(server.core.frames.length).toBeLessThanOrEqual(1000); // the server forgets old requests
});

test('a message that is too long disconnects only the client that sent it', async () => {
  const [long, short] = [await open(), await open()];
  // Listens before sending, so that the event cannot be missed. Code 1009 is the standard
  // WebSocket code for a message that is too big, here by one byte.
  const closed = new Promise(done => long.on('close', done));
  long.send(new Uint8Array(16 * 1024 + 1));
  expect(await closed).toBe(1009);
  const heartbeat = frame(proto.Heartbeat.code, new Uint8Array([8, 1]));
  const reply = new Promise(received => short.on('message', received));
  short.send(heartbeat);
  // The server returns the heartbeat unchanged. The `Buffer` is needed because a plain
  // `Uint8Array` turns into a list of numbers as a string, whereas a `Buffer` turns into text.
  expect(String(await reply)).toBe(String(Buffer.from(heartbeat)));
  const dropped = new Promise(done => short.on('close', done));
  // Closes the connection that is left, which also shows that it was still open.
  server.core.cut();
  await dropped;
});

test('if its port is in use, the server prints a short message and exits with an error', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  await run(['--port', `${server.port}`]);
  expect(process.exitCode).toBe(1);
  // Otherwise the test run itself would end with an error code.
  process.exitCode = undefined;
  // Exactly one call with one argument, so no stack trace is printed.
  expect(log.mock.calls).toEqual([[expect.stringContaining(`Port ${server.port} is in use`)]]);
  log.mockRestore();
});
