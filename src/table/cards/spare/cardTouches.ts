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
  /** The fingers that are on the card. */
  private readonly fingers = new Set<number>();

  start(): void {
    const follow = ({ world, finger }: TouchInfo) => {
      if (!objectMgr.Single(IBoundaryBus).PointIn(world, this.boundary)) {
        this.fingers.delete(finger);
      } else if (!this.fingers.has(finger)) {
        this.fingers.add(finger);
        objectMgr.Single(ICardSelectTri).Do(this.card.id);
      }
    };
    this.listen('down', follow);
    this.listen('move', follow);
    this.listen('up', ({ finger }) => this.fingers.delete(finger));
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
