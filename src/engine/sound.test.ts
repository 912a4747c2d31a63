import { expect, test } from 'vitest';
import { SceneNode, SoundSource, sound } from '.';
import { run } from './drive';

test('a sound plays once, and a looping sound plays until it is stopped', async () => {
  const source = new SceneNode().add(SoundSource);
  source.clip = sound('a');
  source.play();
  expect(source.playing).toBe(true);
  await run(0.6);
  source.play();
  await run(0.6);
  expect(source.playing).toBe(true);
  await run(0.6);
  expect(source.playing).toBe(false);

  source.loop = true;
  source.play();
  await run(3);
  expect(source.playing).toBe(true);
  source.stop();
  expect(source.playing).toBe(false);
});
