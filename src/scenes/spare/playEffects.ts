// Unused: additional effects for plays.

import { prefab, use } from '../../engine';
import { RuleType } from '../../table/plays/interfaces';
import { bomb, effect, plane, pop, view } from '../playEffects';
import { image } from '../shared';

/** An effect that lights up the table. */
const light = (types: RuleType[], scale: number) =>
  effect(types, { length: 0.8, tracks: pop('Light', 0, 0.8) }, [
    { name: 'Light', children: [image('ui/glow', { name: 'Glow', scale })] },
  ]);

export const PlantTwo = prefab(use(plane([RuleType.PlantTwo]), { name: 'PlantTwo' }));

export const CardsTypeAnim = prefab(use(light([], 1), { name: 'CardsTypeAnim' }));

/** Effects that belong to the whole table, not to a single seat. */
export const Global = view('Global', {
  Shap: light([RuleType.KingBomb], 6),
  'Bomb-001': bomb,
  'Bomb-002': bomb,
});
