import { hex, Label, type NodeData, part, prefab, ref, Sprite, Stack, top } from '../engine';
import { WithdrawProcessView } from '../hall/withdrawal/progress';
import { UIAdaptation } from '../host';
import { ActivableView, ProcessView } from '../toolkit';
import { bar, image } from './shared';

/** A label with faint text. */
const label = (text: string, name?: string): NodeData => ({
  name,
  with: [part(Label, { text, fontSize: 26, color: hex('#ffe9b0', 180) })],
});

/** The progress towards the next withdrawal, displayed below the player's balance. */
export const WithdrawProcess = prefab({
  name: 'WithdrawProcess',
  pos: [-125, top(215)],
  size: [450, 70],
  with: [
    part(WithdrawProcessView, {
      laxtTxt: ref('View/popTip/laxtTxt', Label),
      targetTxt: ref('View/popTip/targetTxt', Label),
      canWithDrawTip: ref('View/bar/canWithDrawTip'),
      popTip: ref('View/popTip'),
    }),
    part(ActivableView, { viewNode: ref('View') }),
    part(UIAdaptation),
  ],
  children: [
    {
      name: 'View',
      active: false,
      children: [
        prefab(
          bar({
            name: 'bar',
            pos: [0, 17],
            size: [430, 36],
            with: [
              part(ProcessView, { percentImg: ref('Fill', Sprite), percentTxt: ref('percentTxt', Label) }),
            ],
            children: [
              {
                name: 'percentTxt',
                with: [
                  part(Label, {
                    text: '100%',
                    fontSize: 24,
                    outline: { color: hex('#5e2a08', 200), width: 3 },
                  }),
                ],
              },
              image('ui/check/tick', { name: 'canWithDrawTip', active: false, pos: [190, 0], scale: 0.6 }),
            ],
          }),
        ),
        {
          name: 'popTip',
          pos: [0, -20],
          with: [part(Stack, { gap: 2 })],
          children: [label('再赚'), label('558.15元', 'laxtTxt'), label('提现'), label('300元', 'targetTxt')],
        },
      ],
    },
  ],
});
