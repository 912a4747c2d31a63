/*
 * Drives a sound bus and a background preloader in a booted engine and checks which sources are
 * playing. Each test gets a new bus. `play` sends its requests and then runs the engine briefly,
 * because a clip starts only after its load has resolved. Results are read from the bus's own
 * source lists through a subclass.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { assets, clock, part, prefab, sound } from '../engine';
import { boot, run } from '../engine/drive';
import { type ISoundModel, SoundBus, SoundPreloader } from '.';

class InspectedSoundBus extends SoundBus {
  /** Path, volume and loop flag of each sound that is playing. */
  get playing(): string[] {
    return [...this.audioSorceDic].flatMap(([url, sources]) =>
      sources.filter(s => s.playing).map(s => `${url} ${s.volume}${s.loop ? ' loop' : ''}`),
    );
  }

  /**
   * Counts stopped sources too, which shows whether a finished one was reused.
   */
  get sources(): number {
    return [...this.audioSorceDic.values()].flat().length;
  }
}

let bus: InspectedSoundBus;
const play = async (...models: ISoundModel[]) => {
  for (const model of models) bus.Play(model);
  await run(0.02);
};

beforeEach(async () => {
  await boot({ scene: prefab({}) }, 'scene');
  bus = new InspectedSoundBus();
});

test('several copies of a clip can play at the same time', async () => {
  // A volume of 0 counts as not given: `model.valume || 1` turns it into 1.
  await play({ url: 'a' }, { url: 'a', valume: 0.5 }, { url: 'b', valume: 0 });
  expect(bus.playing).toEqual(['a 1', 'a 0.5', 'b 1']);
  await run(1.1);
  expect(bus.playing).toEqual([]);
  await play({ url: 'a', loop: true }, { url: 'a' });
  // Both sources of `a` had finished and are reused, so the total stays at two for `a` plus one
  // for `b`.
  expect([bus.playing, bus.sources]).toEqual([['a 1 loop', 'a 1'], 3]);
  bus.Stop({ url: 'a' });
  bus.Stop({ url: 'never played' });
  expect(bus.playing).toEqual([]);
});

test('an effect that loads too late is skipped, but music still starts', async () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(0);
  // Both requests read the clock at 0, before `play` first waits. At 2.1 the delay exceeds the 2
  // seconds allowed, a limit that looping clips are exempt from.
  const loaded = play({ url: 'late' }, { url: 'late', loop: true });
  now.mockReturnValue(2.1);
  await loaded;
  now.mockRestore();
  expect(bus.playing).toEqual(['late 1 loop']);
});

test('sounds are downloaded in the background', async () => {
  const paths = ['voices/a', 'voices/b', 'voices/c'];
  assets.mount(Object.fromEntries(paths.map(path => [path, `${path}.mp3`])));
  const fetches = paths.map(path => vi.spyOn(sound(path), 'fetch').mockResolvedValue(undefined));
  const loader = { name: 'Loader', with: [part(SoundPreloader, { folders: ['voices'] })] };
  await boot({ scene: prefab({ children: [loader] }) }, 'scene');
  // The first fetch comes after 1 second and each later one 0.05 seconds after the previous has
  // ended, so 1.5 seconds cover all three.
  await run(1.5);
  expect(fetches.map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1]);
});

test('only looping sounds restart when the game is unmuted', async () => {
  await play({ url: 'music', loop: true }, { url: 'voice' });
  // Not awaited, so the clip is still loading when the mute comes, and `playAsync` then drops it.
  bus.Play({ url: 'late' });
  bus.Mute = true;
  await play({ url: 'muted' });
  expect(bus.playing).toEqual([]);
  bus.Mute = false;
  await run(0.02);
  expect(bus.playing).toEqual(['music 1 loop']);
});
