import { joinIn } from '../../framework';
import { ActivableView } from '../../toolkit';
import type { CardsView } from '../cards/cardLists';
import { TokenableView } from '../seats/places';
import { IMasterView } from './interfaces';

/** Marks a seat or a card as the landlord's. */
export class MasterView extends TokenableView implements IMasterView {
  get active(): boolean {
    return this.node.get(ActivableView)?.active ?? false;
  }

  set active(active: boolean) {
    const view = this.node.get(ActivableView);
    if (view) view.active = active;
  }
}

/** Marks the last card of a list, whichever that is. */
export class CardsMasterView extends MasterView {
  cards!: CardsView;
  private marked = false;

  onLoad(): void {
    this.cards.onAdd.Add(() => this.mark());
    this.cards.onRemove.Add(() => this.mark());
  }

  override get active(): boolean {
    return this.marked;
  }

  override set active(active: boolean) {
    this.marked = active;
    this.mark();
  }

  private mark(): void {
    const { nodes } = this.cards;
    nodes.forEach((node, i) => {
      const badge = node.get(MasterView);
      if (badge) badge.active = this.marked && i === nodes.length - 1;
    });
  }
}

export class MasterViewJoinIn extends joinIn(IMasterView, MasterView) {}
