import type { Point, SceneNode } from '../../engine';
import { AutoBind, objectMgr } from '../../framework';
import { IMasterModel } from '../bidding/interfaces';
import { IOwnTokenBus } from '../seats/interfaces';
import type { CardView } from './cardFace';
import { AnimedCardsView } from './deal';
import { type CardRows, ICardsSelectModel, ICardViewSortBus, IOwnCardsViewAnimBus } from './interfaces';

const FARMER = 17;
const LANDLORD = 20;

/** The weakest cards lie in the lower row, and equal ones in the same row. */
export class CardViewSortBus implements ICardViewSortBus {
  private orders: CardRows = [[], []];

  getDevided(): number {
    return Math.floor(this.total() / 2) + 1;
  }

  Update(): void {
    this.split(objectMgr.Single(ICardsSelectModel).ownCardsIds);
  }

  Remove(id: number): void {
    this.split(objectMgr.Single(ICardsSelectModel).ownCardsIds.filter(held => held !== id));
  }

  getIndexs(): CardRows {
    return this.orders;
  }

  /** Where the lower row begins, when `at` would make it full. */
  protected border(ids: readonly number[], at: number): number {
    const { ownCards } = objectMgr.Single(ICardsSelectModel);
    const nums = ids.map(id => ownCards[id]!.num);
    let border = at;
    while (border < ids.length && nums[border] === nums[border - 1]) border++;
    return border;
  }

  private split(ids: readonly number[]): void {
    const lower = this.total() - this.getDevided() + 1;
    const at = ids.length > lower ? this.border(ids, ids.length - lower) : ids.length;
    this.orders = [ids.slice(0, at), ids.slice(at)];
  }

  /**
   * The most cards that the hand can have. Who the landlord is comes late, after the cards of a round that is
   * resumed, and stays known while the next one is dealt.
   */
  private total(): number {
    if (objectMgr.Single(ICardsSelectModel).ownCardsIds.length > FARMER) return LANDLORD;
    if (objectMgr.Single(IOwnCardsViewAnimBus).isPlayAnim) return FARMER;
    return objectMgr.Single(IOwnTokenBus).Test(objectMgr.Single(IMasterModel)) ? LANDLORD : FARMER;
  }
}

/** Parts equal cards, so that the rows keep their lengths. */
@AutoBind(ICardViewSortBus)
export class CardViewSortNotMoveEqualsBus extends CardViewSortBus {
  protected override border(_ids: readonly number[], at: number): number {
    return at;
  }
}

/** How a card lies in its row. */
interface CardNodeModel {
  readonly angle: number;
  readonly position: Point;
}

/** Where the cards of a row lie on its circle. Angles are in degrees. */
interface Arc {
  readonly radius: number;
  /** The first card of a full row. */
  readonly first: number;
  readonly step: number;
  /** Where a card stands upright. */
  readonly top: number;
  /** Rows of fewer cards are centred like one of this length; longer ones grow to the right. */
  readonly full: number;
}

/** The own hand: two rows on arcs round the origins of their nodes. */
export class SortedCardsView1 extends AnimedCardsView {
  bottomItemParent!: SceneNode;
  arc!: Arc;

  override Remove(id: number): void {
    if (!this.items.some(item => item.id === id)) return;
    objectMgr.Single(ICardViewSortBus).Remove(id);
    super.Remove(id);
    this.updateView();
  }

  override Clear(): void {
    super.Clear();
    objectMgr.Single(ICardViewSortBus).Update();
  }

  protected override addInternal(item: CardView): void {
    super.addInternal(item);
    this.updateView();
  }

  /** Cards still to be dealt keep their places free. */
  private updateView(): void {
    const [upper, lower] = objectMgr.Single(ICardViewSortBus).getIndexs();
    this.layOut(this.itemParent, upper);
    this.layOut(this.bottomItemParent, lower);
  }

  private layOut(row: SceneNode, ids: readonly number[]): void {
    this.getPosList(ids.length).forEach(({ angle, position }, i) => {
      const node = this.items.find(item => item.id === ids[i])?.node;
      if (!node) return;
      node.position = position;
      node.angle = angle;
      row.addChild(node);
    });
  }

  private getPosList(count: number): CardNodeModel[] {
    const { radius, step, top, full } = this.arc;
    const first = this.arc.first + (Math.max(0, full - count) * step) / 2;
    return Array.from({ length: count }, (_, i) => {
      const degrees = first + i * step;
      const arc = (degrees * Math.PI) / 180;
      return {
        angle: degrees - top,
        position: { x: radius * Math.cos(arc), y: radius * Math.sin(arc) },
      };
    });
  }
}
