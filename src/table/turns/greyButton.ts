import { type Button, Component, Sprite } from '../../engine';
import { Action } from '../../framework';
import type { IOperationView } from './interfaces';

/** What all buttons of the game are made with: reactions stand beside it and add themselves to `onClick`. */
export class OperationView extends Component implements IOperationView {
  btn!: Button;
  private action?: Action;

  get onClick(): Action {
    if (!this.action) {
      const action = new Action();
      this.action = action;
      this.btn.node.on('click', () => action.Invoke());
    }
    return this.action;
  }

  set clickable(v: boolean) {
    this.btn.interactable = v;
    for (const sprite of this.btn.node.getAllBelow(Sprite)) sprite.grey = !v;
  }
}
