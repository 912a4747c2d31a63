import type { Label } from '../../engine';
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import { ActivableView, AnimView, IActivableViewBus } from '../../toolkit';
import { RoundState } from '../round/roundState';
import { ICardCountSound, IGameSound } from '../sounds/interfaces';
import {
  ICardCountAnimView,
  ICardCountAnimViewBus,
  ICardCountBus,
  type ICardCountModel,
  ICardCountsModel,
  ICardCountView,
  ICardCountViewBus,
  ITokenViewBus,
} from './interfaces';
import { TokenableView } from './places';

@RoundState(ICardCountsModel)
export class CardCountsModel implements ICardCountsModel {
  array: ICardCountModel[] = [];
}

@AutoBind(ICardCountBus)
export class CardCountBus implements ICardCountBus {
  Show(v: boolean): void {
    objectMgr.Single(IActivableViewBus).SetActive(ICardCountView, v);
  }

  Process(modle: ICardCountModel[]): void {
    const filter = objectMgr.Single(IIdFilter);
    const viewBus = objectMgr.Single(ICardCountViewBus);
    for (const count of modle) {
      for (const view of objectMgr.GetNewedObjects(ICardCountView)) {
        if (filter.Test(count, view)) viewBus.Process(count, view);
      }
    }
    objectMgr.Single(IForeacher).ForeachModel(ICardCountAnimView, IIdFilter, ICardCountAnimViewBus, modle);
    objectMgr.Single(ICardCountsModel).array = modle;
  }
}

@AutoBind(ICardCountViewBus)
export class CardCountViewBus implements ICardCountViewBus {
  Process({ count }: ICardCountModel, view: ICardCountView): void {
    view.count = `${count}`;
  }
}

/** Announces how many cards a seat has left, and warns when there are three. */
export class CardCountAnimViewBus implements ICardCountAnimViewBus {
  private readonly counts = new Map<number, number>();

  Process(modle: ICardCountModel, view: ICardCountAnimView): void {
    const { id, count } = modle;
    if (this.counts.get(id) === count) return;
    if (this.isWarnable(modle)) {
      view.anim?.Play();
      objectMgr.Single(IGameSound).Play('warn');
    }
    objectMgr.Single(ICardCountSound).Play(count);
    this.counts.set(id, count);
  }

  protected isWarnable({ count }: ICardCountModel): boolean {
    return count === 3;
  }
}

/** Warns once per round for each seat, as soon as the seat has three or fewer cards left. */
@RoundState(ICardCountAnimViewBus)
export class CardCountAnimViewLimitedBus extends CardCountAnimViewBus {
  private readonly warned = new Set<number>();

  protected override isWarnable({ id, count }: ICardCountModel): boolean {
    if (this.warned.has(id) || count < 1 || count > 3) return false;
    this.warned.add(id);
    return true;
  }
}

export class CardCountView extends ActivableView implements ICardCountView {
  countTxt!: Label;

  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  set count(v: string) {
    this.countTxt.text = v;
  }

  start(): void {
    objectMgr.AddToNewed(ICardCountView, this);
  }
}

export class CardCountAnimView extends TokenableView implements ICardCountAnimView {
  get anim(): AnimView | undefined {
    return this.node.get(AnimView);
  }

  start(): void {
    objectMgr.AddToNewed(ICardCountAnimView, this);
  }
}
