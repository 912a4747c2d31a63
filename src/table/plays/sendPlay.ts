import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { ICardSelectBus } from '../cards/interfaces';
import { IDiscardReq } from '../messages/interfaces';
import { IDiscardRes } from '../messages/plays';
import { IPassSound } from '../sounds/interfaces';
import { IOutCardsTri, IRules, RuleType } from './interfaces';

/** What the player does in his turn goes to the server. His cards stay in the hand until it has agreed. */
@AutoBind(IOutCardsTri)
export class OutCardTri implements IOutCardsTri {
  Do(): void {
    const { cards } = objectMgr.Single(ICardSelectBus).takeSelectCards();
    const cardType = objectMgr.Single(IRules).getRule(cards).type;
    send(IDiscardReq, { cardType, cards });
  }

  Pass(): void {
    send(IDiscardReq, { cardType: RuleType.None, cards: [] });
    objectMgr.Single(IPassSound).Play();
  }
}

/** After a refusal the player may choose again. */
@autoJoin(IDiscardRes)
export class DiscardErrorDealer implements IProtoDealer<IDiscardRes> {
  Deal(_net: INet, { errorCode }: IDiscardRes): void {
    log('DiscardErrorDealer', errorCode);
  }
}
