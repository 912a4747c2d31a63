// Unused: selects a card when the finger moves onto the card, or when the player clicks the card.

import { Component, type TouchInfo } from '../../../engine';
import { objectMgr } from '../../../framework';
import { OperationView } from '../../../toolkit';
import type { CardView } from '../cardFace';
import { IBoundaryBus, ICardSelectTri } from '../interfaces';
import type { BoundaryView } from '../selectableCard';
import { ScreenListener } from '../touchHand';

/** Selects or deselects a card each time the finger moves onto it. */
export class CardSelectDrag extends ScreenListener {
  card!: CardView;
  boundary!: BoundaryView;
  private isOver = false;

  start(): void {
    const follow = ({ world }: TouchInfo) => {
      const wasOver = this.isOver;
      this.isOver = objectMgr.Single(IBoundaryBus).PointIn(world, this.boundary);
      if (this.isOver && !wasOver) objectMgr.Single(ICardSelectTri).Do(this.card.id);
    };
    this.listen('down', follow);
    this.listen('move', follow);
    this.listen('up', () => {
      this.isOver = false;
    });
  }
}

/** Selects or deselects a card when the player taps it. */
export class CardSelectBtn extends Component {
  card!: CardView;

  start(): void {
    this.node.get(OperationView)?.onClick.Add(() => {
      const tri = objectMgr.Single(ICardSelectTri);
      tri.Do(this.card.id);
      tri.Apply();
    });
  }
}
