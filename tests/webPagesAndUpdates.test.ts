/*
 * Plays the built game in a browser against a local game server, to test the web pages that open
 * over the game and the way updates are installed, refused or given up. Before the first test, the
 * client is copied to a temporary folder, from which the server offers it. All tests share the
 * browser, and two of them also share this folder and server. Their order matters: the last test
 * changes a sound in the folder and the version that the server announces, and nothing resets
 * either.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, onTestFinished, test } from 'vitest';
import { version } from '../release.json';
import { start } from '../server/main';
import { openBrowser, openPage, tap, waitForNode } from './browser';

// These tests run the game in the simulated Android application.

const consent = 'Canvas/privacyPanel/frame';
const login = 'Canvas/LoginPanel';
/**
 * Starts with a slash because it is appended to the name of a canvas, as in `Canvas${closeTerms}`.
 */
const closeTerms = '/JumpWebViewPopUp/PopUpView/View/Anim/Node/PopView/Frame/angree';
const settings = 'HallCanvas-used/SetingPopUp/PopUpView/View/Anim/Node/Settings';
const gear = 'GameCanvas_used/View/UI/SettingBtn';

/**
 * A copy, so that a test can change game files without touching the build in dist/client.
 */
const folder = mkdtempSync(join(tmpdir(), 'game-'));
let server: Awaited<ReturnType<typeof start>>;
let browser: Awaited<ReturnType<typeof openBrowser>>;

beforeAll(async () => {
  cpSync('dist/client', folder, { recursive: true });
  // Port 0 lets the system choose a free port, so addresses have to be built from `server.port`.
  server = await start({ port: 0, drive: true, folder });
  browser = await openBrowser();
});
// Stored settings and installed updates belong to a browser context, so closing it keeps them from
// the next test.
afterEach(() => Promise.all(browser.contexts().map(context => context.close())));
afterAll(async () => {
  // This also runs if `beforeAll` failed, when the browser or the server may still be undefined.
  await browser?.close();
  await server?.stop();
  rmSync(folder, { recursive: true });
});

/** Opens the game in the simulated Android application. */
const openGame = () =>
  openPage(browser, `http://127.0.0.1:${server.port}/?host=fake`, 1920, page =>
    page.setViewportSize({ width: 360, height: 640 }),
  );

/** The visible web page. It is in an iframe inside another iframe. */
const embeddedPage = (page: Page) => page.frameLocator('iframe >> visible=true').frameLocator('iframe');

/**
 * The text may occur several times in the page, and without `first` Playwright would reject an
 * ambiguous match.
 */
const waitForText = (page: Page, text: string) => embeddedPage(page).getByText(text).first().waitFor();

async function openSettings(page: Page): Promise<void> {
  await waitForNode(page, gear);
  // This node blocks all touches until the hall is ready.
  await page.waitForFunction(() => !window.engineDrive.shown('GuideCanvas/blokInput'));
  await tap(page, gear);
}

test('the terms and the help page open over the game, and settings survive a reload', async () => {
  const { page, errors } = await openGame();
  await tap(page, `${consent}/text`, { x: -280, y: -111 });
  await waitForText(page, '我们收集什么');
  await tap(page, `Canvas${closeTerms}`);
  // The web page covers the game, so the next tap has to wait until it is gone.
  await page.locator('iframe').waitFor({ state: 'hidden' });
  await tap(page, `${consent}/selectNode`);
  await tap(page, `${consent}/agreeNode`);
  await tap(page, `${login}/wxLogin`);
  await tap(page, `${login}/LoginPanel2/readAndAgree/用户协议`);
  await waitForText(page, '公平游戏');
  await tap(page, `Canvas${closeTerms}`);
  await tap(page, `${login}/LoginPanel2/readAndAgree/Toggle`);
  await tap(page, `${login}/LoginPanel2/loginBtn`);

  await openSettings(page);
  await tap(page, `${settings}/music`);
  await tap(page, `${settings}/userCenter`);
  await waitForText(page, '怎样成为地主');
  // A link to another app must not replace the web page with an error page.
  await embeddedPage(page)
    .locator('body')
    .evaluate(() => location.assign('mailto:help@example.com'));
  // Finding this button also proves that the web page outlived the mailto link.
  await embeddedPage(page).getByRole('button').tap();
  // This text is in the game's own document, not in the iframes, and contains the nickname from
  // the server's account.
  await page.getByText(`客服：${server.core.accounts[0]?.nickname}`).waitFor();

  // A reload keeps the browser context and its storage, so the settings open without another
  // login.
  await page.reload();
  await openSettings(page);
  await waitForNode(page, `${settings}/music/seting_close`);
  expect(errors).toEqual([]);
});

