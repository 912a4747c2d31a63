import type { Point, SceneNode } from '../../engine';
import { objectMgr } from '../../framework';
import { IMasterModel } from '../bidding/interfaces';
import { RoundState } from '../round/roundState';
import { IOwnTokenBus } from '../seats/interfaces';
import type { CardView } from './cardFace';
import { AnimedCardsView } from './deal';
import { type CardRows, ICardsSelectModel, ICardViewSortBus, IOwnCardsViewAnimBus } from './interfaces';

const FARMER_CARDS = 17;
const LANDLORD_CARDS = 20;

/** Splits the hand into two rows. Cards of equal rank share a row. */
export class CardViewSortBus implements ICardViewSortBus {
  private orders: CardRows = [[], []];

  getDevided(): number {
    return Math.floor(this.fullHandSize() / 2) + 1;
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

  protected lowerRowStart(ids: readonly number[], at: number): number {
    const { ownCards } = objectMgr.Single(ICardsSelectModel);
    const nums = ids.map(id => ownCards[id]!.num);
    let start = at;
    while (start < ids.length && nums[start] === nums[start - 1]) start++;
    return start;
  }

  private split(ids: readonly number[]): void {
    const lower = this.fullHandSize() - this.getDevided() + 1;
    const at = ids.length > lower ? this.lowerRowStart(ids, ids.length - lower) : ids.length;
    this.orders = [ids.slice(0, at), ids.slice(at)];
  }

  private fullHandSize(): number {
    if (objectMgr.Single(ICardsSelectModel).ownCardsIds.length > FARMER_CARDS) return LANDLORD_CARDS;
    // `isPlayAnim` is true during the bidding, when `IMasterModel` may still refer to the previous round.
    if (objectMgr.Single(IOwnCardsViewAnimBus).isPlayAnim) return FARMER_CARDS;
    return objectMgr.Single(IOwnTokenBus).Test(objectMgr.Single(IMasterModel))
      ? LANDLORD_CARDS
      : FARMER_CARDS;
  }
}

/** Splits the hand into two rows. Cards of equal rank may be in different rows. */
@RoundState(ICardViewSortBus)
export class CardViewSortNotMoveEqualsBus extends CardViewSortBus {
  protected override lowerRowStart(_ids: readonly number[], at: number): number {
    return at;
  }
}

/** Position and rotation of a card in its row. */
interface CardNodeModel {
  readonly angle: number;
  readonly position: Point;
}

/** The arc along which the cards of a row are placed. Angles are in degrees. */
interface Arc {
  readonly radius: number;
  /** Angle of the first card in a row of `rowSize` cards. */
  readonly first: number;
  /** Angle from one card to the next. */
  readonly step: number;
  /** Angle of the highest point of the arc, where a card stands upright. */
  readonly top: number;
  /** Number of cards in a full row. Shorter rows are centred. */
  readonly rowSize: number;
}

/** The player's hand in two curved rows. */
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

  /** Lays out both rows, with gaps for cards that have not been dealt yet. */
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
    const { radius, step, top, rowSize } = this.arc;
    const first = this.arc.first + (Math.max(0, rowSize - count) * step) / 2;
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
