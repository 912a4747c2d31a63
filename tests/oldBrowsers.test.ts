/*
 * Checks the built client against the oldest supported browser, and the notice that appears when
 * the game cannot start. The scripts are first parsed and searched for newer functions, then run
 * in a current browser from which some functions have been removed. The other tests lose or delay
 * requests and look at what the player sees. Each test that needs a browser opens its own, and
 * files come from a real server, from routes into `dist/client`, or from a small HTTP host.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page, Route } from 'playwright-core';
import { parseSync, Visitor } from 'vite';
import { expect, test } from 'vitest';
import { start } from '../server/main';
import { openBrowser, openPage, tap, waitForNode } from './browser';

// The game supports Chrome 85 and later. In older browsers it asks the player to update.

/** Functions that Chrome 85 lacks and that src/engine/polyfills.ts does not add. */
const unsupported = {
  methods: ['findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'randomUUID'],
  statics: [
    ...['AbortSignal.any', 'Array.fromAsync', 'Object.groupBy', 'Map.groupBy', 'Promise.try'],
    ...['Promise.withResolvers', 'Response.json', 'URL.canParse', 'URL.parse'],
  ],
  functions: ['structuredClone', 'reportError'],
};

test('the built scripts only use functions and syntax that Chrome 85 supports', () => {
  const folder = 'dist/client/assets';
  const scripts = readdirSync(folder).filter(name => name.endsWith('.js'));
  const found: string[] = [];
  const visitor = new Visitor({
    // The parser accepts newer syntax without complaint, so class static blocks have to be
    // reported here.
    StaticBlock: () => found.push('static {}'),
    // Looks at calls and goes by names alone: `list.findLast(f)` is reported whatever `list` is,
    // while `Object.groupBy(…)` needs the right owner too. Merely mentioning a function, as in a
    // check whether it exists, is not reported.
    CallExpression({ callee }) {
      if (callee.type === 'Identifier' && unsupported.functions.includes(callee.name))
        found.push(callee.name);
      if (callee.type !== 'MemberExpression' || callee.property.type !== 'Identifier') return;
      const { name } = callee.property;
      // An owner that is not a plain name becomes an empty string: `a.b.parse()` gives `.parse`,
      // which is not in the list.
      const owner = callee.object.type === 'Identifier' ? callee.object.name : '';
      if (unsupported.methods.includes(name)) found.push(name);
      if (unsupported.statics.includes(`${owner}.${name}`)) found.push(`${owner}.${name}`);
    },
  });
  for (const name of scripts)
    visitor.visit(parseSync(name, readFileSync(`${folder}/${name}`, 'utf8')).program);
  // Without this, an empty folder would pass, as nothing would be found in it.
  expect(scripts.length).toBeGreaterThan(0);
  expect(found).toEqual([]);
});

test('the game runs without errors in a browser that lacks newer functions and AVIF', async () => {
  const server = await start({ port: 0, drive: true });
  const browser = await openBrowser();
  const { page, errors } = await openPage(browser, `http://127.0.0.1:${server.port}/`, 1920, async page => {
    await page.addInitScript(() => {
      // Each function with the object that holds it. They are deleted before the page's own
      // scripts run, so the game has to manage without them or add them itself.
      const missing = {
        at: Array.prototype,
        hasOwn: Object,
        timeout: AbortSignal,
        replaceChildren: Element.prototype,
      };
      for (const [name, owner] of Object.entries(missing)) Reflect.deleteProperty(owner, name);
      const decode = createImageBitmap;
      Object.assign(window, {
        async createImageBitmap(image: Blob) {
          // Throwing in an async function rejects the promise, as a browser does with an image it
          // cannot decode. Images of other types still reach the real function.
          if (image.type === 'image/avif') throw new DOMException('The source image could not be decoded.');
          return decode(image);
        },
      });
    });
  });
  await tap(page, 'Canvas/privacyPanel/frame/selectNode');
  await tap(page, 'Canvas/privacyPanel/frame/agreeNode');
  await waitForNode(page, 'GameCanvas_used/View');
  // Polyfills must not appear in `for … in` loops.
  const keys = await page.evaluate(() => {
    const keys: string[] = [];
    // If `at` had been added by plain assignment, it would be enumerable, and the loop would also
    // yield `at` after `0` and `1`. For two elements, `at(-1)` reads index 1, and `at(-3)` reads
    // index -1, which is undefined.
    for (const key in [1, 2]) keys.push(key);
    return [...keys, [1, 2].at(-1), [1, 2].at(-3)];
  });
  expect(keys).toEqual(['0', '1', 2, undefined]);
  expect(errors).toEqual([]);
  await browser.close();
  await server.stop();
});

/**
 * Answers only the first two requests to `folder`: for the page, and for the script that shows the notice. Calls
 * `lose` for all others.
 */
async function breakConnection(page: Page, folder: string, lose: (route: Route) => unknown): Promise<void> {
  // Counts over the whole life of the page, so loading it again from the same folder would get no
  // answer either.
  let requests = 0;
  await page.route(`${folder}/**`, route => {
    const path = route.request().url().replace(folder, 'dist/client').replace(/\?.*/, '');
    return ++requests > 2 ? lose(route) : route.fulfill({ path });
  });
}

// In both cases the requests after the second fail. They differ in what `prepare` removes
// beforehand, and so in the advice that the page must give.
test.each([
  ['an older browser', '请更新浏览器', () => Reflect.deleteProperty(String.prototype, 'replaceAll')],
  ['a page whose script fails to load', '请检查网络', () => {}],
])('%s tells the player what to do', async (_, advice, prepare) => {
  const browser = await openBrowser();
  const page = await browser.newPage();
  // If a downloaded update cannot start, its error page must contain a link to the installed version.
  const folder = 'http://game/myapp-remote-asset/1.2.3.4';
  await breakConnection(page, folder, route => route.abort());
  await page.addInitScript(prepare);
  const hostCalls: unknown[] = [];
  await page.exposeFunction('callHost', (...call: unknown[]) => hostCalls.push(call));
  // Calls to the simulated host are forwarded to the test through `callHost`. They cross between
  // processes, so the list is polled below.
  await page.addInitScript(() =>
    Object.assign(window, { androidHost: { callStatic: Reflect.get(window, 'callHost') } }),
  );
  await page.goto(`${folder}/index.html?host=fake`);
  await page.getByText(advice).waitFor();
  await expect.poll(() => hostCalls).toEqual([['app/host/Bridge', 'hideLoading', '()V']]);
  // Starts waiting before the tap, or the request could be missed. It leads out of `folder`, so
  // `breakConnection` does not handle it. It need not succeed: it is enough that it is sent.
  const installed = page.waitForRequest('http://game/index.html?host=fake');
  await page.getByRole('link').click();
  await installed;
  await browser.close();
});

test("a notice covers the page if the game's script does not arrive in time", async () => {
  const browser = await openBrowser();
  const page = await browser.newPage();
  // Replaces the page's timers, so that 20 seconds pass at once. It must come before the page is
  // opened.
  await page.clock.install();
  const lost: Route[] = [];
  // The routes are kept without an answer, so the requests neither succeed nor fail, and only the
  // passing of time can bring up the notice.
  await breakConnection(page, 'http://game', route => lost.push(route));
  // The load event would wait for the unanswered requests, so this waits only until the page
  // begins to arrive.
  await page.goto('http://game/index.html', { waitUntil: 'commit' });
  // Moving the clock forward before the notice's script has run would have no effect on timers
  // that it has yet to set.
  await page.waitForFunction(() => 'checkStart' in window);
  await page.clock.fastForward(20_000);
  const notice = page.getByText('请检查网络');
  await notice.waitFor();
  const script = lost.find(route => route.request().resourceType() === 'script')!;
  // A late script that marks the page as started must make the notice disappear again.
  await script.fulfill({ contentType: 'text/javascript', body: 'document.body.className = "started"' });
  await notice.waitFor({ state: 'hidden' });
  await browser.close();
});

test('the link in the notice loads the page again, even if the browser has cached it', async () => {
  const requests: string[] = [];
  const host = createServer(({ url = '' }, response) => {
    requests.push(url);
    // Any other address gives `undefined`, and so an empty answer with status 404. That includes
    // the game's script, which brings up the notice with its link.
    const file = { '/': 'index.html', '/noStart.js': 'noStart.js' }[url];
    // For ten minutes the browser may reuse the page without asking. A second request for `/`
    // therefore shows that the link got past the cache.
    response.writeHead(file ? 200 : 404, { 'Cache-Control': 'max-age=600' });
    response.end(file && readFileSync(`dist/client/${file}`));
  });
  await new Promise<void>(done => host.listen(0, done));
  const browser = await openBrowser();
  const page = await browser.newPage();
  await page.goto(`http://127.0.0.1:${(host.address() as AddressInfo).port}`);
  await page.getByRole('link').click();
  await expect.poll(() => requests.filter(url => url === '/')).toHaveLength(2);
  await browser.close();
  host.close();
});

test('the game starts even if the script that shows the notice never arrives', async () => {
  const server = await start({ port: 0, drive: true });
  const browser = await openBrowser();
  const page = await browser.newPage();
  // A handler that does nothing leaves the request open for good, which also holds back the load
  // event. Hence `commit` in the next step.
  await page.route('**/noStart.js', () => {});
  await page.goto(`http://127.0.0.1:${server.port}/`, { waitUntil: 'commit' });
  await waitForNode(page, 'Canvas/privacyPanel/frame');
  await browser.close();
  await server.stop();
});
