/*
 * Carries the game's advertisement requests to the Android host through `tell`, and turns what the
 * host reports back into events on the global bus. `init` must run before a report can arrive,
 * because it creates the functions that the host calls. The figures of an advertisement are also
 * kept in a static field, so that they can still be read with `getAdInfo` after their event has
 * passed.
 */
import { device, log } from '../engine';
import { AutoBind } from '../framework';
import { EventManager, EventMessage } from './events';
import { readRecord, tell } from './hostCalls';
import { type IAdInfo, IAdManager, type RewardVideoCloseIndo } from './interfaces';
import { loginManager } from './loginManager';

const messages = EventMessage.sdkVideoMessage;

/** The host's advertisements: calls to it, and what it reports back. */
@AutoBind(IAdManager)
export class AdManager extends IAdManager {
  /**
   * Holds the last figures that could be read, and stays undefined until the host has reported
   * some.
   */
  private static adInfo?: IAdInfo;

  /** Makes `callAndroid` anew, so whoever adds to it comes later. */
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
        // Text that gives no record causes no event, so listeners can rely on receiving an object.
        if (record) EventManager.getInstance().dispatchEvent(messages.ON_VIDEO_CLOSE, record);
      },
      onGetAdInfo(text) {
        const record = readRecord<IAdInfo>('onGetAdInfo', text);
        if (!record) return;
        // Converts each field, whatever type the host sent: a cpm of '12.5' becomes 12.5, and one
        // that is not a number becomes 0. Stored before the event goes out, so that a listener
        // that calls `getAdInfo` gets the new figures.
        AdManager.adInfo = {
          cpm: Number(record.cpm) || 0,
          isApp: String(record.isApp ?? ''),
          isClose: String(record.isClose ?? ''),
          source: String(record.source ?? ''),
          unitId: String(record.unitId ?? ''),
        };
        // Listeners receive the host's text, not the converted record.
        EventManager.getInstance().dispatchEvent(messages.ON_GET_AD_INFO, text);
      },
      onVideoError() {
        loginManager.showToast('广告异常,请稍后重试!');
      },
    };
  }

  getAdInfo(): IAdInfo | undefined {
    // On Android the result is undefined before the first report. Elsewhere it is a new, empty
    // record at each call.
    return device.os === 'android'
      ? AdManager.adInfo
      : { cpm: 0, isApp: '', isClose: '', source: '', unitId: '' };
  }

  initOtherSDK(): void {
    tell('initOtherSDK');
  }

  showRewardVideoAd(data: { is_force: boolean; params: string | null }): void {
    tell('showRewardVideoAd', JSON.stringify(data));
  }

  showInsertAd(): void {
    tell('showInsertAd');
  }

  preLoadImgAd(): void {
    tell('preLoadImgAd');
  }

  showImgAd(top: number): void {
    tell('showImgAd', top);
  }

  closeImgAd(): void {
    tell('closeImgAd');
  }

  preLoadBannerAd(width: number, height: number): void {
    tell('preLoadBannerAd', width, height);
  }

  showBannerAd(
    left: number,
    top: number,
    right: number,
    bottom: number,
    width: number,
    height: number,
  ): void {
    tell('showBannerAd', left, top, right, bottom, width, height);
  }

  closeBannerAd(): void {
    tell('closeBannerAd');
  }

  loadSplashAd(isHotStart: number, bottom: number): void {
    tell('loadSplashAd', isHotStart, bottom);
  }

  closeSplashAd(): void {
    tell('closeSplashAd');
  }
}

export const adManager = new AdManager();
