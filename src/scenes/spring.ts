/*
 * Builds both effects with one helper, so they differ only in the enum member and the word image,
 * and puts them under one node with `HideBehindWindows`.
 */
import { part, prefab } from '../engine';
import { OneSided } from '../table/round/interfaces';
import { SpecalCardCountAnimJoIn } from '../table/round/spring';
import { HideBehindWindows } from '../toolkit';
import { briefEffect, pop } from './briefEffect';
import { image } from './shared';

/**
 * `OneSided[kind]` turns the enum value back into its member name, here 'Spring' or
 * 'ReverseSpring'. The word comes last to be drawn over the glow and blossoms.
 */
const oneSided = (kind: OneSided, path: string) =>
  briefEffect(OneSided[kind], SpecalCardCountAnimJoIn, pop, [
    image('ui/glow', { scale: 1.6, opacity: 170 }),
    image('ui/icon/cherry-blossom@100', { pos: [-230, 60], scale: 1.5, angle: 15 }),
    image('ui/icon/cherry-blossom@100', { pos: [240, -50], scale: 1.5, angle: -20 }),
    image(path, { scale: 1.5 }),
  ]);

/** The effects for one-sided rounds, in the order of `OneSided`. */
export const SpecalAnim = prefab({
  name: 'SpecalAnim',
  with: [part(HideBehindWindows)],
  children: [
    oneSided(OneSided.Spring, 'ui/word/春天@120'),
    oneSided(OneSided.ReverseSpring, 'ui/word/反春天@120'),
  ],
});
