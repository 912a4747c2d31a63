/*
 * Measures the game and prints one line per result: first the rules alone, then start-up, script
 * time per frame and memory in a real browser that plays against a local server. `bench` opens its
 * pages through an inner helper that turns on the performance counters before the address is
 * loaded, so `metrics` can read totals for the page at a later time. The measurements run strictly
 * one after another, and the higher server speed is set only after the frame times have been
 * taken.
 */
import type { CDPSession, Page } from 'playwright-core';
import { start } from '../server/main';
import { openBrowser, waitForNode } from './browser';
import { playUntil, speedUp } from './browserPlayer';
import { startButton } from './nodePaths';
import { benchRules } from './rulesBench';

/** Page sizes in pixels. On the tiny page, drawing takes so little time that scripts dominate the frame time. */
const viewports = { phone: { width: 360, height: 640 }, tiny: { width: 90, height: 160 } };
const format = (value: number, digits = 0) =>
  value.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });
const print = (label: string, value: string) => console.log(`${label.padEnd(40)} ${value}`);

/** The browser's performance metrics by name. Times are in seconds. */
async function metrics(browser: CDPSession): Promise<Record<string, number>> {
  const { metrics } = await browser.send('Performance.getMetrics');
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
}

/** Average script time per frame in milliseconds, on a processor that is slowed down by a factor of four. */
async function scriptPerFrame(page: Page, devtools: CDPSession, seconds = 5): Promise<number> {
  // The function runs inside the page, so `seconds` has to be passed as an argument. The frame
  // that passes the end is still counted.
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
  // `ScriptDuration` is a running total, so only the difference between two readings belongs to
  // the counted frames. For example, 1.2 s before and 1.8 s after 300 frames give 0.6 * 1000 / 300
  // = 2 ms per frame.
  const before = await metrics(devtools);
  const count = await frames();
  const after = await metrics(devtools);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return ((after.ScriptDuration! - before.ScriptDuration!) * 1000) / count;
}

async function memory(devtools: CDPSession): Promise<string> {
  // Without this, the heap size would include garbage and depend on when the last collection ran.
  await devtools.send('HeapProfiler.collectGarbage');
  const { JSHeapUsedSize, Nodes, JSEventListeners } = await metrics(devtools);
  return `${format(JSHeapUsedSize! / 1e6, 1)} MB, ${Nodes} elements, ${JSEventListeners} listeners`;
}

export async function bench(rounds: number): Promise<void> {
  const rules = benchRules();
  print('plays classified per second', format(rules.playsPerSecond));
  print('hint lists of 20 cards per second', format(rules.hintListsPerSecond));

  // With port 0, the system picks a free port, which is then read from `server.port`.
  const server = await start({ port: 0, drive: true });
  const address = `http://127.0.0.1:${server.port}/`;
  const browser = await openBrowser();
  const open = async (viewport: keyof typeof viewports, speed = 1) => {
    const page = await browser.newPage({ viewport: viewports[viewport], hasTouch: true });
    await page.addInitScript(() => localStorage.setItem('agreePrivaty', 'true'));
    if (speed > 1) await speedUp(page, speed);
    const devtools = await page.context().newCDPSession(page);
    // Measures CPU time, so that other programs don't influence the result.
    await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
    await devtools.send('Network.enable');
    let bytes = 0;
    devtools.on('Network.loadingFinished', ({ encodedDataLength }) => {
      bytes += encodedDataLength;
    });
    await page.goto(address);
    await waitForNode(page, startButton);
    // `bytes` is returned as a plain number, so requests that finish later no longer count.
    return { page, devtools, bytes, time: await page.evaluate(() => performance.now()) };
  };

  const times: number[] = [];
  let size = 0;
  // `browser.newPage` creates a new context each time, so no round profits from the cache of an
  // earlier one.
  for (let i = 0; i < 5; i++) {
    const { page, bytes, time } = await open('phone');
    await page.close();
    times.push(time);
    size = bytes;
  }
  print(
    'start-up to the home panel, best of five',
    `${format(size / 1000)} kB, ${format(Math.min(...times) / 1000, 2)} s`,
  );

  const { page, devtools } = await open('tiny');
  await page.waitForTimeout(3000);
  const perFrame = async () => `${format(await scriptPerFrame(page, devtools), 2)} ms`;
  print('script per frame, home panel', await perFrame());
  // Returns right after the tap on the start button, so the next five seconds cover the deal, and
  // the five after that a table at rest.
  await playUntil(page, 'start');
  print('script per frame, cards being dealt', await perFrame());
  print('script per frame, full table', await perFrame());
  await page.close();

  server.core.set({ speed: 20 });
  const long = await open('tiny', 20);
  for (let played = 1; played <= rounds; played++) {
    await playUntil(long.page, 'close');
    // With five rounds or fewer, only one line is printed. Otherwise, the two lines show whether
    // memory grows.
    if (played === 5 || played === rounds) print(`after ${played} rounds`, await memory(long.devtools));
  }
  await browser.close();
  await server.stop();
}
