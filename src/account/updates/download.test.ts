/*
 * Tests the whole update, from the check of the manifest to the stored folder, with the browser's
 * services replaced by fakes. `offer` builds the signed replies of an update server, and `update`
 * serves them through a fake `fetch`, runs `HotUpdate` and resolves with a single word for the
 * outcome. The downloaded files end up in `cached`, while the folders for the next start are read
 * from `store`. Both are reset before each test, because the modules under test are shared.
 */
import { createHash, generateKeyPairSync, sign } from 'node:crypto';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { settings } from '../../connection';
import { device, SceneNode, store } from '../../engine';
import { HotUpdate } from './hotUpdate';
import { storage } from './storage';

/**
 * The private key signs the offered manifests. The public key goes into the settings, where the
 * client looks for it.
 */
const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const manifestAt = 'http://update/update/other/project.json';
const filesAt = 'http://update/files/';

/** The content of the update server's responses, by URL. */
type Replies = Record<string, string | undefined>;

function offer(version: string, files: Record<string, string>): Replies {
  const checks = Object.entries(files).map(([path, content]) => {
    const sha256 = createHash('sha256').update(content).digest('hex');
    // `content.length` counts characters, which equals the size in bytes only for ASCII content.
    // Other test content would need its encoded length.
    return [path, { size: content.length, sha256 }];
  });
  const manifest = JSON.stringify({ version, packageUrl: filesAt, files: Object.fromEntries(checks) });
  // Web Crypto expects an ECDSA signature as the two plain numbers, whereas Node produces DER by
  // default, which `verify` would reject.
  const key = { key: privateKey, dsaEncoding: 'ieee-p1363' } as const;
  return {
    [manifestAt]: manifest,
    [`${manifestAt}.sig`]: sign('sha256', Buffer.from(manifest), key).toString('base64'),
    ...Object.fromEntries(Object.entries(files).map(([path, content]) => [filesAt + path, content])),
  };
}

/** The content of the fake cache storage, by cache name and URL. */
let cached: Map<string, Map<string, Response>>;
let isFull = false;

beforeEach(() => {
  isFull = false;
  cached = new Map();
  store.remove('HotUpdateSearchPaths');
  device.native = true;
  Object.assign(settings, {
    updateUrl: 'http://update',
    updateKey: publicKey.export({ type: 'spki', format: 'der' }).toString('base64'),
  });
  // The scope is the base of the addresses under which the files are cached, as the first test
  // shows.
  vi.stubGlobal('navigator', {
    serviceWorker: { register: vi.fn(), ready: Promise.resolve({ scope: 'http://game/' }) },
  });
  vi.stubGlobal('caches', {
    keys: async () => [...cached.keys()],
    delete: async (name: string) => cached.delete(name),
    async open(name: string) {
      const files = cached.get(name) ?? new Map<string, Response>();
      cached.set(name, files);
      return {
        match: async (address: string) => files.get(address),
        async put(address: string, file: Response) {
          // The error that browsers throw when the storage quota is exceeded.
          if (isFull) throw new DOMException('', 'QuotaExceededError');
          files.set(address, file);
        },
        delete: async (address: string) => files.delete(address),
      };
    },
  });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(store, 'isPersistent', 'get').mockReturnValue(true);
});

