import { app, clock, log, type Timer } from '../engine';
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
 * previous delay. After five failed attempts, a dialog lets the player try again. The client also tries again when
 * the player returns or the device has a network again: many phones disconnect apps in the background.
 */
@AutoBind(IReconnect)
export class Reconnect implements IReconnect {
  private isRunning = false;
  private retryCount = 0;
  private hasGivenUp = false;
  /** Why the player was logged out. Only the player can then start the reconnection again. */
  private logoutReason?: string;
  private pending?: Timer;

  constructor() {
    // The delay lets `DelayExcuter` close the connection first. This may have been the last attempt.
    app.onShow(() => clock.after(0, () => this.resume()));
    app.onOnline(() => this.resume());
  }

  get isRun(): boolean {
    return this.isRunning;
  }

  Run(): void {
    log('Reconnect.run', this.isRunning);
    this.isRunning = true;
    const overlay = objectMgr.Single(IReconnectViewBus);
    if (this.retryCount >= maxCount) {
      log('Reconnect.showTip');
      this.hasGivenUp = true;
      if (!this.logoutReason) objectMgr.Single(INetConfig).Reset();
      for (const observer of objectMgr.GetNewedObjects(IReconnectBus))
        observer.Do(this.logoutReason ?? FAILED);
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
    this.hasGivenUp = false;
    this.logoutReason = undefined;
    this.pending?.stop();
    this.pending = undefined;
    objectMgr.Single(IReconnectViewBus).HideLoading();
  }

  ReStart(): void {
    if (NetMgr.GetNet()?.isConnected) return;
    this.Stop();
    this.Start();
  }

  GiveUp(logoutReason?: string): void {
    this.logoutReason = logoutReason;
    this.retryCount = maxCount;
    send(IClose); // closes the connection, which calls `Run`
  }

  private resume(): void {
    // In the background, a reconnection could log out another phone on which the player is playing now.
    if (!this.hasGivenUp || this.logoutReason || app.hidden) return;
    objectMgr.Single(ITips).hide();
    this.ReStart();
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
