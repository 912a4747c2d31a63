/*
 * Tests the engine in a real browser, with a scene that is built in production mode and then
 * served from `dist/engine`. The tests share one page and one list of errors, run in order and
 * leave their changes to the scene behind, so moving a test can change what a later one finds.
 * Many of them judge the result by the colours of single pixels in a screenshot, where one pixel
 * is one layout unit unless a test chooses another page size. A test that provokes errors has to
 * take them out of `errors` with `splice(0)`, because the list must be empty at the end.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Frame, Page } from 'playwright-core';
import { build, type PreviewServer, preview } from 'vite';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { openBrowser, openPage, readPixels, tap } from '../browser';

/**
 * `felt` is the colour that shows wherever the stage draws nothing.
 */
const [red, green, blue, yellow, felt] = ['#ff0000', '#00ff00', '#0000ff', '#ffff00', '#0a3d33'];
const outDir = `${process.cwd()}/dist/engine`;

let browser: Awaited<ReturnType<typeof openBrowser>>;
let server: PreviewServer;
let page: Page;
let errors: string[];

beforeAll(async () => {
  const root = import.meta.dirname;
  const configFile = `${process.cwd()}/vite.config.ts`;
  // The output folder lies outside `root`, where Vite empties it only if told to. An inline limit
  // of 0 keeps even tiny images as separate files, so they are loaded through requests.
  await build({
    configFile,
    root,
    mode: 'production',
    logLevel: 'warn',
    build: { outDir, emptyOutDir: true, assetsInlineLimit: 0 },
  });
  server = await preview({ root, build: { outDir } });
  browser = await openBrowser();
  // The parentheses are required, because a statement that starts with a brace would be read as a
  // block.
  ({ page, errors } = await openPage(browser, server.resolvedUrls!.local[0]!));
  await page.waitForFunction(() => window.engine?.stage.sceneName === 'all');
  // A callback of `requestAnimationFrame` runs before its frame is painted. That is why
  // `nextFrame` waits for a second one: by then, the first frame is complete.
  await nextFrame();
});

afterAll(async () => {
  // If `beforeAll` fails early, these variables are still undefined. The errors are checked last,
  // so that a failed check doesn't leave the browser and the server running.
  await browser?.close();
  await server?.close();
  expect(errors).toEqual([]);
});

/** Presses at the first point and releases at the last one. */
async function drag(...points: [x: number, y: number][]): Promise<void> {
  await page.mouse.move(...points[0]!);
  await page.mouse.down();
  // The first pass stays at the starting point. Each later one sends five intermediate moves, as a
  // real drag would.
  for (const point of points) await page.mouse.move(...point, { steps: 5 });
  await page.mouse.up();
}

/** Sends the page to the background, or brings it back. */
const setHidden = (hidden: boolean) =>
  page.evaluate(hidden => {
    // This property on the document itself hides the browser's own getter. It must be
    // configurable, or the second call could not define it again.
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, hidden);

/** Waits until the next frame is drawn. */
const nextFrame = (frame: Page | Frame = page) =>
  frame.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))));

