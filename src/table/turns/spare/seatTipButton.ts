// Unused: a button that shows a tip at the player's seat.

import { Component } from '../../../engine';
import { objectMgr } from '../../../framework';
import { OperationView } from '../../../toolkit';
import { IToken } from '../../seats/interfaces';
import { IUserOperationTipBus, UserOperationType } from '../interfaces';

export class UserOperationTipBtn extends Component {
  /** The action that the tip shows. */
  optype = UserOperationType.OneScore;

  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => {
      const { id } = objectMgr.Single(IToken);
      objectMgr.Single(IUserOperationTipBus).Process({ id, state: this.optype });
    });
  }
}
