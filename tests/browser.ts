import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { type Browser, type ConsoleMessage, chromium as launcher, type Page } from 'playwright-core';
import sharp from 'sharp';

declare global {
  interface Window {
    /** Available if the server's settings, or the page itself, expose the engine to tests. */
    engineDrive: typeof import('../src/engine/drive');
  }
}

/** In milliseconds. Long enough for a busy machine; it only ends tests that hang. */
const TIMEOUT = 100_000;

/**
 * On Linux an npm package contains the browser. Elsewhere the tests use CHROME_PATH or the installed Chrome.
 */
const isPackaged = process.platform === 'linux' && !process.env.CHROME_PATH;
const folder = resolve('node_modules/.cache/browser');

/** Unpacks the browser once. It is kept until the npm packages are reinstalled. */
export function setup(): void {
  if (!isPackaged || existsSync(folder)) return;
  // Moved to its final folder when complete, since unpacking may be interrupted.
  const temporary = `${folder}-${process.pid}`;
  mkdirSync(temporary, { recursive: true });
  const unpack = "import browser from '@sparticuz/chromium'; await browser.executablePath()";
  execFileSync(process.execPath, ['--input-type=module', '-e', unpack], {
    env: { ...process.env, TMPDIR: temporary },
  });
  renameSync(temporary, folder);
}

export async function openBrowser(): Promise<Browser> {
  setup();
  if (!isPackaged) return launcher.launch({ channel: 'chrome', executablePath: process.env.CHROME_PATH });
  // Renders in software, without a graphics card.
  const args = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'];
  return launcher.launch({ executablePath: join(folder, 'chromium'), args, timeout: TIMEOUT });
}

/** Opens a page at a scale of one pixel per design unit, and collects the errors that it reports. */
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

/** Waits until a node is shown. */
export async function waitForNode(page: Page, path: string): Promise<void> {
  await page.waitForFunction(path => {
    try {
      return window.engineDrive.shown(path);
    } catch {
      return false; // the engine or the scene is not loaded yet
    }
  }, path);
}

/** Taps a node once it is shown and has stopped moving: its centre, or a point in its own coordinates. */
export async function tap(page: Page, path: string, at?: { x: number; y: number }): Promise<void> {
  await waitForNode(page, path);
  const { x, y } = await page.evaluate(
    async ([path, at]) => {
      const position = () => window.engineDrive.pagePoint(path, at);
      const frame = () => new Promise(requestAnimationFrame);
      for (let last = position(); ; ) {
        for (let i = 0; i < 3; i++) await frame();
        const now = position();
        if (now.x === last.x && now.y === last.y) return now;
        last = now;
      }
    },
    [path, at] as const,
  );
  await page.touchscreen.tap(x, y);
}

/** Takes a screenshot and returns a function for the colour of a pixel, such as "#ff0000". */
export async function readPixels(page: Page): Promise<(x: number, y: number) => string> {
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return (x, y) => `#${data.subarray((y * info.width + x) * 3).toString('hex', 0, 3)}`;
}
