import chromium from '@sparticuz/chromium';
import { type Browser, type ConsoleMessage, chromium as launcher, type Page } from 'playwright-core';
import sharp from 'sharp';

declare global {
  interface Window {
    /** There when the settings of the server, or the page itself, open the engine to tests. */
    engineDrive: typeof import('../src/engine/drive');
  }
}

// In one process, as the package has it, the browser ends with its first page.
const args = chromium.args.filter(
  arg => !['--single-process', '--in-process-gpu', '--no-zygote'].includes(arg),
);

/** On Linux the browser comes with the packages; elsewhere the installed Chrome serves, or CHROME_PATH. */
export async function openBrowser(): Promise<Browser> {
  if (process.platform !== 'linux' || process.env.CHROME_PATH) {
    return launcher.launch({ channel: 'chrome', executablePath: process.env.CHROME_PATH });
  }
  return launcher.launch({ executablePath: await chromium.executablePath(), args });
}

/** A page in which one pixel is one design unit, with every error that it reports. */
export async function openPage(
  browser: Browser,
  url: string,
  height = 1920,
  prepare?: (page: Page) => Promise<void>,
): Promise<{ page: Page; errors: string[] }> {
  const page = await browser.newPage({ viewport: { width: 1080, height }, hasTouch: true });
  const errors: string[] = [];
  page.on('pageerror', error => errors.push(String(error.stack)));
  page.on('console', (message: ConsoleMessage) => message.type() === 'error' && errors.push(message.text()));
  await prepare?.(page);
  await page.goto(url);
  return { page, errors };
}

/** Resolves once a node shows. */
export async function shows(page: Page, path: string): Promise<void> {
  await page.waitForFunction(path => {
    try {
      return window.engineDrive.shown(path);
    } catch {
      return false; // neither the engine nor the scene is there
    }
  }, path);
}

/** Touches a node once it shows and stands still: its middle, or a point in its own units. */
export async function tap(page: Page, path: string, at?: { x: number; y: number }): Promise<void> {
  await shows(page, path);
  const { x, y } = await page.evaluate(
    async ([path, at]) => {
      const place = () => window.engineDrive.pagePoint(path, at);
      const frame = () => new Promise(requestAnimationFrame);
      for (let last = place(); ; ) {
        for (let i = 0; i < 3; i++) await frame();
        const now = place();
        if (now.x === last.x && now.y === last.y) return now;
        last = now;
      }
    },
    [path, at] as const,
  );
  await page.touchscreen.tap(x, y);
}

/** What the page shows now: the colour at a point, "#rrggbb", counted from the upper left corner. */
export async function look(page: Page): Promise<(x: number, y: number) => string> {
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return (x, y) => `#${data.subarray((y * info.width + x) * 3).toString('hex', 0, 3)}`;
}
