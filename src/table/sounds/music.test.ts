/*
 * Checks which background music loops after a series of scene changes and mute switches. All steps
 * share one `Music` object, so each expectation builds on the scene and the mute setting that the
 * step before it left behind.
 */
import { expect, test } from 'vitest';
import type { SoundSource } from '../../engine';
import { run } from '../../engine/drive';
import { AppUIType } from '../round/interfaces';
import { BgmBus } from './music';

class Music extends BgmBus {
  /** Names of the files that are playing in a loop, including duplicates. */
  get now(): string[] {
    const playing = (sources: SoundSource[]) => sources.filter(source => source.playing && source.loop);
    return [...this.audioSorceDic].flatMap(([url, sources]) =>
      playing(sources).map(() => url.replace(/.*\//, '')),
    );
  }
}

test('only one piece of music plays at a time', async () => {
  const music = new Music();
  // Applies the scenes first and the mute setting last, then waits briefly so that requested clips
  // can start.
  const after = async (mute: boolean, ...canvases: AppUIType[]) => {
    for (const canvas of canvases) music.PlayByType(canvas);
    music.Mute = mute;
    await run(0.05);
    return music.now;
  };
  const { None, Lobby, Game } = AppUIType;
  expect(await after(false, Lobby)).toEqual(['datingBGM']);
  // Game is requested twice before the wait, yet its music may be listed only once.
  expect(await after(false, Game, Lobby, Game)).toEqual(['bgm']);
  expect(await after(true, Lobby)).toEqual([]);
  expect(await after(true, Game)).toEqual([]);
  // No scene is passed here: the Game scene chosen while muted must have been remembered.
  expect(await after(false)).toEqual(['bgm']);
  expect(await after(false, None)).toEqual([]);
});
