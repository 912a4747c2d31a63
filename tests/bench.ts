import type { CDPSession, Page } from 'playwright-core';
import { start } from '../server/main';
import { benchRules } from '../src/rules/bench';
import { openBrowser, shows } from './browser';
import { hurry, playTo } from './hurry';
import { startButton } from './places';

const phone = { viewport: { width: 360, height: 640 }, hasTouch: true };
const number = (value: number, digits = 0) =>
  value.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });
const print = (what: string, value: string) => console.log(`${what.padEnd(40)} ${value}`);

/** Figures of the browser by name; times in seconds. */
async function metrics(browser: CDPSession): Promise<Record<string, number>> {
  const { metrics } = await browser.send('Performance.getMetrics');
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
}

/** Milliseconds of script for each frame, the processor being four times slower. */
async function scriptPerFrame(page: Page, devtools: CDPSession, seconds = 3): Promise<number> {
  const frames = () =>
    page.evaluate(
      seconds =>
        new Promise<number>(done => {
          const end = performance.now() + seconds * 1000;
          let count = 0;
          const frame = (now: number) => {
            count++;
            if (now < end) requestAnimationFrame(frame);
            else done(count);
          };
          requestAnimationFrame(frame);
        }),
      seconds,
    );
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const before = await metrics(devtools);
  const count = await frames();
  const after = await metrics(devtools);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return ((after.ScriptDuration! - before.ScriptDuration!) * 1000) / count;
}

async function memory(devtools: CDPSession): Promise<string> {
  await devtools.send('HeapProfiler.collectGarbage');
  const { JSHeapUsedSize, Nodes, JSEventListeners } = await metrics(devtools);
  return `${number(JSHeapUsedSize! / 1e6, 1)} MB, ${Nodes} elements, ${JSEventListeners} listeners`;
}

export async function bench(hands: number): Promise<void> {
  const rules = benchRules();
  print('hands classified per second', number(rules.handsPerSecond));
  print('hint lists of 20 cards per second', number(rules.hintListsPerSecond));

  const server = await start({ port: 0, drive: true });
  const address = `http://127.0.0.1:${server.port}/`;
  const browser = await openBrowser();
  const open = async (speed = 1) => {
    const page = await browser.newPage(phone);
    await page.addInitScript(() => localStorage.setItem('agreePrivaty', 'true'));
    if (speed > 1) await hurry(page, speed);
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Performance.enable');
    await devtools.send('Network.enable');
    let bytes = 0;
    devtools.on('Network.loadingFinished', ({ encodedDataLength }) => {
      bytes += encodedDataLength;
    });
    await page.goto(address);
    await shows(page, startButton);
    return { page, devtools, bytes, time: await page.evaluate(() => performance.now()) };
  };

  const home = await open();
  print('to the home panel', `${number(home.bytes / 1000)} kB, ${number(home.time / 1000, 2)} s`);
  await home.page.waitForTimeout(1000);
  const perFrame = async () => `${number(await scriptPerFrame(home.page, home.devtools), 2)} ms`;
  print('script per frame, home panel', await perFrame());
  await playTo(home.page, 'hint');
  print('script per frame, table', await perFrame());
  await home.page.close();

  server.core.set({ speed: 10 });
  const long = await open(10);
  for (let played = 1; played <= hands; played++) {
    await playTo(long.page, 'close');
    if (played === 5 || played === hands) print(`after ${played} hands`, await memory(long.devtools));
  }
  await browser.close();
  await server.stop();
}
