import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { ICardSelectBus, ICardSelectTri, ICardsSelectModel } from '../cards/interfaces';
import { IReqFirstDisCardTip } from '../messages/interfaces';
import { IResFirstDisCardTip } from '../messages/plays';
import { ISystemOpState } from '../turns/interfaces';
import { IAutoCardTipModel, ICardTipBus, IRules, ITargetCardsModel } from './interfaces';

/** Offers the plays that beat the target, one after another. */
export class CardTipBus implements ICardTipBus {
  /** The hints as positions in the hand. Searched only once per target. */
  private catche?: number[][];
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

/** Asks the server for a hint if the player leads. */
@AutoBind(ICardTipBus)
export class CardTipBusWithServer extends CardTipBus {
  override Run(): void {
    if (objectMgr.Single(ITargetCardsModel).cards.length) {
      super.Run();
      return;
    }
    send(IReqFirstDisCardTip);
    log('send firet');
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
    objectMgr.Single(ICardSelectBus).LoadSelectIndex(cards);
    objectMgr.Single(ICardSelectTri).Apply();
  }
}
