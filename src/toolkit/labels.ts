import { Component, Label, type SceneNode, type Size } from '../engine';

/** Replaces a numbered placeholder, such as "{0}", in the original text of a label. */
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

/** Resizes its node to fit `target`, plus a margin. Used for the background of a label. */
export class SyncSizeToTarget extends Component {
  target!: SceneNode;
  exSize: Size = { width: 0, height: 0 };

  update(): void {
    this.node.width = this.target.width + this.exSize.width;
    this.node.height = this.target.height + this.exSize.height;
  }
}
