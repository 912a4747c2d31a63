import { IDelayRunner } from '../connection';
import { app, clock, device, log, type Timer } from '../engine';
import { Action, Action1, AutoBind, objectMgr } from '../framework';
import { EventManager, EventMessage } from './events';
import { readRecord, tell } from './hostCalls';
import { type IAdInfo, IAdManager, IRewardAd, ISdkLogin, type RewardVideoCloseIndo } from './interfaces';

const messages = EventMessage.sdkVideoMessage;

/** Receives messages from the host about advertisements. */
@AutoBind(IAdManager)
export class AdManager implements IAdManager {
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

/** After a video has been requested, further requests are ignored for this many seconds. */
const COOLDOWN = 5;
/** Time limits for the host, in seconds. When they have passed, the player can request another video. */
const timeLimits = {
  /** From the request until the video covers the game. */
  opening: 20,
  /** From the player's return until the host reports the result. The host may have to check it first. */
  result: 10,
};

/** Shows rewarded videos through the host application. */
export class RewardVideoAd implements IRewardAd {
  isUseAd = true;
  onShow: (() => void) | undefined;
  readonly onClose = new Action1<boolean>();
  readonly onFail = new Action();
  /** False for `COOLDOWN` seconds after a request. */
  private _isPlay = true;
  /** Stops waiting for the host. Undefined while no video is pending. */
  private stopWaiting?: () => void;
  /** Undefined when the caller of `Show` has received the result. */
  private onCloseCb?: (isEnd: boolean) => void;

  get isPlaying(): boolean {
    return this.stopWaiting !== undefined;
  }

  Show(onclose: (isEnd: boolean) => void): void {
    if (this.isUseAd) this.showInternal(onclose);
    else {
      this.onCloseCb = onclose;
      this.end(true);
    }
  }

  private showInternal(onclose: (isEnd: boolean) => void): void {
    if (!this._isPlay) return;
    if (this.stopWaiting) {
      objectMgr.Single(ISdkLogin).ShowToast('视频处理中，请稍候!');
      return;
    }
    this.countCd();
    this.waitForHost();
    this.onCloseCb = onclose;
    // `setEventListener` removes older listeners, so that only the latest request gets a result.
    const bus = EventManager.getInstance();
    bus.setEventListener(messages.ON_VIDEO_OPEN_SURCCESS, this.onVideoOpen, this);
    bus.setEventListener(messages.ON_VIDEO_CLOSE, this.onVideoCloseCB, this);
    bus.setEventListener(messages.ON_VIDEO_ERROR, this.fail, this);
    tell('showRewardVideoAd', JSON.stringify({ is_force: false, params: null }));
  }

  private countCd(): void {
    this._isPlay = false;
    clock.after(COOLDOWN, () => {
      this._isPlay = true;
    });
  }

  /** The time does not count while the video covers the game. */
  private waitForHost(): void {
    this.stopWaiting?.();
    let timeout: Timer;
    const limit = (seconds: number) => {
      timeout = clock.after(seconds, () => app.hidden || this.fail());
    };
    limit(timeLimits.opening);
    const stopListening = app.onShow(() => {
      timeout.stop();
      limit(timeLimits.result);
    });
    this.stopWaiting = () => {
      timeout.stop();
      stopListening();
      this.stopWaiting = undefined;
    };
  }

  private onVideoCloseCB(record: RewardVideoCloseIndo): void {
    this.stopWaiting?.();
    const isReward = String(record.data?.isReward) === 'true';
    this.end(isReward);
    EventManager.getInstance().removeEventListener(messages.ON_VIDEO_CLOSE, this.onVideoCloseCB, this);
    if (!isReward) objectMgr.Single(ISdkLogin).ShowToast('跳过视频，领取奖励失败!');
  }

  private end(isReward: boolean): void {
    const { onCloseCb } = this;
    this.onCloseCb = undefined;
    onCloseCb?.(isReward);
    this.onClose.Invoke(isReward);
  }

  private onVideoOpen(): void {
    if (this.onCloseCb) this.waitForHost(); // again, because a slow video can open after the time limit
    this.onShow?.();
  }

  private fail(): void {
    this.stopWaiting?.();
    this.onFail.Invoke();
  }
}

/** Delays the result of a rewarded video until the player is back in the game and logged in. */
export class RewardAdDecorater extends RewardVideoAd {
  /** True from the end of a video until the caller of `Show` has received the result. */
  private hasResult = false;

  override get isPlaying(): boolean {
    return super.isPlaying || this.hasResult;
  }

  override Show(onclose: (isEnd: boolean) => void): void {
    if (this.hasResult) return;
    const deliver = (isEnd: boolean) => {
      this.hasResult = false;
      onclose(isEnd);
    };
    super.Show(isEnd => {
      this.hasResult = true;
      clock.after(0.2, () => objectMgr.Single(IDelayRunner).Enqueue(() => deliver(isEnd)));
    });
  }
}

/** Grants every reward immediately, without a video. Used where there is no host application. */
@AutoBind(IRewardAd)
export class NoneRewardAd implements IRewardAd {
  isUseAd = false;
  readonly isPlaying = false;
  onShow: (() => void) | undefined;
  readonly onClose = new Action1<boolean>();
  readonly onFail = new Action();

  Show(onclose: (isEnd: boolean) => void): void {
    onclose(true);
    this.onClose.Invoke(true);
  }
}
