// Unused: shows the player's hand in two straight rows.

import type { SceneNode } from '../../../engine';
import { objectMgr } from '../../../framework';
import type { CardView } from '../cardFace';
import { AnimedCardsView } from '../deal';
import { ICardViewSortBus } from '../interfaces';

export class SortedCardsView extends AnimedCardsView {
  bottomItemParent!: SceneNode;

  /** If the removed card was in the lower row, a card from the upper row takes its place. */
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
