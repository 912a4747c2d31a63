import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, renameSync, rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { type Browser, type ConsoleMessage, chromium as launcher, type Page } from 'playwright-core';
import sharp from 'sharp';

declare global {
  interface Window {
    /** Finds and taps nodes. The game provides this object if `drive` is on in the settings. */
    engineDrive: typeof import('../src/engine/drive');
  }
}

/** Timeout for browser operations, in milliseconds. It only has to end tests that hang, so it can be long. */
const TIMEOUT = 300_000;

/**
 * Whether the tests use the browser from an npm package, which exists for Linux only. Otherwise they use the
 * browser at CHROME_PATH, or the installed Chrome.
 */
const isPackaged = process.platform === 'linux' && !process.env.CHROME_PATH;
const folder = resolve('node_modules/.cache/browser');

/** Unpacks the browser in the first test run after the npm packages were installed. */
export function setup(): void {
  if (!isPackaged || existsSync(folder)) return;
  // Unpacks to a temporary folder first, so that `folder` never contains an incomplete browser.
  const temporary = `${folder}-${process.pid}`;
  mkdirSync(temporary, { recursive: true });
  const unpack = "import browser from '@sparticuz/chromium'; await browser.executablePath()";
  execFileSync(process.execPath, ['--input-type=module', '-e', unpack], {
    env: { ...process.env, TMPDIR: temporary },
  });
  if (existsSync(folder))
    rmSync(temporary, { recursive: true }); // another test run has been faster
  else renameSync(temporary, folder);
}

export async function openBrowser(): Promise<Browser> {
  setup();
  const packaged = {
    executablePath: join(folder, 'chromium'),
    // With these options, the browser renders in software and needs no graphics card.
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  };
  const installed = { channel: 'chrome', executablePath: process.env.CHROME_PATH };
  const browser = await launcher.launch({ ...(isPackaged ? packaged : installed), timeout: TIMEOUT });
  browser.on('context', context => context.setDefaultTimeout(TIMEOUT));
  return browser;
}

/** Opens a page and collects its errors. The page is 1080 pixels wide, so one pixel is one layout unit. */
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

export async function waitForNode(page: Page, path: string): Promise<void> {
  const appears = page.waitForFunction(path => {
    try {
      return window.engineDrive.shown(path);
    } catch {
      return false; // the engine or the scene is not loaded yet
    }
  }, path);
  await appears.catch(cause => {
    throw new Error(`waited for ${path}`, { cause });
  });
}

/**
 * Waits until a node is visible, reacts to touches and no longer moves, then taps its centre. `at` selects another
 * point, in the node's own coordinates.
 */
export async function tap(page: Page, path: string, at?: { x: number; y: number }): Promise<void> {
  await waitForNode(page, path);
  const { x, y } = await page.evaluate(
    async ([path, at]) => {
      const position = () => window.engineDrive.pagePoint(path, at);
      const frame = () => new Promise(requestAnimationFrame);
      for (let last = position(); ; ) {
        for (let i = 0; i < 3; i++) await frame();
        const now = position();
        if (now.x === last.x && now.y === last.y && window.engineDrive.reacts(path)) return now;
        last = now;
      }
    },
    [path, at] as const,
  );
  await page.touchscreen.tap(x, y);
}

/** Takes a screenshot. Returns a function that reads the colour of a pixel as a string such as "#ff0000". */
export async function readPixels(page: Page): Promise<(x: number, y: number) => string> {
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return (x, y) => `#${data.subarray((y * info.width + x) * 3).toString('hex', 0, 3)}`;
}
