import { hex, Label, part, prefab, ref } from '../engine';
import { CountDownView as Clock, CountDownAnimView } from '../table/turns/countdown';
import { HideOnLoad, WobbleAnimView } from '../toolkit';
import { animGroup } from './briefEffect';
import { image } from './shared';
import { brown } from './textStyles';

/** An alarm clock that shows the remaining seconds of the turn. */
export const CountDownView = prefab({
  name: 'CountDownView',
  with: [
    part(Clock, { viewNode: ref('View'), lastText: ref('View/lastText', Label) }),
    part(CountDownAnimView),
    part(HideOnLoad),
    animGroup,
  ],
  children: [
    {
      name: 'View',
      children: [
        image('ui/icon/alarm-clock@96', {
          name: 'picture',
          children: [image('ui/round', { size: [58, 58], color: hex('#fffaf0') })],
        }),
        {
          name: 'lastText',
          with: [part(Label, { text: '15', fontSize: 40, bold: true, color: brown, maxWidth: 50 })],
        },
      ],
    },
    {
      name: 'AnimView',
      with: [
        part(WobbleAnimView, { animNode: ref('View/picture'), offsetAngle: 12, time: 0.06, repeatCount: 11 }),
      ],
    },
  ],
});
