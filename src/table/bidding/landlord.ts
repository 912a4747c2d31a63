import { Component, type SceneNode } from '../../engine';
import { AutoBind, type IBinder, IForeacher, objectMgr, TypeHelper } from '../../framework';
import { AnimView, type MoveToTargetAnimView } from '../../toolkit';
import { ILastCardAnimBus } from '../cards/interfaces';
import { laterInRound } from '../round/laterInRound';
import { type IToken, ITokenViewBus, Place } from '../seats/interfaces';
import { IUserOperationTipBus, UserOperationType } from '../turns/interfaces';
import {
  IMasterAnimView,
  IMasterBus,
  type IMasterBusModel,
  IMasterModel,
  IMasterView,
  IMasterViewBus,
} from './interfaces';

@AutoBind(IMasterModel)
export class MasterModel implements IMasterModel {
  id = Place.Nobody;
}

/** The server has named the landlord. */
@AutoBind(IMasterBus)
export class MasterBus implements IMasterBus {
  Process(modle: IMasterBusModel): void {
    for (const observer of objectMgr.GetNewedObjects(IMasterBus)) observer.Process(modle);
  }
}

/** What follows when the landlord is known. In a round that was running already the outcome shows at once. */
export class MasterBunder implements IBinder {
  Bind(): void {
    for (const observer of [AnimLastCard, SetMasterToken, ShowTip, ShowMasterAnim, ShowMark]) {
      objectMgr.AddToNewed(IMasterBus, new observer());
    }
  }
}

class AnimLastCard implements IMasterBus {
  Process({ isReInGame }: IMasterBusModel): void {
    const cards = objectMgr.Single(ILastCardAnimBus);
    if (isReInGame) cards.PlayEnd();
    else cards.Play();
  }
}

class SetMasterToken implements IMasterBus {
  Process({ token }: IMasterBusModel): void {
    objectMgr.Single(IMasterModel).id = token.id;
  }
}

class ShowTip implements IMasterBus {
  Process({ token }: IMasterBusModel): void {
    objectMgr.Single(IUserOperationTipBus).Process({ id: token.id, state: UserOperationType.Master });
  }
}

class ShowMasterAnim implements IMasterBus {
  Process({ token, isReInGame }: IMasterBusModel): void {
    if (isReInGame) return;
    for (const view of objectMgr.GetNewedObjects(IMasterAnimView)) {
      view.target = token.id;
      if (!view.anim) continue;
      TypeHelper.TryClear(view.anim);
      view.anim.Play();
    }
  }
}

/** When the figure has arrived, in seconds. */
const ARRIVAL = 1.5;

class ShowMark implements IMasterBus {
  Process({ token, isReInGame }: IMasterBusModel): void {
    const mark = () => objectMgr.Single(IForeacher).ModelForeachView(IMasterView, IMasterViewBus, token);
    if (isReInGame) mark();
    else laterInRound(ARRIVAL, mark);
  }
}

@AutoBind(IMasterViewBus)
export class MasterViewBus implements IMasterViewBus {
  Process(modle: IToken, view: IMasterView): void {
    view.active = modle.id === view.id;
  }
}

/** The landlord's figure appears in the middle of the table and flies to his seat. */
export class MasterAnimView extends Component implements IMasterAnimView {
  /** One at each seat. */
  targets: SceneNode[] = [];
  moveto!: MoveToTargetAnimView;

  start(): void {
    objectMgr.AddToNewed(IMasterAnimView, this);
  }

  get anim(): AnimView | undefined {
    return this.node.get(AnimView);
  }

  set target(token: number) {
    const seats = objectMgr.Single(ITokenViewBus);
    const target = this.targets.find(node => seats.getToken(node) === token);
    if (target) this.moveto.target = target;
  }
}