/** Installs an available update and returns the outcome. Each byte takes `seconds` to download. */
function update(replies: Replies, seconds = 0): Promise<string> {
  vi.stubGlobal(
    'fetch',
    async (address: string, { cache, signal }: RequestInit & { signal: AbortSignal }) => {
      signal.throwIfAborted();
      // The browser's cache may contain an outdated manifest.
      const isOutdated = address.startsWith(manifestAt) && cache !== 'no-store';
      // The client requests encoded URLs, but the replies are listed under readable ones such as
      // `assets/牌.js`.
      const reply = isOutdated ? undefined : replies[decodeURI(address)];
      if (reply === undefined) return new Response('', { status: 404 });
      // Only the files are slowed down. The manifest and its signature arrive at once.
      return new Response(seconds && address.startsWith(filesAt) ? trickle(reply, seconds, signal) : reply);
    },
  );
  return new Promise(end => {
    const game = new SceneNode().add(HotUpdate);
    const manifest = { version: '1.2.3.4', packageUrl: 'update/other/', files: {} };
    // Two retries allow three attempts per update, which the test with the wrong checksum relies
    // on.
    game.data = { manifest, isRetry: true, retryCount: 2 };
    game.checkHandler = (hasNew, isError) => {
      if (hasNew) game.hotUpdate();
      else end(isError ? 'check failed' : 'up to date');
    };
    // All handlers are set before the component starts, so that no outcome can be missed.
    game.successHandler = () => end('updated');
    game.failHandler = () => end('failed');
    game.initOnLoad();
    game.initStart();
  });
}

function trickle(text: string, seconds: number, signal: AbortSignal): ReadableStream {
  const bytes = [...new TextEncoder().encode(text)];
  return new ReadableStream({
    // Makes a pending read fail on abort, as a real response would. `pull` then has to stop,
    // because a failed stream accepts no more data.
    start: sink => signal.addEventListener('abort', () => sink.error(signal.reason)),
    async pull(sink) {
      await new Promise(resolve => setTimeout(resolve, seconds * 1000));
      if (signal.aborted) return;
      sink.enqueue(Uint8Array.of(bytes.shift()!));
      if (bytes.length === 0) sink.close();
    },
  });
}

const good = { 'index.html': 'new page', 'assets/牌.js': 'new game' };
const applied = () => store.get('HotUpdateSearchPaths');

test('the next start uses an update only if all its files have been downloaded', async () => {
  await caches.open('myapp-remote-asset/1.2.3.0/');
  await caches.open('myapp-remote-asset/1.2.3.4/');
  storage.running = 'myapp-remote-asset/1.2.3.4/';
  storage.searchPaths = [storage.running];
  // Has the same version as the next offer but a different `index.html`. The failed first attempt
  // can leave this file in the folder, and the second has to replace it because its checksum
  // differs.
  const early = offer('1.2.3.5', { ...good, 'index.html': 'withdrawn page' });
  expect(await update({ ...early, [`${filesAt}assets/牌.js`]: undefined })).toBe('failed');
  expect(await update(offer('1.2.3.5', good))).toBe('updated');
  expect(applied()).toBe('["myapp-remote-asset/1.2.3.5/","myapp-remote-asset/1.2.3.4/"]');
  const folder = 'myapp-remote-asset/1.2.3.5/';
  expect([...cached.keys()]).toEqual([storage.running, folder]); // older updates have been deleted
  expect(cached.get(folder)?.size).toBe(2); // the space that was reserved for the download is free again
  // `storage` is shared by the tests in this file, so the running folder must not carry over.
  storage.running = undefined;
  const texts = Object.keys(good).map(path =>
    cached.get(folder)?.get(`http://game/${folder}${path}`)?.text(),
  );
  expect(await Promise.all(texts)).toEqual(Object.values(good));
  const script = cached.get(folder)?.get(`http://game/${folder}assets/牌.js`);
  expect(script?.headers.get('Content-Type')).toBe('text/javascript'); // although the server sent text/plain
});

test.each([
  ['succeeds over a slow connection', 29, 300, 'updated'],
  ['fails if the server stops sending data', 31, 32, 'failed'],
])('a download %s', async (_, seconds, most, outcome) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const end = vi.fn();
  // Each file has 8 bytes. At 29 seconds per byte, a download takes 232 seconds, within the 300
  // allowed, and every byte renews the idle limit of 30 seconds. At 31 seconds per byte, the limit
  // expires before the first byte.
  update(offer('1.2.3.5', good), seconds).then(end);
  // The signature is checked in real time, so the fake clock may only move once the timers of the
  // download exist.
  await expect.poll(() => vi.getTimerCount()).toBeGreaterThan(1);
  await vi.advanceTimersByTimeAsync(most * 1000);
  vi.useRealTimers();
  await expect.poll(() => end.mock.calls).toEqual([[outcome]]);
});

