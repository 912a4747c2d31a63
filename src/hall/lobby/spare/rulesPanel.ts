import { Component, type Label } from '../../../engine';

/** The panel with the rules of the game. */
export class GameRuleComp extends Component {
  contentTxt!: Label;

  setContent(text: string): void {
    this.contentTxt.text = text;
  }

  closeHandler(): void {
    this.node.active = false;
  }
}
