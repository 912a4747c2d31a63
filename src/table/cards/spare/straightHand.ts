// Spare: the own hand in two straight rows.

import type { SceneNode } from '../../../engine';
import { objectMgr } from '../../../framework';
import type { CardView } from '../cardFace';
import { AnimedCardsView } from '../deal';
import { ICardViewSortBus } from '../interfaces';

/** The rows are spaced by their layout components. */
export class SortedCardsView extends AnimedCardsView {
  bottomItemParent!: SceneNode;

  /** Fills gaps in the lower row from the upper one. When that runs out, the lower row moves up. */
  override Remove(id: number): void {
    const { itemParent: upper, bottomItemParent: lower } = this;
    const card = this.items.find(item => item.id === id)?.node;
    if (upper.children.length === 1) {
      for (const node of lower.children) {
        node.position = { x: node.position.x, y: 0 };
        upper.addChild(node);
      }
    } else if (card?.parent === lower) {
      lower.addChild(upper.children.at(-1)!, 0);
    }
    super.Remove(id);
  }

  protected override addInternal(item: CardView): void {
    super.addInternal(item);
    const isFull = this.itemParent.children.length >= objectMgr.Single(ICardViewSortBus).getDevided();
    if (isFull) this.bottomItemParent.addChild(item.node);
  }
}
