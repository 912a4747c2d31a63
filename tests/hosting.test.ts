/*
 * Runs the contents of `dist` in the ways they can be hosted: as a spawned server process, in a
 * subfolder of a simulated web host, and from a static host that also offers updates. The files
 * are used as they are, so the build has to exist before the tests start. The tests share one
 * browser, whose contexts are closed after each test. Servers and temporary folders belong to a
 * single test, which removes them through `onTestFinished`, even if it fails.
 */
import { spawn } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import sirv from 'sirv';
import { afterAll, afterEach, beforeAll, expect, onTestFinished, test } from 'vitest';
import { channels, version } from '../release.json';
import { createCore } from '../server/core';
import { release } from '../server/release';
import { openBrowser, openPage, tap, waitForNode } from './browser';

// These tests deploy the built game and server as an operator would.

let browser: Awaited<ReturnType<typeof openBrowser>>;
beforeAll(async () => {
  browser = await openBrowser();
});
afterEach(() => Promise.all(browser.contexts().map(context => context.close())));
// The browser is undefined here if it could not be opened. Without `?.`, a second error would join
// the first.
afterAll(() => browser?.close());

async function enterHall({ page, errors }: Awaited<ReturnType<typeof openPage>>): Promise<void> {
  await tap(page, 'Canvas/privacyPanel/frame/selectNode');
  await tap(page, 'Canvas/privacyPanel/frame/agreeNode');
  await waitForNode(page, 'GameCanvas_used/View');
  // Checked last, so that errors from loading the hall count too.
  expect(errors).toEqual([]);
}

/** Checks that the page itself blocks injected scripts, because few web hosts send a security policy. */
const expectNoForeignScripts = ({ page }: { page: Page }) =>
  expect(page.addScriptTag({ content: 'foreign()' })).rejects.toThrow();

test('the built server needs no packages and serves compressed files', async () => {
  // Outside the project folder, Node finds no `node_modules` in a parent folder, so an import of a
  // package that is not bundled fails.
  const home = mkdtempSync(join(tmpdir(), 'dist-'));
  cpSync('dist/client', join(home, 'client'), { recursive: true });
  cpSync('dist/server', join(home, 'server'), { recursive: true });
  const server = spawn(process.execPath, [join(home, 'server/main.js'), '--port=0', '--drive'], {
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  onTestFinished(() => {
    server.kill();
    rmSync(home, { recursive: true });
  });
  // Waits for the first address in the output, because the system chooses the port. If the process
  // exits before that, the promise rejects. The exit caused by `kill` comes after the promise has
  // settled and changes nothing.
  const address = await new Promise<string>((resolve, reject) => {
    server.stdout.on('data', text => resolve(`${text}`.match(/http\S+/)![0]));
    server.on('exit', reject);
  });
  // Without the option `--host`, only this machine can reach the server.
  expect(new URL(address).hostname).toBe('127.0.0.1');
  // A script without the header adds `undefined`, so the comparison with `['br']` fails if one of
  // the scripts seen was not compressed, and also if none was seen.
  const encodings = new Set<string | undefined>();
  const game = await openPage(browser, address, 1920, async page => {
    page.on('response', response => {
      if (response.url().endsWith('.js')) encodings.add(response.headers()['content-encoding']);
    });
  });
  await enterHall(game);
  expect([...encodings]).toEqual(['br']);
});

test('each build contains the licences of the works in it', () => {
  // A title is a line whose next line begins with `==`. From `ws`, a line break and `====`, the
  // lookahead leaves just `ws`.
  const works = (build: string) => readFileSync(`dist/${build}/licenses.txt`, 'utf8').match(/^.+(?=\n==)/gm);
  const fonts = [/^Noto Sans SC/, /^ZCOOL KuaiLe/].map(name => expect.stringMatching(name));
  expect(works('client')).toEqual(expect.arrayContaining(fonts));
  expect(works('server')).toEqual(expect.arrayContaining(['ws', 'sirv']));
});

test('the game runs in a subfolder of a web host, with the game server on another host', async () => {
  const core = createCore();
  const settings = { servers: [{ ip: 'wss://server.example', port: 443 }], wsPath: 'play', drive: true };
  const site = 'https://host.example/games/cards/';
  const game = await openPage(browser, site, 1920, async page => {
    await page.route(`${site}**`, route => {
      // `/games/cards/assets/a.js` becomes `assets/a.js`. The folder itself becomes an empty
      // string, hence `index.html`. A request that leaves the subfolder is not answered by this
      // route.
      const path = new URL(route.request().url()).pathname.replace('/games/cards/', '') || 'index.html';
      return path === 'settings.json'
        ? route.fulfill({ json: settings })
        : route.fulfill({ path: `dist/client/${path}` });
    });
    await page.route('https://server.example/avatar/*', route =>
      route.fulfill({ path: 'assets/made/avatars/0.png' }),
    );
    // Within the test's own process, `core` answers the page's socket, so no port is opened.
    // Closing is passed on in both directions, by `drop` and `onClose`.
    await page.routeWebSocket('wss://server.example/play', socket => {
      const connection = core.open({
        origin: 'https://server.example',
        send: bytes => socket.send(Buffer.from(bytes)),
        drop: () => socket.close(),
      });
      socket.onMessage(connection.receive);
      socket.onClose(connection.closed);
    });
  });
  await enterHall(game);
  await expectNoForeignScripts(game);
});

test('an installed game updates itself from a static web host', async () => {
  const home = mkdtempSync(join(tmpdir(), 'host-'));
  const folder = join(home, 'site/cards');
  cpSync('dist/client', folder, { recursive: true });
  const setHeaders = (response: ServerResponse) => response.setHeader('Access-Control-Allow-Origin', '*');
  // With `dev`, sirv looks files up at each request. Otherwise it would list them once, now, and
  // miss the releases that are written below.
  const host = createServer(sirv(join(home, 'site'), { dev: true, setHeaders }));
  await new Promise<void>(done => host.listen(0, '127.0.0.1', done));
  onTestFinished(() => {
    host.close();
    rmSync(home, { recursive: true });
  });
  const { port } = host.address() as AddressInfo;
  const updateUrl = `http://127.0.0.1:${port}/cards`;
  const servers = [{ ip: 'ws://127.0.0.1', port }];
  const newest = `${version}.1`;
  const keyFile = join(home, 'release.pem');
  // The first release yields the key that `settings.json` must contain, so it comes before that
  // file is written.
  const updateKey = release(keyFile, folder, version);
  writeFileSync(
    join(folder, 'settings.json'),
    JSON.stringify({ servers, updateUrl, updateKey, drive: true }),
  );
  // The same key file has to give the same key again, because the settings already contain the
  // first one.
  expect(release(keyFile, folder, newest)).toBe(updateKey);
  // The simulated Android application belongs to the channel "other", and only looks for updates there.
  for (const channel of channels)
    if (channel !== 'other') rmSync(join(folder, 'update', channel), { recursive: true });

  // As in the Android application, the game and the updates have different origins.
  const installed = `http://localhost:${port}/cards`;
  const game = await openPage(browser, `${installed}/?host=fake`);
  await game.page.waitForURL(`${installed}/myapp-remote-asset/${newest}/index.html?host=fake`);
  await waitForNode(game.page, 'Canvas');
  await expectNoForeignScripts(game);
});
