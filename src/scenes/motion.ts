/*
 * Turns short lists of keys into the tracks of a clip. Each function takes the path of a node and
 * any number of keys, and fixes the property that the track sets. `move` and `grow` also pack
 * their numbers into x and y.
 */
import type { EaseName, Track } from '../engine';

// Functions that create animation tracks. The path "." stands for the node of the `ClipPlayer`.

type Key<V> = readonly [time: number, value: V, ease?: EaseName];
type Place = readonly [time: number, x: number, y: number, ease?: EaseName];

export const move = (node: string, ...keys: readonly Place[]): Track => ({
  node,
  set: 'position',
  keys: keys.map(([time, x, y, ease]) => [time, { x, y }, ease]),
});

/**
 * Uses one size for both axes. A squash with different x and y needs a track written by hand.
 */
export const grow = (node: string, ...keys: readonly Key<number>[]): Track => ({
  node,
  set: 'scale',
  keys: keys.map(([time, size, ease]) => [time, { x: size, y: size }, ease]),
});

export const turn = (node: string, ...keys: readonly Key<number>[]): Track => ({ node, set: 'angle', keys });

export const fade = (node: string, ...keys: readonly Key<number>[]): Track => ({
  node,
  set: 'opacity',
  keys,
});

export const show = (node: string, ...keys: readonly Key<boolean>[]): Track => ({
  node,
  set: 'active',
  keys,
});

/** Returns keyframes at equal intervals. */
export const every = (seconds: number, values: readonly number[], ease?: EaseName): Key<number>[] =>
  values.map((value, i) => [seconds * i, value, ease]);
