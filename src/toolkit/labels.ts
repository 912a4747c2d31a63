import { Component, Label, type SceneNode, type Size } from '../engine';

/** Replaces numbered placeholders such as "{0}" in the label's original text. */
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

/** Keeps its node as large as `target` plus a margin, for example a background behind a text. */
export class SyncSizeToTarget extends Component {
  target!: SceneNode;
  exSize: Size = { width: 0, height: 0 };

  update(): void {
    this.node.width = this.target.width + this.exSize.width;
    this.node.height = this.target.height + this.exSize.height;
  }
}
