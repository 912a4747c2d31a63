import { Component, type Point, stage, type TouchInfo, type TouchKind } from '../../engine';
import { AutoBind, Clear, objectMgr } from '../../framework';
import { RuleCardTip } from '../../rules';
import { IExtraConvert } from '../plays/interfaces';
import { RoundState } from '../round/roundState';
import { IGameSound } from '../sounds/interfaces';
import { ISystemOpState } from '../turns/interfaces';
import {
  IBoundaryBus,
  ICardSelectBus,
  ICardSelectTri,
  ICardsSelectModel,
  ICardsSelectView,
  ICardsSelectViewBus,
  IDragSelectAutoTip,
  IDragSelectTri,
} from './interfaces';

/** A touch that began on a card. */
interface Drag {
  /** Id of the card where the touch began. */
  readonly start: number;
  /** Id of the card that the finger reached last. */
  end: number;
  /** The value of `ownCardsIds` when the touch began. */
  readonly hand: readonly number[];
}

/** Selects the cards in `touched`, or deselects them if `selection` contains them. */
function toggle(selection: readonly number[], touched: readonly number[]): number[] {
  return [...selection.filter(id => !touched.includes(id)), ...touched.filter(id => !selection.includes(id))];
}

/**
 * Toggles the selection of all cards from the first touched card to the card under the finger. Several fingers
 * can do this at the same time.
 */
@RoundState(IDragSelectTri)
export class DragSelectTri implements IDragSelectTri {
  /** The touches that began on a card, by finger. */
  private readonly drags = new Map<number, Drag>();
  /** The selection as it was before the current touches. */
  private backup: number[] = [];

  Start(worldPos: Point, finger = 0): void {
    const model = objectMgr.Single(ICardsSelectModel);
    const start = this.findViewId(worldPos);
    this.cancelOutdated();
    if (start >= 0) {
      this.updateBackup();
      this.drags.set(finger, { start, end: -1, hand: model.ownCardsIds });
      this.Run(worldPos, finger);
    } else if (this.drags.size === 0) {
      Clear(model.selectedCardIds);
      objectMgr.Single(ICardsSelectViewBus).Preview(model);
    }
  }

  Run(worldPos: Point, finger = 0): void {
    this.cancelOutdated();
    const drag = this.drags.get(finger);
    if (!drag) return;
    const end = this.findViewId(worldPos);
    if (end < 0 || end === drag.end) return;
    drag.end = end;
    const model = objectMgr.Single(ICardsSelectModel);
    const backup = this.backup.filter(id => model.ownCardsIds.includes(id));
    model.selectedCardIds = toggle(backup, this.touched(this.drags.values()));
    objectMgr.Single(ICardsSelectViewBus).Preview(model);
    objectMgr.Single(IGameSound).Play('selectcard');
  }

  Apply(finger = 0): void {
    this.cancelOutdated();
    const drag = this.drags.get(finger);
    this.drags.delete(finger);
    const isLast = this.drags.size === 0;
    // This finger only rests beside the cards while another finger selects some.
    if (!drag && !isLast) return;
    // While another finger selects cards, the play is incomplete, and none of its cards may be deselected.
    if (drag && isLast) {
      const { selectedCardIds } = objectMgr.Single(ICardsSelectModel);
      objectMgr.Single(IDragSelectAutoTip).Apply(toggle(selectedCardIds, this.touched([drag])));
    }
    this.updateBackup();
    objectMgr.Single(ICardSelectTri).Apply();
  }

  Cancel(): void {
    this.drags.clear();
  }

  /** Cancels touches if the player has received a new hand, or has played the card where the touch began. */
  private cancelOutdated(): void {
    const { ownCardsIds } = objectMgr.Single(ICardsSelectModel);
    for (const [finger, { start, hand }] of this.drags)
      if (hand !== ownCardsIds || !hand.includes(start)) this.drags.delete(finger);
  }

  /** Sets `backup` to the selection without the current touches. A hint may have changed the selection, too. */
  private updateBackup(): void {
    const { selectedCardIds } = objectMgr.Single(ICardsSelectModel);
    this.backup = toggle(selectedCardIds, this.touched(this.drags.values()));
  }

  /** Ids of all cards between the first and the last card of each touch. */
  private touched(drags: Iterable<Drag>): number[] {
    const ranges = [...drags].map(({ start, end }) => [Math.min(start, end), Math.max(start, end)] as const);
    const { ownCardsIds } = objectMgr.Single(ICardsSelectModel);
    return ownCardsIds.filter(id => ranges.some(([first, last]) => id >= first && id <= last));
  }

  /** Id of the topmost card at a point, or -1 if no card is there. */
  private findViewId(worldPos: Point): number {
    const bus = objectMgr.Single(IBoundaryBus);
    const cards = objectMgr.Single(ICardsSelectView).array;
    return cards.filter(card => bus.PointIn(worldPos, card.boundary)).at(-1)?.id ?? -1;
  }
}

/** After a drag, only the cards of the longest possible play stay selected. */
@AutoBind(IDragSelectAutoTip)
export class DragSelectAutoTip implements IDragSelectAutoTip {
  Apply(orgion: number[]): void {
    const model = objectMgr.Single(ICardsSelectModel);
    if (model.selectedCardIds.length <= orgion.length + 1) return;
    const { cards } = objectMgr.Single(ICardSelectBus).takeSelectCards();
    const best = RuleCardTip.ProcessSelectCard(objectMgr.Single(IExtraConvert).toExtraModels(cards));
    if (!best.length) return;
    const sorted = [...model.selectedCardIds].sort((a, b) => a - b);
    model.selectedCardIds = sorted.filter((_, position) => best.includes(position));
  }
}

/** Listens to all touches on the screen, except those that a button or another control handles. */
export abstract class ScreenListener extends Component {
  private stops: (() => void)[] = [];

  onDestroy(): void {
    for (const stop of this.stops) stop();
  }

  protected listen(kind: TouchKind, fn: (touch: TouchInfo) => void): void {
    this.stops.push(stage.onTouch(kind, fn));
  }
}

/**
 * Lets the player select cards by touch. A touch outside the cards deselects all cards, unless another finger is
 * selecting some.
 */
export class DragerForCardsSelect extends ScreenListener {
  start(): void {
    const drag = objectMgr.Single(IDragSelectTri);
    this.listen('down', ({ world, finger }) => drag.Start(world, finger));
    this.listen('move', ({ world, finger }) => drag.Run(world, finger));
    this.listen('up', ({ finger }) => drag.Apply(finger));
  }

  protected override listen(kind: TouchKind, fn: (touch: TouchInfo) => void): void {
    super.listen(kind, touch => {
      if (objectMgr.Single(ISystemOpState).canOperated()) fn(touch);
      else objectMgr.Single(IDragSelectTri).Cancel();
    });
  }
}
