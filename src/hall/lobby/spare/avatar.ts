// Unused: shows the player's avatar without any other data.

import { Component, type Sprite } from '../../../engine';
import { showAvatar } from '../nameAndMoney';

export class headComponent extends Component {
  head?: Sprite;

  start(): void {
    showAvatar(this.head);
  }
}
