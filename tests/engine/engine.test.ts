import type { Page } from 'playwright-core';
import { build, type PreviewServer, preview } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { look, openBrowser, openPage } from '../browser';

const [red, green, blue, yellow, felt] = ['#ff0000', '#00ff00', '#0000ff', '#ffff00', '#0a3d33'];
const outDir = `${process.cwd()}/dist/engine`;

let browser: Awaited<ReturnType<typeof openBrowser>>;
let server: PreviewServer;
let page: Page;
let errors: string[];

beforeAll(async () => {
  const root = import.meta.dirname;
  const configFile = `${process.cwd()}/vite.config.ts`;
  await build({
    configFile,
    root,
    mode: 'production',
    logLevel: 'warn',
    build: { outDir, emptyOutDir: true, assetsInlineLimit: 0 },
  });
  server = await preview({ root, build: { outDir } });
  browser = await openBrowser();
  ({ page, errors } = await openPage(browser, server.resolvedUrls!.local[0]!));
  await page.waitForFunction(() => window.engine?.stage.sceneName === 'all');
  await page.waitForTimeout(300);
});

afterAll(async () => {
  await browser?.close();
  await server?.close();
  expect(errors).toEqual([]);
});

/** Presses at the first point and lifts at the last one. */
async function drag(...points: [x: number, y: number][]): Promise<void> {
  await page.mouse.move(...points[0]!);
  await page.mouse.down();
  for (const point of points) await page.mouse.move(...point, { steps: 5 });
  await page.mouse.up();
}

/** The next frame is drawn after this. */
const frames = () =>
  page.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))));

test('draws pictures, fills, masks and colours', async () => {
  const at = await look(page);
  /** Four points round the middle of a picture, clockwise from the upper left. */
  const round = (x: number, y: number, by = 60) => [
    at(x - by, y - by),
    at(x + by, y - by),
    at(x + by, y + by),
    at(x - by, y + by),
  ];
  expect({
    plain: round(140, 160),
    'three quarters from the left': [at(280, 100), at(370, 100), at(390, 100)],
    'a quarter from below': [at(480, 190), at(480, 210)],
    grey: round(740, 160),
    'a piece of a sheet, tinted': round(140, 360, 40),
    'nine pieces, three quarters of the picture not stretched': round(890, 140, 10),
    'round picture': [...round(300, 360, 24), ...round(300, 360, 32)],
    'round mask': [...round(380, 360, 24), ...round(380, 360, 32)],
    turned: [at(540, 300), at(600, 360), at(540, 420), at(480, 360)],
    'half opaque, a child over it': at(900, 320),
  }).toEqual({
    plain: [red, green, yellow, blue],
    'three quarters from the left': [red, green, felt],
    'a quarter from below': [felt, blue],
    grey: ['#4c4c4c', '#969696', '#e3e3e3', '#1c1c1c'],
    'a piece of a sheet, tinted': ['#800000', '#800000', '#800000', '#800000'],
    'nine pieces, three quarters of the picture not stretched': [red, green, yellow, blue],
    'round picture': [red, green, yellow, blue, felt, felt, felt, felt],
    'round mask': [red, green, yellow, blue, felt, felt, felt, felt],
    turned: [green, yellow, blue, red],
    'half opaque, a child over it': '#c20f0c',
  });
});

test('draws texts, and again when they change', async () => {
  const ink = async (x: number, y: number, width: number, height: number) => {
    const at = await look(page);
    const seen = new Set<string>();
    for (let i = 0; i < width; i += 2) for (let j = 0; j < height; j += 2) seen.add(at(x + i, y + j));
    return seen;
  };
  expect(await ink(90, 470, 300, 80)).toContain('#fff3dc');
  expect(await ink(480, 470, 120, 80)).toContain('#7a3b12');
  expect(await ink(190, 610, 700, 100)).toContain('#ed5d16');
  await page.evaluate(() => {
    window.engineDrive.find('Canvas/Label').get(window.engine.Label)!.text = '';
  });
  await frames();
  expect([...(await ink(90, 470, 300, 80))]).toEqual([felt]);
});

