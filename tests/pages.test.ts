/*
 * Drives the built game in a real browser against a local server, and checks the web pages that
 * open over the game as well as updates that replace the game's own page. A temporary copy of the
 * build, one server and one browser are shared by the tests, while browser contexts last for a
 * single test. The order of the tests matters: the last one announces new versions on the shared
 * server and damages a sound in the shared copy, so a test added after it would start from that
 * state.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, onTestFinished, test } from 'vitest';
import { version } from '../release.json';
import { start } from '../server/main';
import { openBrowser, openPage, shows, tap } from './browser';

// Pages of the web over the game, and the game itself as pages that come from elsewhere.

const consent = 'Canvas/privacyPanel/frame';
const login = 'Canvas/LoginPanel';
const closeTerms = '/JumpWebViewPopUp/PopUpView/View/Anim/Node/PopView/Frame/angree';
const settings = 'HallCanvas-used/SetingPopUp/PopUpView/View/Anim/Node/Settings';
const gear = 'GameCanvas_used/View/UI/SettingBtn';

const folder = mkdtempSync(join(tmpdir(), 'game-'));
let server: Awaited<ReturnType<typeof start>>;
let browser: Awaited<ReturnType<typeof openBrowser>>;

// Works on a copy so that damaging a file leaves `dist/client` intact. Port 0 lets the system
// choose a free port, which is why addresses are built from `server.port`.
beforeAll(async () => {
  cpSync('dist/client', folder, { recursive: true });
  server = await start({ port: 0, drive: true, folder });
  browser = await openBrowser();
});
afterEach(() => Promise.all(browser.contexts().map(context => context.close())));
afterAll(async () => {
  // `afterAll` also runs when `beforeAll` has failed, and then either variable may still be
  // undefined.
  await browser?.close();
  await server?.stop();
  rmSync(folder, { recursive: true });
});

/** The game in its Android application. */
const openGame = () =>
  openPage(browser, `http://127.0.0.1:${server.port}/?host=fake`, 1920, page =>
    page.setViewportSize({ width: 360, height: 640 }),
  );

/**
 * Looks only into a visible iframe, as hidden ones may remain in the page. `first` is needed
 * because Playwright rejects a locator that matches several elements.
 */
const reads = (page: Page, text: string) =>
  page.frameLocator('iframe >> visible=true').getByText(text).first().waitFor();

async function openSettings(page: Page): Promise<void> {
  await shows(page, gear);
  // Touches count from then on.
  await page.waitForFunction(() => !window.engineDrive.shown('GuideCanvas/blokInput'));
  await tap(page, gear);
}

test('terms and help open over the game, and settings outlive it', async () => {
  const { page, errors } = await openGame();
  await tap(page, `${consent}/text`, { x: -280, y: -111 });
  await reads(page, '我们收集什么');
  await tap(page, `Canvas${closeTerms}`);
  await page.locator('iframe').waitFor({ state: 'hidden' });
  await tap(page, `${consent}/selectNode`);
  await tap(page, `${consent}/agreeNode`);
  await tap(page, `${login}/wxLogin`);
  await tap(page, `${login}/LoginPanel2/readAndAgree/用户协议`);
  await reads(page, '公平游戏');
  await tap(page, `Canvas${closeTerms}`);
  await tap(page, `${login}/LoginPanel2/readAndAgree/Toggle`);
  await tap(page, `${login}/LoginPanel2/loginBtn`);

  await openSettings(page);
  await tap(page, `${settings}/music`);
  await tap(page, `${settings}/userCenter`);
  await reads(page, '怎样成为地主');
  await page.frameLocator('iframe >> visible=true').getByRole('button').tap();
  await page.getByText(`客服：${server.core.accounts[0]?.nickname}`).waitFor();

  // Nothing taps the consent or the login after the reload, so the gear can only appear if both
  // were remembered.
  await page.reload();
  await openSettings(page);
  await shows(page, `${settings}/music/seting_close`);
  expect(errors).toEqual([]);
});

test('an update that does not start is given up after three times', async () => {
  const faulty = mkdtempSync(join(tmpdir(), 'game-'));
  // A compressed copy of `index.html` would still contain the working page after the file itself
  // is overwritten.
  cpSync(folder, faulty, { recursive: true, filter: name => !/\.(gz|br)$/.test(name) });
  renameSync(join(faulty, 'index.html'), join(faulty, 'start.html'));
  writeFileSync(join(faulty, 'index.html'), '<!doctype html>');
  const server = await start({ port: 0, drive: true, folder: faulty });
  onTestFinished(async () => {
    await server.stop();
    rmSync(faulty, { recursive: true });
  });
  server.core.set({ version: `${version}.1` });
  const home = `http://127.0.0.1:${server.port}/start.html?host=fake`;
  const game = await openPage(browser, home);
  // The first visit and the first two returns home each lead to the update. The third return is
  // the fourth load, and it has to stay at `start.html`.
  for (const _ of [1, 2, 3]) {
    await game.page.waitForURL(`**/myapp-remote-asset/${version}.1/index.html?host=fake`);
    await game.page.goto(home);
  }
  await shows(game.page, consent);
  expect(game.page.url()).toBe(home);
});

test('an update takes the place of the game; a broken one changes nothing', async () => {
  server.core.set({ version: `${version}.1` });
  const { page } = await openGame();
  await page.waitForURL(`**/myapp-remote-asset/${version}.1/index.html?host=fake`);
  await shows(page, consent);

  const sounds = readdirSync(join(folder, 'assets')).filter(name => name.endsWith('.ogg'));
  const sound = join(folder, 'assets', sounds[0]!);
  // Reversing the bytes keeps the name and the length of the file, so only its content can reveal
  // the damage.
  writeFileSync(sound, readFileSync(sound).reverse());
  server.core.set({ version: `${version}.2` });
  await page.reload();
  await shows(page, consent);
  // The page still runs the first update, although the server now announces the second.
  expect(page.url()).toContain(`/${version}.1/`);
});
