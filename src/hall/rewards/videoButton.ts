import { Component, log, type SceneNode } from '../../engine';
import { IAnalizeEvent, KVPair, objectMgr } from '../../framework';
import { IRewardAd } from '../../host';
import { AAdFinish, type IAdButtonView, IBeforeAdShow } from './interfaces';

/** The name that analytics events use for this node's video button. */
export class AdEventKey extends Component {
  key = '';

  Event(): void {
    objectMgr.Single(IAnalizeEvent).SetEvent('b_click_video_show', [new KVPair('type', this.key)]);
  }
}

/** Plays a rewarded video and passes the outcome to each `AAdFinish` on the same node. */
export class AdButtonView extends Component implements IAdButtonView {
  icon?: SceneNode;
  private _isShow = true;

  set isIconShow(v: boolean) {
    this._isShow = v;
    if (this.icon) this.icon.active = v;
  }

  start(): void {
    this.node.on('click', () => this.onAdButtonClick());
  }

  onAdButtonClick(): void {
    if (!this._isShow) {
      this.awaitResult()(true);
      return;
    }
    this.Extra();
    this.EventVideo();
    this.ShowVideo();
  }

  protected Extra(): void {
    objectMgr.Single(IBeforeAdShow).BeforeClickShow();
  }

  /** Sends this button's analytics event when the video opens. */
  protected EventVideo(): void {
    const key = this.getKey();
    if (key) objectMgr.Single(IRewardAd).onShow = () => key.Event();
  }

  ShowVideo(): void {
    objectMgr.Single(IRewardAd).Show(this.awaitResult());
  }

  private awaitResult(): (isEnd: boolean) => void {
    const finishes = this.node.getAll(AAdFinish).map(finish => ({ finish, offer: finish.offer }));
    return isEnd => {
      for (const { finish, offer } of finishes) finish.onAdFinish(isEnd, offer);
    };
  }

  protected getKey(): AdEventKey | undefined {
    return this.node.get(AdEventKey);
  }
}

/** Writes a log message when a video closes. */
export class UpdateAdData extends Component {
  start(): void {
    objectMgr.Single(IRewardAd).onClose.Add(() => log('广告播放完回调'));
  }
}
