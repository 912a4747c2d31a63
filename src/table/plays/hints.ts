import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { type ICardModel, ICardSelectBus, ICardSelectTri, ICardsSelectModel } from '../cards/interfaces';
import { IReqFirstDisCardTip } from '../messages/interfaces';
import { IResFirstDisCardTip } from '../messages/plays';
import { RoundState } from '../round/roundState';
import { ISystemOpState } from '../turns/interfaces';
import { IAutoCardTipModel, ICardTipBus, IRules, ITargetCardsModel } from './interfaces';

/** Selects one hint after another. A hint is a play that the player could make now. */
export class CardTipBus implements ICardTipBus {
  /** The cached hints. Each hint is a list of positions in the hand. */
  private catche?: number[][] = undefined;
  private index = 0;

  get tipable(): boolean {
    const hints = this.hints();
    return !hints || hints.length > 0;
  }

  AutoRun(): void {
    if (objectMgr.Single(IAutoCardTipModel).isAuto) this.Run();
  }

  Run(): void {
    const hints = this.hints();
    if (!hints) return;
    if (hints.length) {
      const model = objectMgr.Single(ICardsSelectModel);
      const hint = hints[this.index++ % hints.length]!;
      model.selectedCardIds = hint.map(position => model.ownCardsIds[position]!);
    }
    objectMgr.Single(ICardSelectTri).Apply();
  }

  Suggest(cards: ICardModel[]): void {
    objectMgr.Single(ICardSelectBus).LoadSelectIndex(cards);
    objectMgr.Single(ICardSelectTri).Apply();
  }

  Clear(): void {
    this.catche = undefined;
    this.index = 0;
  }

  private hints(): number[][] | undefined {
    this.catche ??= this.search();
    return this.catche;
  }

  private search(): number[][] | undefined {
    const hand = objectMgr.Single(ICardSelectBus).takeHandCards();
    const target = objectMgr.Single(ITargetCardsModel).cards;
    if (!target.length) return hand.map((_, position) => [position]).reverse();
    try {
      return objectMgr.Single(IRules).GetGreatIndexes(hand, target);
    } catch (error) {
      console.error('CardTipBus.ruletip error', error);
      return undefined;
    }
  }
}

/** Asks the server for a hint when the player leads. */
@RoundState(ICardTipBus)
export class CardTipBusWithServer extends CardTipBus {
  /** The cards that were selected when the client last asked the server for a hint. */
  private selectedBefore = '';

  override Run(): void {
    if (objectMgr.Single(ITargetCardsModel).cards.length) {
      super.Run();
      return;
    }
    this.selectedBefore = this.selected();
    send(IReqFirstDisCardTip);
    log('send firet');
  }

  /** Ignores the server's hint if the player has selected other cards since the request. */
  override Suggest(cards: ICardModel[]): void {
    if (this.selected() === this.selectedBefore) super.Suggest(cards);
  }

  private selected(): string {
    return objectMgr.Single(ICardsSelectModel).selectedCardIds.join();
  }
}

@AutoBind(IAutoCardTipModel)
export class AutoTipModel implements IAutoCardTipModel {
  private _isAuto = false;

  get isAuto(): boolean {
    return this._isAuto && objectMgr.Single(ISystemOpState).canOperated();
  }

  set isAuto(isAuto: boolean) {
    this._isAuto = isAuto;
  }
}

@autoJoin(IResFirstDisCardTip)
export class FirstDisCardTipDealer implements IProtoDealer<IResFirstDisCardTip> {
  Deal(_net: INet, { cards }: IResFirstDisCardTip): void {
    log('FirstDisCardTipDealer');
    objectMgr.Single(ICardTipBus).Suggest(cards);
  }
}
