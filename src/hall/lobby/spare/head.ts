// Spare: the player's head where nothing else stands beside it.

import { Component, type Sprite } from '../../../engine';
import { showHead } from '../nameAndMoney';

export class headComponent extends Component {
  head?: Sprite;

  start(): void {
    showHead(this.head);
  }
}
