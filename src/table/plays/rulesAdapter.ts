import { AutoBind, objectMgr } from '../../framework';
import {
  type BaseCard,
  CardFactory,
  CardsCompositionInfo,
  CardTypes,
  CardValues,
  DDZRule,
  TakeCardType,
} from '../../rules';
import type { ICardModel } from '../cards/interfaces';
import { IExtraConvert, IRules } from './interfaces';
import { ExtraRule } from './playCodes';

@AutoBind(IExtraConvert)
export class ExtraConvert implements IExtraConvert {
  toTakeCardTypeInfo(models: ICardModel[]) {
    return DDZRule.getTakeCardsType(this.toComposition(models), true);
  }

  toComposition(models: ICardModel[]) {
    return new CardsCompositionInfo(this.toExtraModels(models));
  }

  toExtraModels(models: ICardModel[]) {
    return models.map(model => this.toExtraModel(model));
  }

  toExtraModel({ num, color }: ICardModel) {
    return num === CardValues.VALUE_JOKER_SMALL
      ? CardFactory.createByTypeAndId(CardTypes.JOKER, num + color - CardTypes.JOKER)
      : CardFactory.createByTypeAndId(color, num);
  }
}

@AutoBind(IRules)
export class ExtraRules implements IRules {
  isGreat(modelsA: ICardModel[], modelsB: ICardModel[]) {
    const convert = objectMgr.Single(IExtraConvert);
    return DDZRule.checkTakeCard2(convert.toComposition(modelsA), convert.toTakeCardTypeInfo(modelsB));
  }

  getRule(models: ICardModel[]) {
    const info = objectMgr.Single(IExtraConvert).toTakeCardTypeInfo(models);
    return new ExtraRule(info?.type ?? TakeCardType.Invalid);
  }

  GetGreatIndexes(selfModels: ICardModel[], targetModels: ICardModel[]) {
    const convert = objectMgr.Single(IExtraConvert);
    const hand = convert.toExtraModels(selfModels);
    const target = convert.toTakeCardTypeInfo(targetModels);
    const hints = DDZRule.getPromptTakeCard(new CardsCompositionInfo(hand), target) ?? [];
    return hints.map(hint => this.toIndexes(hint, hand));
  }

  toIndexes(outputCards: BaseCard[], orgionCards: BaseCard[]) {
    return outputCards.map(card => orgionCards.findIndex(held => held.index === card.index));
  }
}
