import { device, log } from '../engine';
import { AutoBind, objectMgr } from '../framework';
import { EventManager, EventMessage } from './events';
import { readRecord, tell } from './hostCalls';
import {
  type IAdInfo,
  IAdManager,
  IInitAd,
  ISdkLogin,
  ISplashAd,
  type RewardVideoCloseIndo,
} from './interfaces';

const messages = EventMessage.sdkVideoMessage;

/** What the host reports about its advertisements. */
@AutoBind(IAdManager)
export class AdManager extends IAdManager {
  private adInfo?: IAdInfo;

  init(): void {
    globalThis.callAndroid = {
      initAntiDown() {
        log('初始化(重要)');
        EventManager.getInstance().dispatchEvent(messages.ON_INIT_ANTI_DOWN);
      },
      onVideoOpensuccess(text) {
        log('ad video open =>', text);
        EventManager.getInstance().dispatchEvent(messages.ON_VIDEO_OPEN_SURCCESS, text);
      },
      onVideoFinish(text) {
        log('ad video finish', text);
        EventManager.getInstance().dispatchEvent(messages.ON_VIDEO_FINISH, text);
      },
      onVideoClose(text) {
        const record = readRecord<RewardVideoCloseIndo>('onVideoClose', text);
        if (record) EventManager.getInstance().dispatchEvent(messages.ON_VIDEO_CLOSE, record);
      },
      onGetAdInfo: text => {
        const record = readRecord<IAdInfo>('onGetAdInfo', text);
        if (!record) return;
        this.adInfo = {
          cpm: Number(record.cpm) || 0,
          isApp: String(record.isApp ?? ''),
          isClose: String(record.isClose ?? ''),
          source: String(record.source ?? ''),
          unitId: String(record.unitId ?? ''),
        };
        EventManager.getInstance().dispatchEvent(messages.ON_GET_AD_INFO, text);
      },
      onVideoError(text) {
        objectMgr.Single(ISdkLogin).ShowToast('广告异常,请稍后重试!');
        EventManager.getInstance().dispatchEvent(messages.ON_VIDEO_ERROR, text);
      },
    };
  }

  getAdInfo(): IAdInfo | undefined {
    return device.os === 'android' ? this.adInfo : { cpm: 0, isApp: '', isClose: '', source: '', unitId: '' };
  }
}

@AutoBind(IInitAd)
export class InitAd extends IInitAd {
  init(): void {
    objectMgr.Single(IAdManager).init();
  }

  initOtherSDK(): void {
    tell('initOtherSDK');
  }
}

/** The advertisement at the start; account/hostStart.ts shows it, once. */
@AutoBind(ISplashAd)
export class SplashAd extends ISplashAd {
  Show(): void {
    tell('loadSplashAd', 1, 0); // hot start, bottom margin
  }

  Close(): void {
    tell('closeSplashAd');
  }
}
