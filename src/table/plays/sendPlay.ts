import { AutoBind, objectMgr, send } from '../../framework';
import { ICardSelectBus } from '../cards/interfaces';
import { IDiscardReq } from '../messages/interfaces';
import { IPassSound } from '../sounds/interfaces';
import { IOutCardsTri, IRules, RuleType } from './interfaces';

/** What the player does in his turn goes to the server. */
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
