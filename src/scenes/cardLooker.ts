import { Label, part, prefab, ref } from '../engine';
import { CardLookerView } from '../table/cards/cardLooker';
import { badge } from './cardCounter';
import { image } from './shared';

/** Shows how many peek items the player has. */
export const CardLooker = prefab(
  image('ui/icon/magnifying-glass-tilted-left@76', {
    name: 'CardLooker',
    with: [part(CardLookerView, { countTxt: ref('Count/countTxt', Label) })],
    children: [badge('countTxt', '8')],
  }),
);
