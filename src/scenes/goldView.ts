import { Label, part, prefab, ref } from '../engine';
import { GoldView as Gold } from '../hall/rewards/goldView';
import { image } from './shared';
import { gold } from './textStyles';

/** Shows an amount in gold ingots. */
export const GoldView = prefab(
  image('ui/strip', {
    name: 'GoldView',
    size: [210, 72],
    with: [part(Gold, { goldTxt: ref('goldTxt', Label) })],
    children: [
      image('ui/ingot', { name: 'icon', pos: [-76, 4], scale: 0.58 }),
      {
        name: 'goldTxt',
        pos: [33, 0],
        with: [part(Label, { fontSize: 36, bold: true, color: gold, maxWidth: 116 })],
      },
    ],
  }),
);
