import { webcrypto } from 'node:crypto';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { networkInterfaces, tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { loadSettings, settings } from '../src/connection';
import { proto } from '../src/protocol';
import { frame } from './frames';
import { run, start } from './main';

let server: Awaited<ReturnType<typeof start>>;
let address: string;
const home = mkdtempSync(join(tmpdir(), 'server-'));

beforeAll(async () => {
  const folder = join(home, 'client');
  mkdirSync(join(folder, 'assets'), { recursive: true });
  writeFileSync(join(home, 'secret.txt'), 'secret');
  writeFileSync(join(folder, 'index.html'), '<title>game</title>');
  writeFileSync(join(folder, 'assets', 'main-12345678.js'), '');
  writeFileSync(join(folder, 'assets', 'main-12345678.js.gz'), gzipSync('play();'));
  server = await start({ port: 0, folder, drive: true });
  address = `http://127.0.0.1:${server.port}`;
});
afterAll(async () => {
  await server.stop();
  rmSync(home, { recursive: true });
});

test("the server sends the settings, and the game's files in compressed form", async () => {
  await loadSettings(`${address}/settings.json`);
  expect(settings).toMatchObject({ servers: [{ ip: 'ws://127.0.0.1', port: server.port }], drive: true });

  const game = await fetch(`${address}/`);
  expect(await game.text()).toBe('<title>game</title>');
  expect(game.headers.get('cache-control')).toBe('no-cache');
  const script = await fetch(`${address}/assets/main-12345678.js`);
  expect(await script.text()).toBe('play();');
  expect(script.headers.get('cache-control')).toContain('immutable');
});

test('the settings contain secure addresses if the server is behind an HTTPS proxy', async () => {
  const headers = { 'X-Forwarded-Proto': 'https' };
  const secure = await (await fetch(`${address}/settings.json`, { headers })).json();
  expect(secure).toMatchObject({
    servers: [{ ip: 'wss://127.0.0.1', port: server.port }],
    logUrl: expect.stringMatching(/^https:/),
  });
});

// Uses a raw socket because `fetch` normalises paths.
const get = (path: string) =>
  new Promise<string>((done, fail) => {
    const socket = connect(server.port, '127.0.0.1', () =>
      socket.end(`GET ${path} HTTP/1.0\r\nHost: test\r\n\r\n`),
    );
    let response = '';
    socket.on('data', data => {
      response += data;
    });
    socket.on('end', () => done(response)).on('error', fail);
  });

test.each(['/../secret.txt', '/assets/..%2f..%2fsecret.txt', '/%2e%2e/secret.txt', '/none'])(
  'the server responds to a request for %s with status 404',
  async path => {
    expect(await get(path)).toMatch(/^HTTP\/1.1 404 /);
  },
);

test('an invalid range request does not crash the server', async () => {
  await fetch(address, { headers: { Range: 'bytes=5-2' } }).catch(() => {});
  expect((await fetch(address)).status).toBe(200);
});

test('the download page escapes the URL parameters that it displays', async () => {
  const link = `${address}/newest?package_name=${encodeURIComponent('<script>')}&channel_name=${encodeURIComponent('"&')}`;
  const page = await (await fetch(link)).text();
  expect(page).toContain('&lt;script&gt;');
  expect(page).toContain('&quot;&amp;');
});

test('by default the server cannot be reached from other machines', async () => {
  const outside = Object.values(networkInterfaces())
    .flat()
    .filter(one => one?.family === 'IPv4' && !one.internal);
  for (const one of outside) await expect(fetch(`http://${one?.address}:${server.port}`)).rejects.toThrow();
});

test('updates are signed with the key from the settings', async () => {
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
  const { files } = JSON.parse(Buffer.from(manifest).toString());
  expect(files['index.html'].size).toBe(19);
});

test('a copy of the game on another origin can send error reports and load updates', async () => {
  const body = JSON.stringify({ uid: '1', deviceId: 'phone', content: 'lost' });
  const preflight = await fetch(`${address}/log/record`, { method: 'OPTIONS' });
  expect(preflight.headers.get('access-control-allow-headers')).toBe('content-type');
  const report = await fetch(`${address}/log/record`, { method: 'POST', body });
  const manifest = await fetch(`${address}/update/other/project.json`);
  const script = await fetch(`${address}/assets/main-12345678.js`);
  for (const response of [preflight, report, manifest, script]) {
    expect(response.ok).toBe(true);
    expect(response.headers.get('access-control-allow-origin')).toBe('*');
  }
});

async function open() {
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}/plexo`);
  await new Promise(opened => socket.on('open', opened));
  return socket;
}

test('a client that never reads its messages is disconnected', async () => {
  const socket = await open();
  socket.on('error', () => {}); // sending fails once the server has closed the connection
  socket.send(frame(proto.ReqAutoLogin.code, new Uint8Array()));
  await new Promise(received => socket.once('message', received));
  socket.pause();
  const request = frame(proto.ReqScrollMsg.code, new Uint8Array());
  for (let i = 0; i < 100 && socket.readyState === WebSocket.OPEN; i++) {
    for (let j = 0; j < 1000; j++) socket.send(request);
    await new Promise(setImmediate);
  }
  expect(socket.readyState).not.toBe(WebSocket.OPEN);
});

test('a message that is too long disconnects only the client that sent it', async () => {
  const [long, short] = [await open(), await open()];
  const closed = new Promise(done => long.on('close', done));
  long.send(new Uint8Array(16 * 1024 + 1));
  expect(await closed).toBe(1009);
  const heartbeat = frame(proto.Heartbeat.code, new Uint8Array([8, 1]));
  const reply = new Promise(received => short.on('message', received));
  short.send(heartbeat);
  expect(String(await reply)).toBe(String(Buffer.from(heartbeat)));
  short.close();
});

test('if its port is in use, the server prints a short message and exits with an error', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  await run(['--port', `${server.port}`]);
  expect(process.exitCode).toBe(1);
  process.exitCode = undefined;
  expect(log.mock.calls).toEqual([[expect.stringContaining(`Port ${server.port} is in use`)]]);
  log.mockRestore();
});
