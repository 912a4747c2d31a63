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
import { framed } from './frames';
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

test('the game finds its settings, and its files arrive small', async () => {
  await loadSettings(`${address}/settings.json`);
  expect(settings).toMatchObject({ servers: [{ ip: 'ws://127.0.0.1', port: server.port }], drive: true });

  const game = await fetch(`${address}/`);
  expect(await game.text()).toBe('<title>game</title>');
  expect(game.headers.get('cache-control')).toBe('no-cache');
  const script = await fetch(`${address}/assets/main-12345678.js`);
  expect(await script.text()).toBe('play();');
  expect(script.headers.get('cache-control')).toContain('immutable');
});

test('behind a proxy that encrypts, the game is told encrypted addresses', async () => {
  const headers = { 'X-Forwarded-Proto': 'https' };
  const told = await (await fetch(`${address}/settings.json`, { headers })).json();
  expect(told).toMatchObject({
    servers: [{ ip: 'wss://127.0.0.1', port: server.port }],
    logUrl: expect.stringMatching(/^https:/),
  });
});

// Written by hand, since `fetch` tidies paths up.
const get = (path: string) =>
  new Promise<string>((done, fail) => {
    const socket = connect(server.port, '127.0.0.1', () =>
      socket.end(`GET ${path} HTTP/1.0\r\nHost: test\r\n\r\n`),
    );
    let answer = '';
    socket.on('data', data => {
      answer += data;
    });
    socket.on('end', () => done(answer)).on('error', fail);
  });

test.each(['/../secret.txt', '/assets/..%2f..%2fsecret.txt', '/%2e%2e/secret.txt', '/none'])(
  'not found: %s',
  async path => {
    expect(await get(path)).toMatch(/^HTTP\/1.1 404 /);
  },
);

test('a request for a part that is none leaves the server alone', async () => {
  await fetch(address, { headers: { Range: 'bytes=5-2' } }).catch(() => {});
  expect((await fetch(address)).status).toBe(200);
});

test('pages show what they are given as text', async () => {
  const link = `${address}/newest?package_name=${encodeURIComponent('<script>')}&channel_name=${encodeURIComponent('"&')}`;
  const page = await (await fetch(link)).text();
  expect(page).toContain('&lt;script&gt;');
  expect(page).toContain('&quot;&amp;');
});

test('nobody outside reaches it unasked', async () => {
  const outside = Object.values(networkInterfaces())
    .flat()
    .filter(one => one?.family === 'IPv4' && !one.internal);
  for (const one of outside) await expect(fetch(`http://${one?.address}:${server.port}`)).rejects.toThrow();
});

test('an update is signed for the key in the settings', async () => {
  const manifest = await (await fetch(`${address}/update/other/project.json`)).arrayBuffer();
  const signature = await (await fetch(`${address}/update/other/project.json.sig`)).text();
  const curve = { name: 'ECDSA', namedCurve: 'P-256' };
  const { subtle } = webcrypto;
  const key = await subtle.importKey('spki', Buffer.from(settings.updateKey, 'base64'), curve, false, [
    'verify',
  ]);
  const good = await subtle.verify(
    { name: 'ECDSA', hash: 'SHA-256' },
    key,
    Buffer.from(signature, 'base64'),
    manifest,
  );
  expect(good).toBe(true);
  const { files } = JSON.parse(Buffer.from(manifest).toString());
  expect(files['index.html'].size).toBe(19);
});

test('a message that is too long ends its connection, and only that', async () => {
  const open = async () => {
    const socket = new WebSocket(`ws://127.0.0.1:${server.port}/plexo`);
    await new Promise(opened => socket.on('open', opened));
    return socket;
  };
  const [long, short] = [await open(), await open()];
  const closed = new Promise(done => long.on('close', done));
  long.send(new Uint8Array(16 * 1024 + 1));
  expect(await closed).toBe(1009);
  const beat = framed(proto.Heartbeat.code, new Uint8Array([8, 1]));
  const answer = new Promise(heard => short.on('message', heard));
  short.send(beat);
  expect(String(await answer)).toBe(String(Buffer.from(beat)));
  short.close();
});

test('a port that is taken gets one line and an exit code', async () => {
  const said = vi.spyOn(console, 'error').mockReturnValue();
  await run(['--port', `${server.port}`]);
  expect(process.exitCode).toBe(1);
  process.exitCode = undefined;
  expect(said.mock.calls).toEqual([[expect.stringContaining(`Port ${server.port} is taken`)]]);
  said.mockRestore();
});
