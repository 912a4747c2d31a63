// Unused: red packets that fly between the seats after a round.

import { part, prefab } from '../../engine';
import { FinishRedEffect, ParticleAnim } from '../../table/round/spare/redPackets';
import { image } from '../shared';

/** The scene that contains this prefab has to set the field `nodes` of `FinishRedEffect`. */
export const RedPackets = prefab({
  name: 'FinishRedEffect',
  with: [
    part(FinishRedEffect),
    part(ParticleAnim, {
      itemPrefab: prefab(image('ui/icon/red-envelope@80', { name: 'FinishRedItemView' })),
    }),
  ],
});
