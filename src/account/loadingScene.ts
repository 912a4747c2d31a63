// Start-up: binds the classes that differ between Android and browsers. Next: connection/connect.ts.

import { Component, device } from '../engine';
import { objectMgr } from '../framework';
import { IRewardAd, NoneRewardAd, RewardAdDecorater } from '../host';
import { AppUIType } from '../table/round/interfaces';
import { IBgmBus } from '../table/sounds/interfaces';
import { IClinetLocalData, ILoginProcesser, IPlatformBinder, ISetingGame } from './interfaces';

/** Binds the classes that differ between Android and browsers. */
export class CustomizeBind extends Component {
  onLoad(): void {
    const isPhone = device.os === 'android';
    this.initSdkBind(isPhone);
    this.initPlatformMessageBind(isPhone);
  }

  private initSdkBind(isPhone: boolean): void {
    objectMgr.BindInterfaceImpl(IRewardAd, isPhone ? RewardAdDecorater : NoneRewardAd);
  }

  private initPlatformMessageBind(isPhone: boolean): void {
    for (const binder of objectMgr.GetNewedObjects(IPlatformBinder)) binder.Bind(isPhone);
  }
}

export class LoadingScene extends Component {
  start(): void {
    objectMgr.Single(IBgmBus).PlayByType(AppUIType.Lobby);
    objectMgr.Single(ISetingGame).updateAll();
  }

  /** Shows the login panel to a player who has agreed to the terms but has no stored login. */
  openLoginButton(): void {
    const stored = objectMgr.Single(IClinetLocalData);
    if (stored.getAgreePrivaty() && !(stored.getToken() && stored.getUserId())) {
      objectMgr.Single(ILoginProcesser).setActive(true);
    }
  }
}
