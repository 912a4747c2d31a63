import { Button, hex, Label, type NodeData, part, prefab, ref } from '../engine';
import { OpenExtractBtnComp } from '../hall/withdrawal/entryButton';
import { button } from './buttons';
import { image } from './shared';
import { gold } from './textStyles';

/** Components for a button that opens the withdrawal page and selects the first visible tier. */
const openPage = [
  part(Button, { touchMargin: [0, 25, 25, 25] }),
  part(OpenExtractBtnComp, { openBtn: ref('.', Button), extractBtnId: 1 }),
];

export const withdrawalButton = (name: string, more: NodeData) =>
  prefab(button(name, 'teal', '提现', { ...more, with: openPage }));

/** The withdrawal button next to the player's balance. */
export const OpenExtraBtn = prefab({
  name: 'OpenExtraBtn',
  children: [
    prefab({
      name: 'Button',
      size: [130, 76],
      with: openPage,
      children: [
        image('ui/dot', { name: 'Line', pos: [-62, 0], size: [2, 40], color: hex('#ffe9b0', 80) }),
        { name: 'Caption', with: [part(Label, { text: '提现', fontSize: 40, font: 'title', color: gold })] },
      ],
    }),
  ],
});
