import { expect, test } from 'vitest';
import { start } from '../server/main';
import { openBrowser, openPage, waitForNode } from './browser';
import { playUntil, speedUp } from './browserPlayer';
import { startButton } from './nodePaths';

test('two rounds in a row can be played in a real browser', async () => {
  const server = await start({ port: 0, drive: true });
  server.core.set({ speed: 10 });
  const browser = await openBrowser();
  const { page, errors } = await openPage(browser, `http://127.0.0.1:${server.port}/`, 1920, async page => {
    await page.setViewportSize({ width: 360, height: 640 }); // fewer pixels, more frames
    await page.addInitScript(() => localStorage.setItem('agreePrivaty', 'true'));
    await speedUp(page, 8);
  });
  await waitForNode(page, startButton);
  await playUntil(page, 'close');
  await playUntil(page, 'start');
  await playUntil(page, 'hint');
  // The server does not wait for the test, so it may already have counted a second round.
  expect(server.core.accounts[0]!.rounds).toBeGreaterThanOrEqual(1);
  expect(errors).toEqual([]);
  await browser.close();
  await server.stop();
});
