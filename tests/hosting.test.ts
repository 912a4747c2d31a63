import { spawn } from 'node:child_process';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, expect, onTestFinished, test } from 'vitest';
import { createCore } from '../server/core';
import { openBrowser, openPage, shows, tap } from './browser';

// What the build leaves in `dist`, as operators put it up.

let browser: Awaited<ReturnType<typeof openBrowser>>;
beforeAll(async () => {
  browser = await openBrowser();
});
afterEach(() => Promise.all(browser.contexts().map(context => context.close())));
afterAll(() => browser?.close());

async function enterHall({ page, errors }: Awaited<ReturnType<typeof openPage>>): Promise<void> {
  await tap(page, 'Canvas/privacyPanel/frame/selectNode');
  await tap(page, 'Canvas/privacyPanel/frame/agreeNode');
  await shows(page, 'GameCanvas_used/View');
  expect(errors).toEqual([]);
}

test('the built server runs without installed packages, sends packed files, and lets no foreign script run', async () => {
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
  const address = await new Promise<string>((done, failed) => {
    server.stdout.on('data', text => done(`${text}`.match(/http\S+/)![0]));
    server.on('exit', failed);
  });
  const encodings = new Set<string | undefined>();
  const game = await openPage(browser, address, 1920, async page => {
    page.on('response', answer => {
      if (answer.url().endsWith('.js')) encodings.add(answer.headers()['content-encoding']);
    });
  });
  await enterHall(game);
  expect([...encodings]).toEqual(['br']);
  await expect(game.page.addScriptTag({ content: 'foreign()' })).rejects.toThrow();
});

test('the client plays from a folder of any host, with its game server elsewhere', async () => {
  const core = createCore();
  const settings = { servers: [{ ip: 'wss://server.example', port: 443 }], wsPath: 'play', drive: true };
  const site = 'https://host.example/games/cards/';
  const game = await openPage(browser, site, 1920, async page => {
    await page.route(`${site}**`, route => {
      const path = new URL(route.request().url()).pathname.replace('/games/cards/', '') || 'index.html';
      return path === 'settings.json'
        ? route.fulfill({ json: settings })
        : route.fulfill({ path: `dist/client/${path}` });
    });
    await page.route('https://server.example/head/*', route =>
      route.fulfill({ path: 'assets/made/heads/0.png' }),
    );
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
});
