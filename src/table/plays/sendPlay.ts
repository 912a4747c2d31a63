import { log } from '../../engine';
import { AutoBind, autoJoin, type INet, type IProtoDealer, objectMgr, send } from '../../framework';
import { ICardSelectBus } from '../cards/interfaces';
import { IDiscardReq } from '../messages/interfaces';
import { IDiscardRes } from '../messages/plays';
import { IPassSound } from '../sounds/interfaces';
import { IUserOperationBus } from '../turns/interfaces';
import { IOutCardsTri, IRules, RuleType } from './interfaces';

/** Played cards stay in the hand until the server confirms the play. */
@AutoBind(IOutCardsTri)
export class OutCardTri implements IOutCardsTri {
  Do(): void {
    const { cards } = objectMgr.Single(ICardSelectBus).takeSelectCards();
    const cardType = objectMgr.Single(IRules).getRule(cards).type;
    this.send({ cardType, cards });
  }

  Pass(): void {
    this.send({ cardType: RuleType.None, cards: [] });
    objectMgr.Single(IPassSound).Play();
  }

  private send(play: IDiscardReq): void {
    send(IDiscardReq, play);
    objectMgr.Single(IUserOperationBus).Sent();
  }
}

/** Lets the player choose again if the server has rejected a play. */
@autoJoin(IDiscardRes)
export class DiscardErrorDealer implements IProtoDealer<IDiscardRes> {
  Deal(_net: INet, { errorCode }: IDiscardRes): void {
    log('DiscardErrorDealer', errorCode);
    if (errorCode !== 0) objectMgr.Single(IUserOperationBus).Refused();
  }
}
