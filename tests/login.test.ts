/*
 * Logs players in through a real browser and a server in the same process, so that the tests can
 * compare what the page shows with `server.core.accounts`. Server and browser are started once,
 * and accounts accumulate from test to test. The first test expects exactly one account, so it
 * must stay ahead of tests that log in. Closing the contexts after each test discards their
 * storage.
 */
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
// The browser goes first, so that no page is still connected when the server stops. Either may be
// undefined if `beforeAll` failed.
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
  // Must be in place before the link is tapped, because the page then loads again and reads the
  // settings. A list without servers counts as faulty.
  await page.route('**/settings.json', route => route.fulfill({ body: '{"servers":[]}' }));
  await page.getByRole('link').click();
  await page.getByText('游戏设置文件缺失或有误').waitFor();
});

/**
 * Hides the page until the game calls `hideLoading`, like a host application that only then shows its web view.
 * Browsers draw no frames for a hidden page.
 */
function hideAtStart(): void {
  // Playwright sends the source of this function to the page, so it can use nothing from outside
  // its body. The real function is kept here because the one in `window` is replaced below.
  const { requestAnimationFrame } = window;
  const frames: FrameRequestCallback[] = [];
  let isHidden = true;
  Object.defineProperty(document, 'hidden', { get: () => isHidden });
  window.requestAnimationFrame = frame => (isHidden ? frames.push(frame) : requestAnimationFrame(frame));
  let host: typeof androidHost;
  // This script runs before those of the page, when there is no host yet. The setter catches the
  // moment when the host is assigned, and wraps its `callStatic`.
  Object.defineProperty(window, 'androidHost', {
    get: () => host,
    set(added: NonNullable<typeof androidHost>) {
      const callStatic = added.callStatic.bind(added);
      added.callStatic = (type, method, ...others) => {
        if (method === 'hideLoading' && isHidden) {
          // Changed before the event, so that its listeners find the page visible. The frames held
          // back are then requested for real. Later calls of `hideLoading` are just passed on.
          isHidden = false;
          document.dispatchEvent(new Event('visibilitychange'));
          frames.forEach(requestAnimationFrame);
        }
        return callStatic(type, method, ...others);
      };
      host = added;
    },
  });
}

test('a phone stays logged in and encrypts the stored login token', async () => {
  const { page } = await openPage(browser, `${address}?host=fake`, 1920, async page => {
    await page.addInitScript(hideAtStart);
  });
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
  // `slice(8)` removes the prefix `aes-gcm:`. The rest is base64, which would hide a plain token
  // from this check if it were not decoded first.
  expect(atob(stored!.slice(8))).not.toContain(player.token);

  // Reloading keeps `localStorage` but runs `hideAtStart` again, so the stored login also has to
  // work on a page that starts hidden.
  await page.reload();
  await waitForNode(page, 'GameCanvas_used/View');
  expect(server.core.accounts).toHaveLength(before + 1);
  expect(player.session).toBeDefined();
});