test('images, fills, masks and colours are drawn correctly', async () => {
  // All colours come from a single screenshot, so they belong to the same frame.
  const at = await readPixels(page);
  /** The colours of four points around a centre, clockwise from the upper left. */
  const around = (x: number, y: number, by = 60) => [
    at(x - by, y - by),
    at(x + by, y - by),
    at(x + by, y + by),
    at(x - by, y + by),
  ];
  // The round shapes are probed on both sides of their edge: an offset of 24 is 24 * √2 ≈ 34
  // pixels from the centre and still inside, while 32 is about 45 pixels away and outside. The
  // grey values fit weights of 0.3, 0.59 and 0.11 for red, green and blue: yellow gives 0.89 * 255
  // ≈ 227, which is e3.
  expect({
    plain: around(140, 160),
    'filled to three quarters from the left': [at(280, 100), at(370, 100), at(390, 100)],
    'filled to a quarter from the bottom': [at(480, 190), at(480, 210)],
    grey: around(740, 160),
    'tinted image from an atlas': around(140, 360, 40),
    'nine-slice image with wide borders': around(890, 140, 10),
    'round image': [...around(300, 360, 24), ...around(300, 360, 32)],
    'round mask': [...around(380, 360, 24), ...around(380, 360, 32)],
    'turned and tinted': [at(540, 300), at(600, 360), at(540, 420), at(480, 360)],
    'half transparent, with a child on top': at(900, 320),
    'hidden, but still fading out': around(140, 1840, 20),
    'scroll area, and another one inside it': [at(300, 1100), at(500, 1100)],
  }).toEqual({
    plain: [red, green, yellow, blue],
    'filled to three quarters from the left': [red, green, felt],
    'filled to a quarter from the bottom': [felt, blue],
    grey: ['#4c4c4c', '#969696', '#e3e3e3', '#1c1c1c'],
    'tinted image from an atlas': ['#800000', '#800000', '#800000', '#800000'],
    'nine-slice image with wide borders': [red, green, yellow, blue],
    'round image': [red, green, yellow, blue, felt, felt, felt, felt],
    'round mask': [red, green, yellow, blue, felt, felt, felt, felt],
    'turned and tinted': ['#008000', '#c08000', '#000040', '#c00000'],
    'half transparent, with a child on top': '#c20f0c',
    'hidden, but still fading out': [red, green, yellow, blue],
    'scroll area, and another one inside it': [red, '#800000'],
  });
});

test('draws text, and draws it again after a change', async () => {
  const coloursIn = async (x: number, y: number, width: number, height: number) => {
    const at = await readPixels(page);
    const seen = new Set<string>();
    // Looks at every second pixel in both directions, which is 150 * 40 = 6000 points for an area
    // of 300 by 80. Smoothed edges add many mixed colours, so the checks below only ask whether
    // the pure text colour occurs.
    for (let i = 0; i < width; i += 2) for (let j = 0; j < height; j += 2) seen.add(at(x + i, y + j));
    return seen;
  };
  expect(await coloursIn(90, 470, 300, 80)).toContain('#fff3dc');
  expect(await coloursIn(480, 470, 120, 80)).toContain('#7a3b12');
  expect(await coloursIn(190, 610, 700, 100)).toContain('#ed5d16');
  await page.evaluate(() => {
    window.engineDrive.find('Canvas/Label').get(window.engine.Label)!.text = '';
  });
  await nextFrame();
  // Not a single sampled point may keep a trace of the old text.
  expect([...(await coloursIn(90, 470, 300, 80))]).toEqual([felt]);

  // Fill the texture that all texts share. It is then cleared, and the remaining texts are drawn again.
  await page.evaluate(() => {
    // The texts run from 10000000 to 10000019. As they all differ, one drawn text cannot serve
    // several labels.
    const nodes = Array.from({ length: 20 }, (_, i) => {
      const node = new window.engine.SceneNode();
      window.engineDrive.find('Canvas').addChild(node);
      Object.assign(node.add(window.engine.Label), { fontSize: 200, text: `${10_000_000 + i}` });
      return node;
    });
    // Draws at once, while the labels still exist. If the test waited for the browser's next frame
    // instead, they would already be destroyed and would never reach the texture.
    window.engine.stage.frame(0);
    for (const node of nodes) node.destroy();
  });
  await nextFrame();
  expect(await coloursIn(480, 470, 120, 80)).toContain('#7a3b12');
});

