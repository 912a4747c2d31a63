import { Button, Component } from '../../engine';
import {
  AutoBind,
  getTypeName,
  IAnalizeEvent,
  type IBinder,
  IDurationBus,
  KVPair,
  objectMgr,
} from '../../framework';
import { ISdkEvent, NoneSdkEvent, PlatHelper } from '../../host';
import { ITableInfo } from '../../table/round/interfaces';
import { IPopUpBus, type PopupType, QueuedPopBus } from '../../toolkit';
import { ILevelRewardHandler } from '../gifts/interfaces';
import { GainPopView } from '../rewards/interfaces';
import { IGameEvent, IPopEnent } from './interfaces';

@AutoBind(IAnalizeEvent)
export class NorvikAnalize implements IAnalizeEvent {
  SetEvent(eventName: string, values: KVPair[] = []): void {
    const param = values.map(({ key, value }) => ({ paramName: key, paramValue: value }));
    objectMgr.Single(ISdkEvent).reportData({ eventName, param });
  }
}

@AutoBind(IPopEnent)
export class PopEvent implements IPopEnent {
  Start(name: string): void {
    objectMgr.Single(IDurationBus).Start(name);
    objectMgr.Single(IAnalizeEvent).SetEvent('b_entry_game_page', [new KVPair('act_page', name)]);
  }

  End(name: string): void {
    const duration = new KVPair('duration', `${objectMgr.Single(IDurationBus).End(name)}`);
    objectMgr.Single(IAnalizeEvent).SetEvent('b_leave_game_page', [new KVPair('act_page', name), duration]);
  }
}

@AutoBind(IGameEvent)
export class GameEvent implements IGameEvent {
  /** Id of the table, stored because `ITableInfo` may be cleared before the result is reported. */
  private table = '';

  /**
   * Reports the start of a round. The reported level is always -1, because it comes from the level rewards,
   * which no scene uses.
   */
  Start(): void {
    this.table = objectMgr.Single(ITableInfo).id;
    objectMgr.Single(ISdkEvent).gameLevel(`${objectMgr.Single(ILevelRewardHandler).level}`, this.table);
  }

  End(isWin: boolean): void {
    const table = objectMgr.Single(ITableInfo).id || this.table;
    const reports = objectMgr.Single(ISdkEvent);
    if (isWin) reports.successLevel(table);
    else reports.failedLevel(table);
  }
}

/** Reports each opened pop-up as a visit to a page. */
export class QueuedPopBusWithAnalize extends QueuedPopBus {
  private readonly _dic = new Set<string>();

  override SetActiveImmediately(type: PopupType, active: boolean): void {
    this.registedPop(type);
    super.SetActiveImmediately(type, active);
  }

  /** Unused: whether a pop-up should be left out of the reports. */
  isExclude(name: string): boolean {
    return name === getTypeName(GainPopView);
  }

  private registedPop(type: PopupType): void {
    const popup = this.GetPopup(type);
    const name = getTypeName(type);
    if (!popup || this._dic.has(name)) return;
    this._dic.add(name);
    const page = `popup_${name}`;
    const visits = objectMgr.Single(IPopEnent);
    popup.onOpen.Add(() => visits.Start(page));
    popup.onClose.Add(() => visits.End(page));
  }
}

/**
 * Turns on analytics events for opened pop-ups. Without a host, events are written to the log instead of
 * being sent.
 */
export class EventBinder implements IBinder {
  Bind(): void {
    objectMgr.BindInterfaceImpl(IPopUpBus, QueuedPopBusWithAnalize);
    if (PlatHelper.isNotSupport) objectMgr.BindInterfaceImpl(ISdkEvent, NoneSdkEvent);
  }
}

/** Reports each click on the node's button. */
export class ButtonEventKey extends Component {
  key = '';

  start(): void {
    if (!this.node.get(Button)) return;
    this.node.on('click', () =>
      objectMgr.Single(IAnalizeEvent).SetEvent('u_click_game_btn', [new KVPair('btn_name', this.key)]),
    );
  }
}

/** Reports each press of the start button. */
export class BStartGameEvent extends Component {
  override start(): void {
    this.node.on('up', () => objectMgr.Single(ISdkEvent).reportData({ eventName: 'b_start_game' }));
  }
}
