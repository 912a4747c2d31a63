// Spare: shows only the player's avatar.

import { Component, type Sprite } from '../../../engine';
import { showAvatar } from '../nameAndMoney';

export class headComponent extends Component {
  head?: Sprite;

  start(): void {
    showAvatar(this.head);
  }
}
