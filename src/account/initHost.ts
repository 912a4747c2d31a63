// Start-up: on Android, initialises the services of the host application, then sends the device data to the
// server. Next: autoLogin.ts, which handles the reply.

import { clock, device, log, type Timer } from '../engine';
import { AutoBind, objectMgr, send } from '../framework';
import { EventManager, EventMessage, IInitAd, ISdkEvent, ISdkLogin, ISplashAd } from '../host';
import { IClinetLocalData, IInitNorvikUserConfig, IInitSdk, INorvikUserConfigReq } from './interfaces';

const { sdkVideoMessage, sdkLoginMessage } = EventMessage;

/** How long the client waits for the id from the anti-fraud service, in seconds. */
const ID_TIMEOUT = 15;

@AutoBind(IInitSdk)
export class InitSdk implements IInitSdk {
  /** False after the splash advertisement has been shown. */
  private _isShowSplashAd = true;
  private timeout?: Timer;
  /** False while the client waits for the id from the anti-fraud service. */
  private isReady = false;

  init(): void {
    if (device.os !== 'android') return;
    EventManager.getInstance().addEventListener(sdkVideoMessage.ON_INIT_ANTI_DOWN, this.onInitAntiDown, this);
    const { isReady } = this;
    if (!isReady) this.waitForId();
    const initAd = objectMgr.Single(IInitAd);
    initAd.init(); // has to be first, because it creates `callAndroid`, which the login needs
    objectMgr.Single(ISdkLogin).init();
    objectMgr.Single(ISdkEvent).init();
    initAd.initOtherSDK();
    // On a new connection, the server needs the device data again.
    if (isReady) objectMgr.Single(IInitNorvikUserConfig).send();
  }

  private waitForId(): void {
    EventManager.getInstance().addEventListener(sdkLoginMessage.ON_HS_DID_CALL, this.onHSDidCall, this);
    this.timeout ??= clock.limit(ID_TIMEOUT, () => this.onHSDidCall());
  }

  private onInitAntiDown(): void {
    log('sdk初始化完成,可以调用其余功能');
    if (this._isShowSplashAd && objectMgr.Single(IClinetLocalData).getAgreePrivaty()) {
      log('_isShowSplashAd', this._isShowSplashAd);
      this._isShowSplashAd = false;
      objectMgr.Single(ISplashAd).Show();
    }
    objectMgr.Single(ISdkLogin).RequestHSDid();
  }

  private onHSDidCall(): void {
    this.timeout?.stop();
    this.isReady = true;
    objectMgr.Single(IInitNorvikUserConfig).send();
    EventManager.getInstance().removeEventListener(sdkLoginMessage.ON_HS_DID_CALL, this.onHSDidCall, this);
  }
}

@AutoBind(IInitNorvikUserConfig)
export class InitNorvikUserConfig implements IInitNorvikUserConfig {
  private isSend = true;

  send(): void {
    if (this.isSend) send(INorvikUserConfigReq);
  }

  setIsSend(isSend: boolean): void {
    this.isSend = isSend;
  }
}
