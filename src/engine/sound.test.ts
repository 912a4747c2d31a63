/*
 * Checks `SoundSource` along both of its paths: without an audio context, where a timer stands in
 * for the clip, and with one, where real voices are created. The second test replaces the Web
 * Audio classes, the context and the unlock promise in the shared `audio` object, so it decides
 * itself when the first touch happens.
 */
import { expect, test, vi } from 'vitest';
import { app, SceneNode, SoundSource, sound } from '.';
import { run } from './drive';
import { audio } from './sound';

test('a sound plays once, and a looping sound plays until it is stopped', async () => {
  const source = new SceneNode().add(SoundSource);
  source.clip = sound('a');
  source.play();
  expect(source.playing).toBe(true);
  await run(0.6);
  // Playing again restarts the clip. Without the restart, it would have ended before the next
  // check, 1.2 seconds after the first start.
  source.play();
  await run(0.6);
  expect(source.playing).toBe(true);
  await run(0.6);
  expect(source.playing).toBe(false);

  source.loop = true;
  source.play();
  await run(3);
  // Without a touch a looping clip keeps waiting, and waiting counts as playing.
  expect(source.playing).toBe(true);
  source.stop();
  expect(source.playing).toBe(false);
});

/** Stands in for the nodes of the Web Audio API, which Node.js does not have. */
class FakeAudioNode {
  /**
   * Lists all nodes in order of creation. Each playback adds two: the source, then its gain node.
   */
  static made: FakeAudioNode[] = [];
  loop = false;
  playing = false;
  target?: unknown;
  onended?: () => void;

  constructor(_: unknown, options: object) {
    Object.assign(this, options);
    FakeAudioNode.made.push(this);
  }
  connect<T>(target: T): T {
    this.target = target;
    return target;
  }
  start(): void {
    this.playing = true;
  }
  stop(): void {
    this.playing = false;
  }
}

test('music starts at the first touch, pauses in the background, and plays until it is stopped', async () => {
  vi.stubGlobal('AudioBufferSourceNode', FakeAudioNode);
  vi.stubGlobal('GainNode', FakeAudioNode);
  let touch = () => {};
  // Must be replaced before `play`, because a waiting clip attaches itself to the promise that it
  // finds at that time.
  audio.whenUnlocked = new Promise(done => {
    touch = done;
  });
  const source = new SceneNode().add(SoundSource);
  const clip = sound('music');
  clip.buffer = { duration: 1 } as AudioBuffer;
  Object.assign(source, { clip, volume: 0.5, loop: true });
  source.play();
  // Lets the clip load and reach the waiting state before the touch.
  await run(0.1);
  const context = {
    state: 'running',
    destination: 'speaker',
    suspend() {
      context.state = 'suspended';
    },
    resume() {
      context.state = 'running';
    },
  };
  // The context has to exist before the promise resolves, since the waiting clip then plays again
  // and looks for it.
  audio.context = context as unknown as AudioContext;
  touch();
  await run(0.1);
  const [music] = FakeAudioNode.made;
  expect(music).toMatchObject({ playing: true, loop: true, target: { gain: 0.5, target: 'speaker' } });
  app.hide();
  const inBackground = context.state;
  app.show();
  expect({ inBackground, afterwards: context.state }).toEqual({
    inBackground: 'suspended',
    afterwards: 'running',
  });
  source.stop();
  expect(music!.playing).toBe(false);

  source.loop = false;
  source.play();
  await run(0.1);
  // The second to last node is the source of the latest playback. Calling `onended` by hand
  // imitates the browser at the end of a clip.
  FakeAudioNode.made.at(-2)!.onended!();
  expect(source.playing).toBe(false);
});
