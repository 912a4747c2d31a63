import { hex, Label, part, picture, prefab, ref, Sprite } from '../engine';
import { GoldView as Gold } from '../hall/rewards/gold';

/** A number of gold ingots. */
export const GoldView = prefab({
  name: 'GoldView',
  size: [210, 72],
  with: [
    part(Sprite, { picture: picture('ui/strip'), stretch: true }),
    part(Gold, { goldTxt: ref('goldTxt', Label) }),
  ],
  kids: [
    { name: 'icon', pos: [-76, 4], scale: 0.58, with: [part(Sprite, { picture: picture('ui/ingot') })] },
    {
      name: 'goldTxt',
      pos: [24, 0],
      with: [part(Label, { text: '0', fontSize: 36, bold: true, color: hex('#ffe9b0') })],
    },
  ],
});
