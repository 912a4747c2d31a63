import { Component, type Toggle } from '../../engine';
import { objectMgr } from '../../framework';
import { OperationView } from '../turns/operationView';
import { IAutoCardTipModel, ICardTipBus } from './interfaces';

export class CardTipBtn extends Component {
  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => objectMgr.Single(ICardTipBus).Run());
  }
}

/** The check box for hints that come by themselves. */
export class AutoTipToggle extends Component {
  toggle!: Toggle;
  private tip!: IAutoCardTipModel;

  start(): void {
    this.tip = objectMgr.Single(IAutoCardTipModel);
    this.write();
    this.toggle.node.on('toggle', () => this.write());
  }

  private write(): void {
    this.tip.isAuto = this.toggle.checked;
  }
}
