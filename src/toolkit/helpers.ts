import { type Button, Component, Label, type SceneNode, stage } from '../engine';
import { Action } from '../framework';

/** One node shows while another one is switched on, or with `isInverse` while it is off. */
export class ActiveWith extends Component {
  targetNode?: SceneNode;
  operateNode?: SceneNode;
  isInverse = false;

  update(): void {
    if (this.targetNode && this.operateNode) {
      this.operateNode.active = this.targetNode.active !== this.isInverse;
    }
  }
}

/** What a button does, as a list that can be replaced as a whole for a while. */
export class ButtonAction {
  onClick = new Action();

  constructor(readonly button: Button) {
    button.node.on('click', () => this.onClick.Invoke());
  }
}

/** Fills numbered places such as "{0}" in the text with which the label was saved. */
export class FormatText extends Component {
  text?: Label;
  private _format?: string;

  setString(index: number, value: string): void {
    this.text ??= this.node.get(Label);
    if (!this.text) return;
    this._format ??= this.text.text;
    this.text.text = this._format.replace(`{${index}}`, () => value);
  }
}

/** Its node outlives every scene. */
export class NotDestroyOnLoad extends Component {
  start(): void {
    stage.keep(this.node);
  }
}
