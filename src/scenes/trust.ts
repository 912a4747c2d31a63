/*
 * Switches between three child nodes according to `WhoPlays`. The node for the player, `UserOp`,
 * is empty: it only serves as the target of `ActiveWith`, which ties the turn buttons in
 * `View/UserOperation` to it. While the server plays, the shade's `TouchBlock` keeps touches from
 * what lies behind it; the cancel button comes later in the list, so it stays above the shade.
 */
import { Button, bottom, hex, type NodeData, part, prefab, ref, TouchBlock } from '../engine';
import { WhoPlays } from '../table/turns/interfaces';
import { CancelTrustBtn, SystemOperationJoin } from '../table/turns/trust';
import { ActiveWith, OperationView } from '../toolkit';
import { button } from './buttons';
import { image, stateView } from './shared';
import { caption } from './textStyles';

/**
 * `whoPlays` is plain node data, not a prefab, so its refs start at the root of the prefab that
 * includes it. That prefab must hold it directly under a node named `View`.
 */
const system = 'View/SystemOperation';

/** Shows a notice while the server plays for the player, or while the client plays the last cards. */
export const whoPlays: NodeData = {
  name: 'SystemOperation',
  fill: true,
  with: [
    stateView({
      [WhoPlays.Server]: `${system}/CancelAuto`,
      [WhoPlays.Client]: `${system}/AutoOut`,
      [WhoPlays.Player]: `${system}/UserOp`,
    }),
    part(SystemOperationJoin),
    part(ActiveWith, { targetNode: ref(`${system}/UserOp`), operateNode: ref('View/UserOperation') }),
  ],
  children: [
    {
      name: 'CancelAuto',
      active: false,
      fill: true,
      children: [
        image('ui/shade', {
          name: 'Shade',
          pos: [0, bottom(310)],
          size: [1080, 620],
          color: hex('#06231d', 215),
          with: [part(TouchBlock)],
        }),
        { name: 'notice', pos: [0, bottom(400)], with: [caption('托管中...', 64)] },
        prefab(
          button('cancel', 'orange', '取消托管', {
            pos: [0, bottom(270)],
            size: [360, 120],
            with: [
              part(Button, { touchMargin: [50, 50, 50, 50] }),
              part(OperationView, { btn: ref('.', Button) }),
              part(CancelTrustBtn),
            ],
          }),
        ),
      ],
    },
    {
      name: 'AutoOut',
      active: false,
      fill: true,
      children: [
        {
          name: 'notice',
          pos: [420, bottom(395, 0.125)],
          children: [image('ui/strip', { size: [150, 72] }), { with: [caption('自动', 44)] }],
        },
      ],
    },
    { name: 'UserOp' },
  ],
};
