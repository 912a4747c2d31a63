// Unused: a window in which the player confirms the return to the hall.

import { Button, Label, part, prefab, ref } from '../../engine';
import { QuitGamePopBtn, QuitTipPopView } from '../../table/round/spare/quitWindow';
import { OperationView } from '../../toolkit';
import { button } from '../buttons';
import { brown } from '../textStyles';
import { panel, popUp } from '../windows';

/**
 * `OperationView` detects clicks on the `Button` that `ref('.')` finds on the same node, and
 * `QuitGamePopBtn` reacts to them, so the three belong together. The close button at [380, 210]
 * sits 20 units inside the panel's corner at [400, 230].
 */
export const QuitPopUp = popUp('QuitPopUp', {
  with: [part(QuitTipPopView)],
  node: {
    children: [
      panel(800, 460),
      {
        name: 'Question',
        pos: [0, 60],
        with: [part(Label, { text: '您确定返回大厅吗？', fontSize: 44, color: brown })],
      },
      prefab(
        button('OkBtn', 'orange', '确定', {
          pos: [0, -120],
          size: [300, 110],
          with: [part(Button), part(OperationView, { btn: ref('.', Button) }), part(QuitGamePopBtn)],
        }),
      ),
    ],
  },
  close: { pos: [380, 210] },
});