test.each([
  ['is full', () => (isFull = true)],
  ['is blocked', () => vi.spyOn(store, 'isPersistent', 'get').mockReturnValue(false)],
  ['does not respond', () => vi.spyOn(caches, 'open').mockReturnValue(new Promise(() => {}))],
])("no file is downloaded if the browser's storage %s", async (_, fail) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  fail();
  const replies = offer('1.2.3.5', good);
  const requested = vi.fn();
  // The fake `fetch` looks up a reply only when its URL is requested, so the getter records each
  // attempted download.
  for (const file of Object.keys(good)) Object.defineProperty(replies, filesAt + file, { get: requested });
  const end = vi.fn();
  update(replies).then(end);
  const afterOneSecond = async () => {
    // Storage that never responds can only be ended by a time limit, so each poll moves the fake
    // clock on by one second.
    await vi.advanceTimersByTimeAsync(1000);
    return end.mock.calls;
  };
  await expect.poll(afterOneSecond).toEqual([['failed']]);
  expect(requested).not.toHaveBeenCalled();
});

/**
 * Made with the right key but for a manifest without files, so only the mismatch with the content
 * can reveal it.
 */
const { [`${manifestAt}.sig`]: foreign } = offer('1.2.3.5', {});

test.each<[string, Replies, string]>([
  ['the same version', offer('1.2.3.4', good), 'up to date'],
  ['an older version', offer('1.2.1.9', good), 'up to date'],
  [
    'the signature of another manifest',
    { ...offer('1.2.3.5', good), [`${manifestAt}.sig`]: foreign },
    'check failed',
  ],
  ['no signature', { ...offer('1.2.3.5', good), [`${manifestAt}.sig`]: undefined }, 'check failed'],
  ['a path outside the folder', offer('1.2.3.5', { '../index.html': 'x' }), 'check failed'],
  [
    'an encoded path outside the folder',
    offer('1.2.3.5', { 'a/%2e%2e/%2e%2e/index.html': 'x' }),
    'check failed',
  ],
  ['an absolute path', offer('1.2.3.5', { '/index.html': 'x' }), 'check failed'],
  ['a file on another server', offer('1.2.3.5', { '//other/index.html': 'x' }), 'check failed'],
  [
    'a file that does not match its checksum',
    { ...offer('1.2.3.5', good), [`${filesAt}index.html`]: 'bad page' },
    'failed',
  ],
  ['a missing file', { ...offer('1.2.3.5', good), [`${filesAt}index.html`]: undefined }, 'failed'],
])('an update with %s is not installed', async (_, replies, outcome) => {
  expect(await update(replies)).toBe(outcome);
  expect(applied()).toBeNull();
});

test('a file with a wrong checksum is downloaded again', async () => {
  const replies = offer('1.2.3.4.0', good);
  let attempts = 0;
  Object.defineProperty(replies, `${filesAt}index.html`, {
    // The first two attempts get 5 bytes instead of 8. The third, which is the last one allowed,
    // gets the right content.
    get: () => (++attempts > 2 ? 'new page' : 'noise'),
  });
  expect(await update(replies)).toBe('updated');
  expect(attempts).toBe(3);
});

test('an update requires a public key and an update URL in the settings', async () => {
  const replies = offer('1.2.3.5', good);
  settings.updateKey = '';
  expect(await update(replies)).toBe('check failed');
  // Forgets the warnings of the first attempt, so that the last check sees only those of the
  // second.
  vi.mocked(console.warn).mockClear();
  settings.updateUrl = '';
  expect(await update(replies)).toBe('check failed');
  expect(console.warn).not.toHaveBeenCalled(); // the setting is optional
  expect(applied()).toBeNull();
});
