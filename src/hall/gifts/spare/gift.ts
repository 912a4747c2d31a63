// Unused: base classes for the buttons and windows of gifts.

import type { PlatformText } from '../../../connection';
import { type Button, type Class, Component, type Label, log, type Sprite } from '../../../engine';
import { type IProto, objectMgr, send } from '../../../framework';
import { IToastBus, openOnce, type PopupType } from '../../../toolkit';
import { AAdFinish, type AuxiliaryType, IAuxiliaryProto } from '../../rewards/interfaces';
import type { IGiftView } from '../interfaces';
import { IcdBus } from './interfaces';

/** Opens the gift's window. During the gift's cooldown, a tap only shows the remaining time. */
export abstract class GiftButton extends Component {
  enterBtn!: Button;
  protected abstract readonly logged: string;
  /** Id of the gift's cooldown. */
  protected abstract readonly id: number;
  protected abstract readonly window: PopupType;
  protected abstract readonly request: Class<IProto>;

  start(): void {
    this.enterBtn.node.on('click', () => this.open());
  }

  private open(): void {
    log(this.logged);
    const seconds = objectMgr.Single(IcdBus).getleftCd(this.id);
    if (seconds > 0) objectMgr.Single(IToastBus).Show(`还剩${seconds}秒可以领取`);
    else if (openOnce(this.window)) send(this.request);
  }
}

/** Claims the gift after its video has been watched. */
export abstract class GiftFinish extends AAdFinish {
  protected abstract readonly type: AuxiliaryType;
  protected abstract readonly logged: string;
  /** Identifies the server's offer. The claim must contain this value. */
  protected abstract get ad_type(): PlatformText | undefined;

  override onAdFinish(isReward: boolean): void {
    if (!isReward) return;
    log(this.logged);
    const { type, ad_type = '' } = this;
    send(IAuxiliaryProto, { type, ad_type, auxiliary_sub_id: '' });
  }
}

/** Shows how many times the gift can still be claimed today. */
export class GiftView extends Component implements IGiftView {
  timesTxt!: Label;
  adBtn!: Button;
  /** Images of the video button, which turn grey when no claims are left. */
  adBtnSprites: Sprite[] = [];

  set leftTimes(v: string) {
    this.timesTxt.text = v;
  }

  updateAdBtnState(times: number): void {
    const canClaim = times > 0;
    this.adBtn.interactable = canClaim;
    for (const sprite of this.adBtnSprites) sprite.grey = !canClaim;
  }
}
