/*
 * Builds the window in which a player confirms deleting the account. Each text in `losses` becomes
 * a checkbox row, and LogoffPanel on the root receives the Toggle of each row through a reference
 * by node name, so the `Loss` names in the rows and in `toggleList` must stay the same. The
 * continue and close buttons call methods of that same LogoffPanel.
 */
import { LogoffPanel } from '../account/accountDeletion';
import { Button, call, Label, type NodeData, part, prefab, ref, Toggle } from '../engine';
import { button, closeButton } from './buttons';
import { image } from './shared';
import { brown } from './textStyles';
import { blocker, exclusiveFade, panel } from './windows';

/**
 * The index sets the height of a row: 80, -50 and -180. A fourth entry would land at -310, on top
 * of the continue button at -350.
 */
const losses = [
  '绑定的手机号和微信号无法再次注销和绑定',
  '账号所获得的所有余额将永久清除',
  '账号对应的诺维权益积分将永久清除',
];

/** One consequence of deleting the account, with a checkbox. */
const loss = (text: string, i: number): NodeData => ({
  name: `Loss${i}`,
  pos: [0, 80 - 130 * i],
  size: [780, 120],
  with: [part(Toggle, { mark: ref(`Loss${i}/Tick`) })],
  children: [
    image('ui/check/box', { name: 'Box', pos: [-340, 0] }),
    image('ui/check/tick', { name: 'Tick', pos: [-340, 0] }),
    {
      name: 'Text',
      pos: [-290, 0],
      anchor: [0, 0.5],
      with: [part(Label, { text, fontSize: 34, wrap: 670, align: 'left', color: brown })],
    },
  ],
});

/** Lists the consequences of deleting the account. The player has to tick every consequence. */
export const DeletionPanel = prefab({
  name: 'logoffPanel',
  with: [exclusiveFade, part(LogoffPanel, { toggleList: losses.map((_, i) => ref(`Loss${i}`, Toggle)) })],
  children: [
    blocker,
    panel(900, 960, '注销账号'),
    {
      name: 'title',
      pos: [0, 270],
      with: [
        part(Label, {
          text: '您的青禾斗地主账号将被删除同时还会有以下影响',
          fontSize: 40,
          lineHeight: 60,
          wrap: 740,
          bold: true,
          color: brown,
        }),
      ],
    },
    ...losses.map(loss),
    button('continue', 'red', '继续注销', {
      pos: [0, -350],
      size: [420, 120],
      with: [part(Button, { clicks: [call('.', LogoffPanel, 'onClickLogoff')] })],
    }),
    closeButton({ pos: [425, 455] }, { clicks: [call('.', LogoffPanel, 'onClose')] }),
  ],
});