test('a faulty update is abandoned after three failed starts', async () => {
  const faulty = mkdtempSync(join(tmpdir(), 'game-'));
  // The compressed copies are left out because they would still contain index.html without the
  // script added below.
  cpSync(folder, faulty, { recursive: true, filter: name => !/\.(gz|br)$/.test(name) });
  // This script prevents the start of the update, but not of the installed game.
  writeFileSync(join(faulty, 'fault.js'), 'if (/asset/.test(location)) fetch = () => Promise.reject()');
  const page = readFileSync(join(faulty, 'index.html'), 'utf8');
  // As the first element of the head, the script replaces `fetch` before any script of the game
  // runs.
  writeFileSync(join(faulty, 'index.html'), page.replace('<head>', '<head><script src="fault.js"></script>'));
  // Hides the shared server within this test, so the faulty files and the new version stay out of
  // the other tests.
  const server = await start({ port: 0, drive: true, folder: faulty });
  // Runs even if the test fails, unlike statements at its end.
  onTestFinished(async () => {
    await server.stop();
    rmSync(faulty, { recursive: true });
  });
  server.core.set({ version: `${version}.1` });
  const home = `http://127.0.0.1:${server.port}/index.html?host=fake`;
  const game = await openPage(browser, home);
  // Each pass waits for the failed update and taps the link to enter again. After the third, the
  // installed game has to start at its own address.
  for (const _ of [1, 2, 3]) {
    await game.page.waitForURL(`**/myapp-remote-asset/${version}.1/index.html?host=fake`);
    await game.page.getByRole('link', { name: '重新进入' }).tap();
  }
  await waitForNode(game.page, consent);
  expect(game.page.url()).toBe(home);
});

test('a valid update replaces the game, and a corrupt update is ignored', async () => {
  // The game is rebuilt after the server has offered it as an update.
  await fetch(`http://127.0.0.1:${server.port}/update/other/project.json`);
  const sounds = readdirSync(join(folder, 'assets')).filter(name => name.endsWith('.ogg'));
  const sound = join(folder, 'assets', sounds[0]!);
  // Reversing the bytes keeps the size of the sound but changes its content, so the update differs
  // from the installed game.
  writeFileSync(sound, readFileSync(sound).reverse());
  server.core.set({ version: `${version}.1` });
  const { page } = await openGame();
  await page.waitForURL(`**/myapp-remote-asset/${version}.1/index.html?host=fake`);
  await waitForNode(page, consent);

  let corrupted = 0;
  // Matches downloads from the server's root, such as `:5000/assets/a.ogg`, but not sounds under
  // `/myapp-remote-asset/`, which belong to the installed update.
  await page.route(/:\d+\/assets\/.*\.ogg$/, route => {
    corrupted++;
    return route.fulfill({ body: 'noise' });
  });
  server.core.set({ version: `${version}.2` });
  const opened: string[] = [];
  page.on('framenavigated', frame => frame === page.mainFrame() && opened.push(frame.url()));
  await page.reload();
  await waitForNode(page, consent);
  // The single navigation is the reload itself.
  expect(opened).toHaveLength(1); // the update does not open itself again
  expect(page.url()).toContain(`/${version}.1/`);
  // Without this check, the test would also pass if the second update had never been downloaded.
  expect(corrupted).toBeGreaterThan(0);
});
