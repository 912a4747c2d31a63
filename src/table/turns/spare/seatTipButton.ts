// Spare: buttons that show the tips of the own seat.

import { Component } from '../../../engine';
import { objectMgr } from '../../../framework';
import { OperationView } from '../../../toolkit';
import { IToken } from '../../seats/interfaces';
import { IUserOperationTipBus, UserOperationType } from '../interfaces';

/** A button that tells what the own seat has done. */
export class UserOperationTipBtn extends Component {
  optype = UserOperationType.OneScore;

  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => {
      const { id } = objectMgr.Single(IToken);
      objectMgr.Single(IUserOperationTipBus).Process({ id, state: this.optype });
    });
  }
}
