import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { start } from '../server/main';
import { openBrowser, openPage, tap, waitForNode } from './browser';

const consent = 'Canvas/privacyPanel/frame';
const login = 'Canvas/LoginPanel/LoginPanel2';

let server: Awaited<ReturnType<typeof start>>;
let browser: Awaited<ReturnType<typeof openBrowser>>;
let address: string;

beforeAll(async () => {
  server = await start({ port: 0, drive: true });
  browser = await openBrowser();
  address = `http://127.0.0.1:${server.port}/`;
});
afterEach(() => Promise.all(browser.contexts().map(context => context.close())));
afterAll(async () => {
  await browser?.close();
  await server?.stop();
});

test('a new player enters the hall with two taps', async () => {
  const { page, errors } = await openPage(browser, address);
  await tap(page, `${consent}/selectNode`);
  await tap(page, `${consent}/agreeNode`);
  await waitForNode(page, 'GameCanvas_used/View');
  expect(server.core.accounts).toHaveLength(1);
  expect(errors).toEqual([]);
  // Otherwise, phones reload the game when the player drags a finger down.
  const behavior = await page.evaluate(() => getComputedStyle(document.documentElement).overscrollBehavior);
  expect(behavior).toBe('none');
});

test('the page explains why the game has stopped or cannot start', async () => {
  const { page } = await openPage(browser, address);
  await tap(page, `${consent}/rejectNode`);
  await page.getByText('后方可进入游戏').waitFor();
  await page.route('**/settings.json', route => route.fulfill({ body: '{"servers":[]}' }));
  await page.getByRole('link').click();
  await page.getByText('游戏设置文件缺失或有误').waitFor();
});

test('a phone stays logged in and encrypts the stored login token', async () => {
  const { page } = await openPage(browser, `${address}?host=fake`);
  const before = server.core.accounts.length;
  await tap(page, `${consent}/selectNode`);
  await tap(page, `${consent}/agreeNode`);
  await tap(page, 'Canvas/LoginPanel/wxLogin');
  await tap(page, `${login}/readAndAgree/Toggle`);
  await tap(page, `${login}/loginBtn`);
  await waitForNode(page, 'GameCanvas_used/View');
  const player = server.core.accounts.at(-1)!;
  const stored = await page.evaluate(() => localStorage.getItem('token'));
  expect(stored).toMatch(/^aes-gcm:/);
  expect(atob(stored!.slice(8))).not.toContain(player.token);

  await page.reload();
  await waitForNode(page, 'GameCanvas_used/View');
  expect(server.core.accounts).toHaveLength(before + 1);
  expect(player.session).toBeDefined();
});
