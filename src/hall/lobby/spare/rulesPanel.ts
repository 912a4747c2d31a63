// Unused: the panel with the rules of the game.

import { Component, type Label } from '../../../engine';

export class GameRuleComp extends Component {
  contentTxt!: Label;

  setContent(text: string): void {
    this.contentTxt.text = text;
  }

  closeHandler(): void {
    this.node.active = false;
  }
}
