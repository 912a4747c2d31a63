import { prefab, use } from '../../engine';
import { RuleType } from '../../table/plays/interfaces';
import { bomb, light, plane, view } from '../playEffects';

// The table does without these.

export const PlantTwo = prefab(use(plane([RuleType.PlantTwo]), { name: 'PlantTwo' }));

export const CardsTypeAnim = prefab(use(light([], 1), { name: 'CardsTypeAnim' }));

/** The effects of the whole table. */
export const Global = view('Global', {
  Shap: light([RuleType.KingBomb], 6),
  'Bomb-001': bomb,
  'Bomb-002': bomb,
});
