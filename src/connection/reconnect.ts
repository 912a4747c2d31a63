import { clock, log, type Timer } from '../engine';
import {
  AutoBind,
  autoJoin,
  type IBinder,
  IClose,
  IConnect,
  type IProtoDealer,
  NetMgr,
  objectMgr,
  send,
} from '../framework';
import { ILoadingBus, ITips } from '../toolkit';
import { IDelayRunner, INetConfig, IReconnect, IReconnectBus, IReconnectViewBus } from './interfaces';

const maxCount = 5;
const FAILED = '重新连接失败';

/**
 * Reconnects when the connection has closed. The delay before each attempt is one second longer than the
 * previous delay. After five failed attempts, a dialog lets the player try again.
 */
@AutoBind(IReconnect)
export class Reconnect implements IReconnect {
  private isRunning = false;
  private retryCount = 0;
  /** The text of the dialog that is shown when the client gives up. */
  private message = FAILED;
  private pending?: Timer;

  get isRun(): boolean {
    return this.isRunning;
  }

  Run(): void {
    log('Reconnect.run', this.isRunning);
    this.isRunning = true;
    const overlay = objectMgr.Single(IReconnectViewBus);
    if (this.retryCount >= maxCount) {
      log('Reconnect.showTip');
      for (const observer of objectMgr.GetNewedObjects(IReconnectBus)) observer.Do(this.message);
      overlay.HideLoading();
      return;
    }
    this.pending ??= clock.after(this.retryCount, () => this.connect());
    this.retryCount++;
    overlay.ShowLoading();
  }

  Start(): void {
    log('Reconnect.Start');
    if (!this.isRunning) this.Run();
  }

  Stop(): void {
    this.isRunning = false;
    this.retryCount = 0;
    this.message = FAILED;
    this.pending?.stop();
    this.pending = undefined;
    objectMgr.Single(IReconnectViewBus).HideLoading();
  }

  ReStart(): void {
    if (NetMgr.GetNet()?.isConnected) return;
    this.Stop();
    this.Start();
  }

  GiveUp(message = FAILED): void {
    this.message = message;
    this.retryCount = maxCount;
    send(IClose); // closes the connection, which calls `Run`
  }

  private connect(): void {
    log('Reconnect.connect');
    this.pending = undefined;
    send(IConnect, objectMgr.Single(INetConfig).GetAddress());
  }
}

@AutoBind(IReconnectViewBus)
export class ReconnectViewBus implements IReconnectViewBus {
  isShowLoading = true;

  ShowLoading(): void {
    if (this.isShowLoading) objectMgr.Single(ILoadingBus).Show({ msg: '正在重连中，请稍后...' });
  }

  HideLoading(): void {
    objectMgr.Single(ILoadingBus).Hide();
  }
}

export class DisconnectTip implements IReconnectBus {
  Do(content: string): void {
    objectMgr.Single(ITips).show({
      content,
      canCancel: false,
      confirmFunc: () => objectMgr.Single(IReconnect).ReStart(),
    });
  }
}

export class ReconnectBusBinder implements IBinder {
  Bind(): void {
    objectMgr.AddToNewed(IReconnectBus, new DisconnectTip());
  }
}

@autoJoin(IClose)
export class DisconnectDealer implements IProtoDealer<IClose> {
  Deal(): void {
    objectMgr.Single(IReconnect).Run();
    objectMgr.Single(IDelayRunner).Stop();
  }
}
