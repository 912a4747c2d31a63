/*
 * Tests loading with stubs in place of `fetch`, so each case decides how its requests end. The
 * tests cover how callers share a request, what sounds wait for, and which failures lead to
 * another attempt. The module remembers finished loads, so the tests use different addresses or
 * import it again.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { assets } from '.';

afterEach(() => vi.unstubAllGlobals());

test('simultaneous loads of a file share one request, and all of them fail if the request fails', async () => {
  const fetch = vi.fn(async () => new Response('{"a":1}'));
  vi.stubGlobal('fetch', fetch);
  // A plain `Error` is not retried, unlike a `TypeError`, so a single request makes both loads
  // fail.
  fetch.mockRejectedValueOnce(new Error('offline'));
  assets.mount({ 'update/data': 'data.json' });
  await expect(
    Promise.allSettled([assets.load('update/data'), assets.load('update/data')]),
  ).resolves.toMatchObject([{ status: 'rejected' }, { status: 'rejected' }]);
  expect(fetch).toHaveBeenCalledTimes(1);
  expect(await Promise.all([assets.load('update/data'), assets.load('update/data')])).toEqual([
    { a: 1 },
    { a: 1 },
  ]);
  // The failed load was forgotten, so there is one new request, which both new loads share.
  expect(fetch).toHaveBeenCalledTimes(2);
});

test('sounds wait for the images of the game, but not for avatars', async () => {
  // `assets.ts` looks for `document` only once, during its import. It is therefore imported again
  // after the stubs are in place.
  vi.resetModules();
  const requests: string[] = [];
  let sendImage = (_: Response) => {};
  vi.stubGlobal('document', { addEventListener() {} });
  vi.stubGlobal('createImageBitmap', async () => ({}));
  vi.stubGlobal(
    'OfflineAudioContext',
    class {
      decodeAudioData = async () => ({ duration: 1 });
    },
  );
  vi.stubGlobal('fetch', (address: string) => {
    requests.push(address);
    // Never answers, so the sound would wait forever if avatars held it up.
    if (address === 'avatar') return new Promise(() => {});
    if (address !== 'image.png') return Promise.resolve(new Response());
    return new Promise<Response>(done => {
      sendImage = done;
    });
  });
  const { assets, sound } = await import('./assets');
  assets.mount({ image: 'image.png', sound: 'sound.ogg' });
  assets.loadRemotePicture('avatar');
  assets.load('image');
  sound('sound').fetch();
  await new Promise(done => setTimeout(done, 10));
  expect(requests).toEqual(['avatar', 'image.png']);
  sendImage(new Response());
  // After the last image, the sound still waits for a timer of the clock.
  await expect.poll(() => requests).toContain('sound.ogg');
});

/** A response that sends no data and ends only when the request is aborted. */
const hanging = (signal: AbortSignal) =>
  new Response(
    new ReadableStream({
      start: sink => signal.addEventListener('abort', () => sink.error(signal.reason)),
    }),
  );

/** A response that takes 18 s, but sends some data every 6 s. */
const slow = (signal: AbortSignal) =>
  new Response(
    new ReadableStream({
      async start(sink) {
        for (const text of ['{', ' ', '}']) {
          await new Promise(done => setTimeout(done, 6000));
          if (!signal.aborted) sink.enqueue(new TextEncoder().encode(text));
        }
        // An aborted download fails here, and this case has no second response for a retry.
        if (signal.aborted) sink.error(signal.reason);
        else sink.close();
      },
    }),
  );

test.each<[string, (Response | TypeError | typeof hanging)[], string]>([
  ['two network errors', [new TypeError(), new TypeError(), new Response('{}')], 'fulfilled'],
  [
    'interrupted download',
    [new Response(new ReadableStream({ pull: sink => sink.error(new TypeError()) })), new Response('{}')],
    'fulfilled',
  ],
  ['server that stops responding', [hanging, new Response('{}')], 'fulfilled'],
  ['slow download', [slow], 'fulfilled'],
  ['three network errors', [new TypeError(), new TypeError(), new TypeError()], 'rejected'],
  ['status 404', [new Response('{}', { status: 404 })], 'rejected'],
])('a download is retried only after network errors: %s', async (path, responses, status) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const left = [...responses];
  vi.stubGlobal('fetch', async (_: string, { signal }: { signal: AbortSignal }) => {
    const response = left.shift();
    if (typeof response === 'function') return response(signal);
    if (response instanceof Response) return response;
    throw response;
  });
  // The ending `.json` selects the JSON branch of `load`.
  assets.mount({ [path]: `${path}.json` });
  // Handles a rejection from the start, because the load may fail while the timers run.
  const load = Promise.allSettled([assets.load(path)]);
  await vi.runAllTimersAsync();
  expect(await load).toMatchObject([{ status }]);
  // A response left over would mean too few attempts.
  expect(left).toEqual([]);
});