test('rendering resumes after the graphics context is lost, even if it cannot be replaced at once', async () => {
  const allow = await page.evaluateHandle(() => {
    const canvas = document.querySelector('canvas')!;
    // The existing context has to be fetched before `getContext` is replaced below. The browser
    // reports the loss in a later task, so the replacement is already in place when the engine
    // hears of it.
    canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!.loseContext();
    const { getContext } = HTMLCanvasElement.prototype;
    HTMLCanvasElement.prototype.getContext = () => null;
    // `evaluateHandle` keeps this function alive in the page, so that the test can decide when a
    // new context becomes available.
    return () => {
      HTMLCanvasElement.prototype.getContext = getContext;
    };
  });
  await page.waitForFunction(() => window.outages.length > 0);
  await allow.evaluate(allow => allow());
  await expect.poll(async () => (await readPixels(page))(80, 100)).toBe(red);
  // Exactly one outage was reported, first its start and then its end.
  expect(await page.evaluate(() => window.outages)).toEqual([true, false]);
  expect(errors.splice(0)).toEqual([expect.stringContaining('WebGL is not available')]);
});

test('the stage is drawn again when the game returns from the background', async () => {
  const topLeft = async () => (await readPixels(page))(80, 100);
  // Clears the canvas behind the engine's back, so the engine has no reason of its own to draw
  // again.
  await page.evaluate(() => {
    const context = document.querySelector('canvas')!.getContext('webgl2')!;
    context.clear(context.COLOR_BUFFER_BIT);
  });
  // If the engine redrew an unchanged stage by itself, this would fail, and the check after the
  // return would prove nothing.
  expect(await topLeft()).toBe(felt);
  await setHidden(true);
  await setHidden(false);
  await nextFrame();
  expect(await topLeft()).toBe(red);
});

test('a button moves down while it is pressed', async () => {
  await page.mouse.move(740, 360);
  // This point lies 78 pixels above the centre of the button, just inside its upper edge. When the
  // button moves down, the background appears here. The next test uses the same point to tell
  // whether the button is pressed.
  const edge = async () => (await readPixels(page))(740, 282);
  expect(await edge()).not.toBe(felt);
  await page.mouse.down();
  await nextFrame();
  expect(await edge()).toBe(felt);
  await page.mouse.up();
  await nextFrame();
  expect(await edge()).not.toBe(felt);
});

test('a button can be pressed while another finger rests on the screen', async () => {
  // Playwright's `touchscreen` can only tap. Holding one finger down while another one moves in
  // needs the browser's own protocol.
  const devtools = await page.context().newCDPSession(page);
  const [thumb, finger] = [
    { id: 1, x: 540, y: 1800 },
    { id: 2, x: 740, y: 360 },
  ];
  const send = async (type: 'touchStart' | 'touchEnd', point: typeof thumb) => {
    await devtools.send('Input.dispatchTouchEvent', { type, touchPoints: [point] });
    await nextFrame();
  };
  const isPressed = async () => (await readPixels(page))(740, 282) === felt;

  // The browser never reports the end of this touch on the button.
  await page.evaluate(({ x, y }) => {
    // No `pointerup` follows this event, so the engine is left with a press that nobody ends.
    const options = { pointerId: 1, clientX: x, clientY: y, bubbles: true };
    document.querySelector('canvas')!.dispatchEvent(new PointerEvent('pointerdown', options));
  }, finger);
  await nextFrame();
  expect(await isPressed()).toBe(true);
  // A new touch elsewhere has to end the stale press. Only then can the same button be pressed by
  // the second finger while the thumb stays down.
  await send('touchStart', thumb);
  expect(await isPressed()).toBe(false);
  await send('touchStart', finger);
  expect(await isPressed()).toBe(true);
  await send('touchEnd', finger);
  expect(await isPressed()).toBe(false);
  await send('touchEnd', thumb);
});

