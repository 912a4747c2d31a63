import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { type Browser, type ConsoleMessage, chromium as launcher, type Page } from 'playwright-core';
import sharp from 'sharp';

declare global {
  interface Window {
    /** There when the settings of the server, or the page itself, open the engine to tests. */
    engineDrive: typeof import('../src/engine/drive');
  }
}

/** Only ends what hangs: a busy machine may take its time. In milliseconds. */
const TIMEOUT = 100_000;

/** On Linux the browser comes packed with the packages; elsewhere the installed Chrome serves, or CHROME_PATH. */
const packed = process.platform === 'linux' && !process.env.CHROME_PATH;
const folder = resolve('node_modules/.cache/browser');

/** Unpacks the browser, once for all tests. It lasts until the packages are installed anew. */
export function setup(): void {
  if (!packed || existsSync(folder)) return;
  // Put in its place when complete: this may be interrupted.
  const draft = `${folder}-${process.pid}`;
  mkdirSync(draft, { recursive: true });
  const unpack = "import browser from '@sparticuz/chromium'; await browser.executablePath()";
  execFileSync(process.execPath, ['--input-type=module', '-e', unpack], {
    env: { ...process.env, TMPDIR: draft },
  });
  renameSync(draft, folder);
}

export async function openBrowser(): Promise<Browser> {
  setup();
  if (!packed) return launcher.launch({ channel: 'chrome', executablePath: process.env.CHROME_PATH });
  // Draws without a graphics card.
  const args = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'];
  return launcher.launch({ executablePath: join(folder, 'chromium'), args, timeout: TIMEOUT });
}

/** A page in which one pixel is one design unit, with every error that it reports. */
export async function openPage(
  browser: Browser,
  url: string,
  height = 1920,
  prepare?: (page: Page) => Promise<void>,
): Promise<{ page: Page; errors: string[] }> {
  const page = await browser.newPage({ viewport: { width: 1080, height }, hasTouch: true });
  page.setDefaultTimeout(TIMEOUT);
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
