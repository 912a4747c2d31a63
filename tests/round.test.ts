import { expect, test } from 'vitest';
import { start } from '../server/main';
import { openBrowser, openPage, shows } from './browser';
import { hurry, playTo } from './hurry';
import { startButton } from './nodePaths';

test('rounds are played by touch, from the start button to the start button', async () => {
  const server = await start({ port: 0, drive: true });
  server.core.set({ speed: 10 });
  const browser = await openBrowser();
  const { page, errors } = await openPage(browser, `http://127.0.0.1:${server.port}/`, 1920, async page => {
    await page.setViewportSize({ width: 360, height: 640 }); // fewer pixels, more frames
    await page.addInitScript(() => localStorage.setItem('agreePrivaty', 'true'));
    await hurry(page, 8);
  });
  await shows(page, startButton);
  await playTo(page, 'close');
  await playTo(page, 'start');
  await playTo(page, 'hint');
  // On a busy machine the next round may have played itself to its end by now.
  expect(server.core.accounts[0]!.rounds).toBeGreaterThanOrEqual(1);
  expect(errors).toEqual([]);
  await browser.close();
  await server.stop();
});
