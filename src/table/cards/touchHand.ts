import { Component, type Point, stage, type TouchInfo, type TouchKind } from '../../engine';
import { AutoBind, Clear, objectMgr } from '../../framework';
import { RuleCardTip } from '../../rules';
import { IExtraConvert } from '../plays/interfaces';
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

/** State of a touch until the finger is lifted. */
interface Drag {
  /** Id of the card where the touch began, or -1 if the touch began outside the cards. */
  readonly start: number;
  /** Id of the card that the finger reached last. */
  end: number;
  /** The selection before the touch. */
  readonly backup: number[];
  /** The value of `ownCardsIds` when the touch began. The touch is cancelled if the player's cards change. */
  readonly hand: readonly number[];
}

/** Toggles the selection of all cards from the first touched card to the card under the finger. */
@AutoBind(IDragSelectTri)
export class DragSelectTri implements IDragSelectTri {
  private drag?: Drag;

  Start(worldPos: Point): void {
    const model = objectMgr.Single(ICardsSelectModel);
    const start = this.findViewId(worldPos);
    this.drag = { start, end: -1, backup: [...model.selectedCardIds], hand: model.ownCardsIds };
    if (start >= 0) {
      this.Run(worldPos);
    } else {
      Clear(model.selectedCardIds);
      objectMgr.Single(ICardsSelectViewBus).Preview(model);
    }
  }

  Run(worldPos: Point): void {
    const { drag } = this;
    if (!drag || drag.start < 0 || !this.isCurrent(drag)) return;
    const end = this.findViewId(worldPos);
    if (end < 0 || end === drag.end) return;
    drag.end = end;
    this.toggleRange(drag);
    objectMgr.Single(IGameSound).Play('selectcard');
  }

  Apply(): void {
    const { drag } = this;
    this.drag = undefined;
    if (!drag || !this.isCurrent(drag)) return;
    objectMgr.Single(IDragSelectAutoTip).Apply(drag.backup);
    objectMgr.Single(ICardSelectTri).Apply();
  }

  private isCurrent({ hand }: Drag): boolean {
    return hand === objectMgr.Single(ICardsSelectModel).ownCardsIds;
  }

  private toggleRange({ start, end, backup, hand }: Drag): void {
    const model = objectMgr.Single(ICardsSelectModel);
    const range = hand.filter(id => id >= Math.min(start, end) && id <= Math.max(start, end));
    model.selectedCardIds = [
      ...backup.filter(id => hand.includes(id) && !range.includes(id)),
      ...range.filter(id => !backup.includes(id)),
    ];
    objectMgr.Single(ICardsSelectViewBus).Preview(model);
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

/** Lets the player select cards by touch. A touch outside the cards deselects all cards. */
export class DragerForCardsSelect extends ScreenListener {
  start(): void {
    const drag = objectMgr.Single(IDragSelectTri);
    this.listen('down', ({ world }) => drag.Start(world));
    this.listen('move', ({ world }) => drag.Run(world));
    this.listen('up', () => drag.Apply());
  }

  protected override listen(kind: TouchKind, fn: (touch: TouchInfo) => void): void {
    super.listen(kind, touch => {
      if (objectMgr.Single(ISystemOpState).canOperated()) fn(touch);
    });
  }
}
