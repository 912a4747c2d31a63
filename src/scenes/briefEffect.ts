/*
 * Provides the shared parts of short effects: a hidden figure, a clip to play on it and a group of
 * animation steps. With `pop`, the figure grows for 0.25 of its 1.5 seconds and then stands still.
 */
import {
  type Clip,
  ClipPlayer,
  type Component,
  type NodeData,
  type Prefab,
  part,
  prefab,
  ref,
} from '../engine';
import { ActiveAnimView, AnimViewGroup, SpineAnimView } from '../toolkit';
import { grow } from './motion';

/**
 * Needs a child node named `AnimView` in the prefab that uses it.
 */
export const animGroup = part(AnimViewGroup, { animParentNode: ref('AnimView') });

/** Scales a node up with a slight overshoot. */
export const pop: Clip = { length: 0.25, tracks: [grow('.', [0, 0.3, 'backOut'], [0.25, 1])] };

/**
 * The parameter name is also the key of the clip, so renaming it would change that key.
 */
export const clipPlayer = (animation: Clip) => part(ClipPlayer, { clips: { animation } });

/** Shows `children` for 1.5 seconds and plays `animation`. The component `view` starts the effect. */
export const briefEffect = (
  name: string,
  view: new () => Component,
  animation: Clip,
  children: readonly NodeData[],
): Prefab =>
  prefab({
    name,
    with: [part(view), animGroup],
    children: [
      { name: 'Figure', active: false, with: [clipPlayer(animation)], children },
      {
        name: 'AnimView',
        with: [
          part(ActiveAnimView, { animNode: ref('Figure'), delayTime: 1.5 }),
          part(SpineAnimView, { spineAnim: ref('Figure', ClipPlayer) }),
        ],
      },
    ],
  });