test('the stage is drawn even if the page had no size at first or for a moment', async () => {
  const outer = await browser.newPage({ viewport: { width: 540, height: 960 }, deviceScaleFactor: 3 });
  const style = 'position: fixed; inset: 0; border: 0;';
  // The relative address "." leads from `outer` back to the game page, so the game runs inside a
  // frame whose size the test controls.
  const body = `<iframe src="." style="${style} width: 0"></iframe>`;
  await outer.route('**/outer', route => route.fulfill({ contentType: 'text/html', body }));
  await outer.goto(`${page.url()}outer`);
  // Index 0 is the main frame, and index 1 is the embedded one.
  const inner = outer.frames()[1]!;
  await inner.waitForFunction(() => window.engine?.stage.sceneName === 'all');
  // Each round first takes away the width, the height or both, and then restores the full size.
  // The game has to recover every time.
  for (const small of ['width: 0; height: 0', 'width: 540px; height: 0', 'width: 0; height: 960px']) {
    for (const size of [small, 'width: 540px; height: 960px']) {
      await outer.locator('iframe').evaluate((frame, all) => frame.setAttribute('style', all), style + size);
      await nextFrame(inner);
    }
    // The frame is 540 CSS pixels wide for 1080 layout units, and each CSS pixel is 3 screen
    // pixels, so one unit is 1.5 pixels. The point is therefore (80, 100) in the layout, the red
    // corner used in other tests.
    await expect.poll(async () => (await readPixels(outer))(120, 150)).toBe(red);
  }
  // The screen is 1620 pixels wide, but the images are not sharp enough for that.
  expect(await inner.evaluate(() => document.querySelector('canvas')!.width)).toBe(1080);
  await outer.close();
});

test('a drag scrolls the innermost scroll area', async () => {
  const places = () =>
    page.evaluate(() =>
      ['Canvas/Outer/Content', 'Canvas/Outer/Content/Inner/Content'].map(path =>
        Math.round(window.engineDrive.find(path).position.y),
      ),
    );
  expect(await places()).toEqual([200, 100]);
  // Starts on the inner area. Following the pointer all the way would move its content from 100 to
  // 150, while the outer content must not move at all.
  await drag([540, 1150], [540, 1100]);
  const [outer, inner] = await places();
  expect(outer).toBe(200);
  expect(inner).toBeGreaterThan(120);
  // Starts to the left of the inner area, so now the outer content moves, from 200 towards 300.
  await drag([200, 1150], [200, 1050]);
  expect((await places())[0]).toBeGreaterThan(270);
  // Each scroll area clips its content.
  expect((await readPixels(page))(540, 900)).toBe(felt);
});

test('if an image fails to load, the game reports one error and keeps trying', async () => {
  let requests = 0;
  // The first six requests fail: three by `assets.load`, then three by the painter.
  await page.route('**/late.png', route =>
    ++requests > 6 ? route.fulfill({ path: `${import.meta.dirname}/四色.png` }) : route.abort(),
  );
  await page.evaluate(async () => {
    const { assets, SceneNode, Sprite } = window.engine;
    // Cuts 40 by 40 pixels out of the image file and shows them at a size of 100 by 100.
    assets.mount({ late: { atlas: 'late.png', frame: [0, 0, 40, 40], size: [100, 100] } });
    const node = new SceneNode('Late');
    window.engineDrive.find('Canvas').addChild(node);
    node.add(Sprite).picture = await assets.load('late');
  });
  // The new node has no position of its own, so it appears in the middle of the screen, at (540,
  // 960).
  await expect.poll(async () => (await readPixels(page))(540, 960)).toBe(red);
  await page.evaluate(() => window.engineDrive.find('Canvas/Late').destroy());
  // The browser also logs an error for each failed request, and `openPage` collects those too. The
  // filter leaves only the game's own message.
  expect(errors.splice(0).filter(text => text.startsWith('Image'))).toHaveLength(1);
});

test('a touch starts the sound, and another touch restarts it after a phone call', async () => {
  for (const _ of ['first touch', 'after a phone call']) {
    // Stands for both situations, a sound that is not running yet and one that was interrupted.
    // The context may not exist before the first touch, hence the `?.`.
    await page.evaluate(() => window.audio.context?.suspend());
    await page.touchscreen.tap(540, 1800);
    await page.waitForFunction(() => window.audio.context?.state === 'running');
  }
});