test('the picture comes back after the browser has lost it', async () => {
  const lost = await page.evaluateHandle(() => {
    const context = document.querySelector('canvas')!.getContext('webgl2')!;
    return context.getExtension('WEBGL_lose_context')!;
  });
  await lost.evaluate(context => context.loseContext());
  await frames();
  await lost.evaluate(context => context.restoreContext());
  await expect.poll(async () => (await look(page))(80, 100)).toBe(red);
});

test('a button sinks while it is pressed', async () => {
  await page.mouse.move(740, 360);
  const edge = async () => (await look(page))(740, 282);
  expect(await edge()).not.toBe(felt);
  await page.mouse.down();
  await frames();
  expect(await edge()).toBe(felt);
  await page.mouse.up();
  await frames();
  expect(await edge()).not.toBe(felt);
});

test('the innermost area that can scroll follows the finger', async () => {
  const places = () =>
    page.evaluate(() =>
      ['Canvas/Outer/Content', 'Canvas/Outer/Content/Inner/Content'].map(path =>
        Math.round(window.engineDrive.find(path).position.y),
      ),
    );
  expect(await places()).toEqual([200, 100]);
  await drag([540, 1150], [540, 1100]);
  const [outer, inner] = await places();
  expect(outer).toBe(200);
  expect(inner).toBeGreaterThan(120);
  await drag([200, 1150], [200, 1050]);
  expect((await places())[0]).toBeGreaterThan(270);
  // Nothing is drawn outside the areas.
  expect((await look(page))(540, 900)).toBe(felt);
});

test('a picture that does not come is reported once and asked for again', async () => {
  let requests = 0;
  // The first load gives up, and so does the painter at first.
  await page.route('**/late.png', route =>
    ++requests > 6 ? route.fulfill({ path: `${import.meta.dirname}/四色.png` }) : route.abort(),
  );
  await page.evaluate(async () => {
    const { assets, SceneNode, Sprite } = window.engine;
    assets.mount({ late: { atlas: 'late.png', frame: [0, 0, 40, 40], size: [100, 100] } });
    const node = new SceneNode('Late');
    window.engineDrive.find('Canvas').addChild(node);
    node.add(Sprite).picture = await assets.load('late');
  });
  await expect.poll(async () => (await look(page))(540, 960)).toBe(red);
  await page.evaluate(() => window.engineDrive.find('Canvas/Late').destroy());
  expect(errors.splice(0).filter(text => text.startsWith('Picture'))).toHaveLength(1);
});

test('types into a field of the page that follows the edit box', async () => {
  await page.touchscreen.tap(540, 790);
  await page.keyboard.type('王小明 X1');
  const typed = () =>
    page.evaluate(() => window.engineDrive.find('Canvas/Edit').get(window.engine.EditBox)!.text);
  expect(await typed()).toBe('王小明 X1');
  expect(await page.locator('input').boundingBox()).toMatchObject({ x: 240, y: 745, width: 600, height: 90 });
  await page.touchscreen.tap(540, 1800);
  expect(await page.locator('input').count()).toBe(0);
});

test('a web page survives closing and gives way to what covers it', async () => {
  const show = (path: string, active: boolean) =>
    page.evaluate(
      ([path, active]) => {
        window.engineDrive.find(path).active = active;
      },
      [path, active] as const,
    );
  const middle = async () => {
    await frames();
    return (await look(page))(540, 1610);
  };
  await show('Canvas/Web', true);
  const inner = await page.waitForEvent('framenavigated');
  await inner.waitForLoadState();
  expect(await middle()).toBe('#ff00ff');
  await inner.evaluate(() => {
    document.title = 'still here';
    parent.postMessage('service', '*');
  });
  await show('Canvas/Cover', true);
  expect(await middle()).toBe(red);
  await show('Canvas/Cover', false);
  await show('Canvas/Web', false);
  expect(await middle()).toBe(felt);
  await show('Canvas/Web', true);
  expect(await middle()).toBe('#ff00ff');
  expect(await inner.title()).toBe('still here');
  expect(await page.evaluate(() => window.heard)).toEqual(['loading', 'call']);
});

test('classes keep their names in the built page', async () => {
  expect(await page.evaluate(() => window.engine.ScrollArea.name)).toBe('ScrollArea');
});
