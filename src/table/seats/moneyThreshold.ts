/*
 * Marks the seats whose player's balance rises from below a limit to that limit or above.
 * `SavePlayersMoney` has to run before the balances change, because `Run` compares the live
 * balances with the saved numbers. `Run` makes one result per player and passes the list on to the
 * views, which register themselves in `start`.
 */
import { AutoBind, IForeacher, IIdFilter, objectMgr } from '../../framework';
import { AnimView } from '../../toolkit';
import {
  IPlayersModel,
  IReachTipBus,
  type IReachTipModel,
  IReachTipView,
  IReachTipViewBus,
} from './interfaces';
import { TokenableView } from './places';

/** A seat is marked when its player reaches this balance, in yuan. */
const THRESHOLD = 300;

@AutoBind(IReachTipBus)
export class ReachTipBus implements IReachTipBus {
  private readonly before = new Map<number, number | undefined>();

  SavePlayersMoney(): void {
    for (const { id, info } of objectMgr.Single(IPlayersModel).array) this.before.set(id, info.money);
  }

  Run(): void {
    const tips = objectMgr.Single(IPlayersModel).array.map(({ id, info }) => {
      // A player without a saved balance counts as already at the limit and is not marked, since
      // 300 < 300 is false.
      const before = this.before.get(id) ?? THRESHOLD;
      return { id, active: before < THRESHOLD && (info.money ?? 0) >= THRESHOLD };
    });
    objectMgr.Single(IForeacher).ForeachModel(IReachTipView, IIdFilter, IReachTipViewBus, tips);
  }
}

@AutoBind(IReachTipViewBus)
export class ReachTipViewBus implements IReachTipViewBus {
  Process({ active }: IReachTipModel, view: IReachTipView): void {
    view.active = active;
  }
}

export class ReachTipView extends TokenableView implements IReachTipView {
  set active(v: boolean) {
    // Setting `false` does nothing, so an animation that is already running goes on.
    if (v) this.node.get(AnimView)?.Play();
  }

  start(): void {
    objectMgr.AddToNewed(IReachTipView, this);
  }
}
