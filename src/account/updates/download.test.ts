import { createHash, generateKeyPairSync, sign } from 'node:crypto';
import { beforeEach, expect, test, vi } from 'vitest';
import { settings } from '../../connection';
import { device, SceneNode, store } from '../../engine';
import { HotUpdate } from './hotUpdate';

const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
const manifestAt = 'http://update/update/other/project.json';
const filesAt = 'http://update/files/';

/** What the update server answers, by address. */
type Answers = Record<string, string | undefined>;

function offer(version: string, files: Record<string, string>): Answers {
  const checks = Object.entries(files).map(([path, content]) => {
    const sha256 = createHash('sha256').update(content).digest('hex');
    return [path, { size: content.length, sha256 }];
  });
  const manifest = JSON.stringify({ version, packageUrl: filesAt, files: Object.fromEntries(checks) });
  const key = { key: privateKey, dsaEncoding: 'ieee-p1363' } as const;
  return {
    [manifestAt]: manifest,
    [`${manifestAt}.sig`]: sign('sha256', Buffer.from(manifest), key).toString('base64'),
    ...Object.fromEntries(Object.entries(files).map(([path, content]) => [filesAt + path, content])),
  };
}

let kept: Map<string, Map<string, Response>>;

beforeEach(() => {
  kept = new Map();
  store.remove('HotUpdateSearchPaths');
  device.native = true;
  Object.assign(settings, {
    updateUrl: 'http://update',
    updateKey: publicKey.export({ type: 'spki', format: 'der' }).toString('base64'),
  });
  vi.stubGlobal('navigator', {
    serviceWorker: { register: vi.fn(), ready: Promise.resolve({ scope: 'http://game/' }) },
  });
  vi.stubGlobal('caches', {
    keys: async () => [...kept.keys()],
    delete: async (name: string) => kept.delete(name),
    async open(name: string) {
      const files = kept.get(name) ?? new Map<string, Response>();
      kept.set(name, files);
      return {
        match: async (address: string) => files.get(address),
        put: async (address: string, file: Response) => void files.set(address, file),
      };
    },
  });
  vi.spyOn(console, 'warn').mockReturnValue();
});

/** Takes whatever update there is; tells how it ended. `seconds` go by before each letter of a file. */
function update(answers: Answers, seconds = 0): Promise<string> {
  vi.stubGlobal('fetch', async (address: string, { signal }: { signal: AbortSignal }) => {
    signal.throwIfAborted();
    const answer = answers[decodeURI(address)];
    if (answer === undefined) return new Response('', { status: 404 });
    return new Response(seconds && address.startsWith(filesAt) ? trickle(answer, seconds, signal) : answer);
  });
  return new Promise(end => {
    const game = new SceneNode().add(HotUpdate);
    const manifest = { version: '1.2.3.4', packageUrl: 'update/other/', files: {} };
    game.data = { manifest, isRetry: true, retryCount: 2 };
    game.checkHandler = (hasNew, isError) => {
      if (hasNew) game.hotUpdate();
      else end(isError ? 'no good answer' : 'newest');
    };
    game.successHandler = () => end('updated');
    game.failHandler = () => end('failed');
    game.initOnLoad();
    game.initStart();
  });
}

function trickle(text: string, seconds: number, signal: AbortSignal): ReadableStream {
  const letters = [...new TextEncoder().encode(text)];
  return new ReadableStream({
    start: sink => signal.addEventListener('abort', () => sink.error(signal.reason)),
    async pull(sink) {
      await new Promise(resolve => setTimeout(resolve, seconds * 1000));
      if (signal.aborted) return;
      sink.enqueue(Uint8Array.of(letters.shift()!));
      if (letters.length === 0) sink.close();
    },
  });
}

const good = { 'index.html': 'new page', 'assets/牌.js': 'new game' };
const applied = () => store.get('HotUpdateSearchPaths');

test('an update is there in full, and comes first from then on', async () => {
  await caches.open('myapp-remote-asset/1.2.3.0/');
  const early = offer('1.2.3.5', { ...good, 'index.html': 'withdrawn page' });
  expect(await update({ ...early, [`${filesAt}assets/牌.js`]: undefined })).toBe('failed');
  expect(await update(offer('1.2.3.5', good))).toBe('updated');
  expect(applied()).toBe('["myapp-remote-asset/1.2.3.5/"]');
  const folder = 'myapp-remote-asset/1.2.3.5/';
  expect([...kept.keys()]).toEqual([folder]);
  const texts = Object.keys(good).map(path => kept.get(folder)?.get(`http://game/${folder}${path}`)?.text());
  expect(await Promise.all(texts)).toEqual(Object.values(good));
  const script = kept.get(folder)?.get(`http://game/${folder}assets/牌.js`);
  expect(script?.headers.get('Content-Type')).toBe('text/javascript'); // though it came as plain text
});

test.each([
  ['slow line', 29, 300, 'updated'],
  ['server that falls silent', 31, 32, 'failed'],
])('a %s', async (_, seconds, most, outcome) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const end = vi.fn();
  update(offer('1.2.3.5', good), seconds).then(end);
  await vi.waitFor(() => expect(vi.getTimerCount()).toBeGreaterThan(1));
  await vi.advanceTimersByTimeAsync(most * 1000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(end.mock.calls).toEqual([[outcome]]));
});

const { [`${manifestAt}.sig`]: foreign } = offer('1.2.3.5', {});

test.each<[string, Answers, string]>([
  ['the same version', offer('1.2.3.4', good), 'newest'],
  ['an older one', offer('1.2.1.9', good), 'newest'],
  [
    'the signature of another manifest',
    { ...offer('1.2.3.5', good), [`${manifestAt}.sig`]: foreign },
    'no good answer',
  ],
  ['no signature', { ...offer('1.2.3.5', good), [`${manifestAt}.sig`]: undefined }, 'no good answer'],
  ['a path out of its folder', offer('1.2.3.5', { '../index.html': 'x' }), 'no good answer'],
  ['one that hides it', offer('1.2.3.5', { 'a/%2e%2e/%2e%2e/index.html': 'x' }), 'no good answer'],
  ['an absolute path', offer('1.2.3.5', { '/index.html': 'x' }), 'no good answer'],
  ['another server', offer('1.2.3.5', { '//other/index.html': 'x' }), 'no good answer'],
  ['a changed file', { ...offer('1.2.3.5', good), [`${filesAt}index.html`]: 'bad page' }, 'failed'],
  ['a missing file', { ...offer('1.2.3.5', good), [`${filesAt}index.html`]: undefined }, 'failed'],
])('nothing is applied: %s', async (_, answers, outcome) => {
  expect(await update(answers)).toBe(outcome);
  expect(applied()).toBeNull();
});

test('nor is anything without a key or an address; what failed once is fetched again', async () => {
  const answers = offer('1.2.3.4.0', good);
  let tries = 0;
  Object.defineProperty(answers, `${filesAt}index.html`, { get: () => (++tries > 2 ? 'new page' : 'noise') });
  expect(await update(answers)).toBe('updated');
  expect(tries).toBe(3);
  store.remove('HotUpdateSearchPaths');
  settings.updateKey = '';
  expect(await update(answers)).toBe('no good answer');
  settings.updateUrl = '';
  expect(await update(answers)).toBe('no good answer');
  expect(applied()).toBeNull();
});