test('the player can type text into an edit box, and add to it later', async () => {
  // The second round opens the box again and must append to the existing text, not replace it. The
  // space at its start has to survive as well.
  for (const text of ['王小明', ' X1']) {
    await page.touchscreen.tap(540, 790);
    // Otherwise, the player would see the text twice.
    expect(await page.evaluate(() => window.engineDrive.shown('Canvas/Edit/Text'))).toBe(false);
    await page.keyboard.type(text);
    // A touch outside the box ends the input. The HTML element exists only while the player types.
    await page.touchscreen.tap(540, 1800);
    expect(await page.locator('input').count()).toBe(0);
  }
  const typed = () => window.engineDrive.find('Canvas/Edit').get(window.engine.EditBox)!.text;
  expect(await page.evaluate(typed)).toBe('王小明 X1');
});

// The last two columns are the empty margin at the left and the upper edge of the edit box, both
// in page pixels. On the tablet, the height limits the game: 1920 units fit into 960 pixels, so it
// is 540 pixels wide and leaves 90 on each side. On the tall phone, there are 2400 units of
// height, so the box lies 240 units lower: (745 + 240) / 2 = 492.5.
test.each([
  ['a tablet', 720, 960, 90, 372.5],
  ['a tall phone', 540, 1200, 0, 492.5],
  ['a 9:16 phone', 1080, 1920, 0, 745],
])('on %s, the game fits the screen and reacts where it is touched', async (_, width, height, left, top) => {
  // Page pixels per layout unit: (720 - 180) / 1080 = 0.5 on the tablet.
  const scale = (width - 2 * left) / 1080;
  await tap(page, 'Canvas/Edit');
  const before = await page.locator('input').boundingBox();
  // While the player types, the on-screen keyboard changes the size of the page, but not that of the game.
  await page.setViewportSize({ width, height });
  await nextFrame();
  expect(await page.locator('input').boundingBox()).toEqual(before);
  // Ends the input, so the game may now adapt to the new size. The corners are polled because this
  // can take a few frames.
  await page.keyboard.press('Enter');
  const corners = async () => {
    const at = await readPixels(page);
    // Two opposite corners of the four-coloured image, which keeps its distance from the top of
    // the screen on all three devices.
    return [at(left + 64 * scale, 84 * scale), at(left + 216 * scale, 236 * scale)];
  };
  await expect.poll(corners).toEqual([red, yellow]);
  await page.touchscreen.tap(left + 540 * scale, top + 45 * scale);
  // The box is centred: 240 + 600 + 240 = 1080 units. The HTML input has to cover it exactly.
  const box = { x: left + 240 * scale, y: top, width: 600 * scale, height: 90 * scale };
  expect(await page.locator('input').boundingBox()).toEqual(box);
  await page.keyboard.press('Enter');
});

test('an embedded web page keeps its state while it is hidden or covered', async () => {
  const show = (path: string, active: boolean) =>
    page.evaluate(
      ([path, active]) => {
        window.engineDrive.find(path).active = active;
      },
      [path, active] as const,
    );
  const middle = async () => {
    await nextFrame();
    return (await readPixels(page))(540, 1610);
  };
  await show('Canvas/Web', true);
  const inner = await page.waitForEvent('framenavigated');
  await inner.waitForLoadState();
  expect(await middle()).toBe('#ff00ff');
  await page.evaluate(() => postMessage('service', '*')); // only counts if it comes from the embedded page
  await inner.evaluate(() => {
    // A reload would reset the title, so it shows later whether the page has survived.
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
  // One "call" means that the message from the game's own window was ignored. One "loading" means
  // that showing the page again did not load it again.
  expect(await page.evaluate(() => window.webViewCalls)).toEqual(['loading', 'call']);
});

test('an embedded web page can use its own storage, but not the storage of the game', async () => {
  const own = `${page.url()}inner.html`;
  const redirects: Record<string, string> = { '/attack': own };
  // Answers every path with the same text, but sends paths in `redirects` elsewhere. The table is
  // read at each request, so an entry can be added once the port is known.
  const host = createServer((request, response) => {
    const location = redirects[request.url!];
    if (location) response.writeHead(302, { location });
    response.end('terms');
  });
  await new Promise<void>(done => host.listen(0, done));
  onTestFinished(() => void host.close());
  const { port } = host.address() as AddressInfo;
  // Both addresses reach the same server, but the browser treats them as two origins.
  const [first, second] = [`http://127.0.0.1:${port}`, `http://localhost:${port}`];
  redirects['/moved'] = `${second}/terms`;
  /** Opens an address, which may redirect to `target`. Returns the origin of the page that has loaded. */
  const open = async (address: string, target = address) => {
    // The wait begins before the address is set, so that the event cannot be missed. The condition
    // skips navigations to other addresses.
    const arrival = page.waitForEvent('framenavigated', frame => frame.url() === target);
    await page.evaluate(address => {
      window.engineDrive.find('Canvas/Web').get(window.engine.WebView)!.url = address;
    }, address);
    return (await arrival).evaluate(() => self.origin);
  };
  // Pages from other hosts keep their real origin and thus their storage, even after a redirect to
  // another host. A page from the game's own address gets the opaque origin "null", which shares
  // no storage with the game.
  expect(await open(`${first}/terms`)).toBe(first);
  expect(await open(`${first}/moved`, `${second}/terms`)).toBe(second);
  expect(await open(`${first}/attack`, own)).toBe('null');
  expect(errors.splice(0)).toEqual(Array(2).fill(expect.stringContaining('Content Security Policy')));
});

test('the `WebView` component reports a malformed URL as an error', async () => {
  await page.evaluate(() => {
    // Empties the array in place, because the page goes on adding to this same object.
    window.webViewCalls.length = 0;
    window.engineDrive.find('Canvas/Web').get(window.engine.WebView)!.url = 'http://';
  });
  await page.waitForFunction(() => window.webViewCalls.join() === 'loading,error');
  expect(errors.splice(0)).toEqual(['Not a web address: http://']);
});

test('the `WebView` component reports a page that does not arrive, but not a missing picture', async () => {
  // Only `/terms` gets an answer. Requests for `silent` stay open without a response, both as a
  // page and as the picture inside `/terms`.
  const host = createServer((request, response) => {
    if (request.url === '/terms') response.setHeader('content-type', 'text/html').end('<img src="silent">');
  });
  await new Promise<void>(done => host.listen(0, done));
  onTestFinished(() => void host.close());
  /** Opens a page, and returns the events until its time limit has passed. */
  const open = (path: string, timeout: number) =>
    page.evaluate(
      async ([url, timeout]) => {
        window.webViewCalls.length = 0;
        // `timeout` is assigned before `url`, so the limit is already set when the new address
        // starts to load.
        Object.assign(window.engineDrive.find('Canvas/Web').get(window.engine.WebView)!, { timeout, url });
        // Waits half a second beyond the limit, so 600 ms for a limit of 0.1 s, to catch an event
        // that comes late or should not come at all.
        await new Promise(done => setTimeout(done, timeout * 1000 + 500));
        return window.webViewCalls;
      },
      [`http://127.0.0.1:${(host.address() as AddressInfo).port}/${path}`, timeout] as const,
    );
  expect(await open('silent', 0.1)).toEqual(['loading', 'error']);
  expect(await open('terms', 3)).toEqual(['loading']);
});

test('the build keeps the names of classes', async () => {
  // Minifiers may shorten class names, which would change `name` at run time. The scene was built
  // in production mode, so this shows what players would get.
  expect(await page.evaluate(() => window.engine.ScrollArea.name)).toBe('ScrollArea');
});
